#include "dialogs/NameField.h"

#include "engine/actions/Call.h"
#include "engine/text/TextField.h"
#include "framework/resolution/Px.h"
#include "services/save/DataManager.h"
#include "services/save/ProfileData.h"
#include "services/save/UserData.h"
#include "ui/labels/EmojiUtil.h"
#include "ui/labels/FontNames.h"

using namespace engine;

static ProfileData* getProfile() { return DataManager::currentUser()->getProfileData(); }

NameField* NameField::create(const Size& size) { return createRef<NameField>(size); }

// Uses a font that has the letters of several scripts, since names come in any script.
bool NameField::init(const Size& size) {
    if (!Node::init()) return false;
    setContentSize(size);
    setAnchor({0.5f, 0.5f});
    setCascadesOpacity(true);

    nameEditBox = TextField::create(size);
    nameEditBox->setFont(kFontNameJa, static_cast<int>(px(68)));
    nameEditBox->setTextColor({188, 109, 32, 255});
    nameEditBox->setMaxLength(15);
    nameEditBox->setDelegate(this);
    nameEditBox->setPosition(size.getMiddle());
    addChild(nameEditBox);
    refresh();
    return true;
}

void NameField::open() { nameEditBox->open(); }

void NameField::refresh() { nameEditBox->setString(getProfile()->getUserName()); }

void NameField::editBoxEditingDidBegin(TextField*) { nameEditing = true; }

void NameField::editBoxEditingDidEndWithAction(TextField* field, int) {
    getProfile()->setUserName(EmojiUtil::EmojiFilter(field->getString()));
    run(Call::create([this] { nameEditing = false; }));
}

void NameField::editBoxReturn(TextField* field) { field->setString(EmojiUtil::EmojiFilter(field->getString())); }
