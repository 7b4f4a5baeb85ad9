#include "dialogs/NameField.h"

#include <algorithm>
#include <string>

#include "engine/actions/Call.h"
#include "engine/base/Utf8.h"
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

bool NameField::init(const Size& size) {
    if (!Node::init()) return false;
    setContentSize(size);
    setAnchor({0.5f, 0.5f});
    setCascadesOpacity(true);

    nameEditBox = TextField::create(size);
    nameEditBox->setTextColor({188, 109, 32, 255});
    nameEditBox->setMaxLength(15);
    nameEditBox->setDelegate(this);
    nameEditBox->setPosition({size.width / 2, size.height / 2});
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

// Names come in any letters. One font knows them all but for Thai.
void NameField::editBoxTextChanged(TextField* field) {
    std::u32string letters;
    Utf8::decode(field->getString(), letters);
    const bool isThai = std::any_of(letters.begin(), letters.end(), [](char32_t c) { return c >= 0xE00 && c < 0xE80; });
    field->setFont(isThai ? kFontNameTh : kFontNameJa, static_cast<int>(px(68)));
}

void NameField::editBoxReturn(TextField* field) { field->setString(EmojiUtil::EmojiFilter(field->getString())); }
