#include "dialogs/EditProfileAlert.h"

#include "app/mainscreen/MainButtonLayer.h"
#include "dialogs/NameField.h"
#include "dialogs/SettingsAlert.h"
#include "engine/sprites/NineSliceSprite.h"
#include "engine/sprites/Sprite.h"
#include "engine/ui/Menu.h"
#include "framework/resolution/Px.h"
#include "services/save/DataManager.h"
#include "services/save/ProfileData.h"
#include "services/save/UserData.h"
#include "services/sound/SoundManager.h"
#include "ui/labels/AutoLocalizeLabel.h"
#include "ui/widgets/ReddotMenuItem.h"
#include "ui/widgets/ScreenUtil.h"
#include "ui/widgets/SpriteUtil.h"

using namespace engine;
using enum lumaro2d::LMLanguageType;

static ProfileData* getProfile() { return DataManager::currentUser()->getProfileData(); }

EditProfileAlert::EditProfileAlert()
    : AlertBase("AlertBG/BeginLevelAlertBG1.webp",
                {"AlertLayer/Other/EditProfileAlert", "AlertLayer/Other/SettingAlert"}) {}

// Content

void EditProfileAlert::build() {
    pages[0] = pages[1] = {};
    addTitle("EditProfileText.Title", {90, {{Russian, 80}}}, {middle(), px(1152)});
    addCloseButton(px(1560, 1115));
    headPreview = addPicture(ProfileChoices::getHeadPicture(getProfile()->getHeadType()), px(316, 697));
    framePreview = addPicture(ProfileChoices::getFramePicture(getProfile()->getHeadFrameType()), px(316, 697));
    addName();

    const Vec2 corner = px(102, 83);
    auto* panel = NineSliceSprite::createWithSpriteFrameName("EditProfileAlert/bg.png", {corner, {2, 2}});
    if (panel) {
        panel->setContentSize(pxSize(1021, 795));
        panel->setAnchor({0.5f, 0.5f});
        panel->setPosition(px(1080, 600));
        containerNode->addChild(panel);
    }
    addTab(Kind::Head, "EditProfileText.Avatar", px(1080 - 236));
    addTab(Kind::Frame, "EditProfileText.Frame", px(1080 + 236));
    showPage(Kind::Head);

    addButton("AlertBase/btn_green.png", "Common.OK", {110, {{{SimpleChinese, TraditionalChinese}, 100}}},
              TextEffect::GreenButton, {middle(), px(50)}, getCloseCallback());
}

void EditProfileAlert::addName() {
    addPicture("EditProfileAlert/edit_bg.png", px(316, 406));
    nameField = NameField::create(pxSize(290, 130));
    nameField->setPosition(px(258, 406));
    containerNode->addChild(nameField);
    addButton("EditProfileAlert/btn_edit.png", nullptr, px(473, 406), [this](Ref*) {
        SoundManager::playButtonEffect();
        nameField->open();
    });
}

void EditProfileAlert::addTab(Kind kind, const std::string& key, float x) {
    const TextSizes sizes(54, {{Thai, 64}});
    const TextLook selected{{255, 255, 255}, {219, 113, 0}, 5};
    Page& page = pages[static_cast<int>(kind)];
    page.tabSelected =
        ScreenUtil::createPictureWith("EditProfileAlert/tab_bg.png", ScreenUtil::createText(key, sizes, selected));
    page.tabSelected->setPosition({x, px(899)});
    containerNode->addChild(page.tabSelected);

    Sprite* plate =
        ScreenUtil::createPictureWith("EditProfileAlert/tab.png",
                                      ScreenUtil::createText(key, sizes, TextEffect::Brown));
    page.tabButton = ReddotMenuItem::create(plate, nullptr, ReddotMenuItem::ReddotType::Picture, [this, kind](Ref*) {
        SoundManager::playButtonEffect();
        showPage(kind);
    });
    page.tabButton->setReddotPos(px(442, 103));
    page.tabButton->setPosition({x, px(899)});
    menu->addChild(page.tabButton);
}

void EditProfileAlert::showPage(Kind kind) {
    for (const Kind each : {Kind::Head, Kind::Frame}) {
        Page& page = pages[static_cast<int>(each)];
        const bool isShown = each == kind;
        if (isShown && !page.choices) {
            page.choices = ProfileChoices::create(kind, [this] { refreshCur(); });
            page.choices->setPosition(px(608, 220));
            containerNode->addChild(page.choices);
        } else if (isShown) {
            page.choices->refresh();
        }
        if (page.choices) page.choices->setVisible(isShown);
        page.tabSelected->setVisible(isShown);
        page.tabButton->setVisible(!isShown);
        page.tabButton->setReddotVisiable(
            each == Kind::Head ? getProfile()->needHeadHinted() : getProfile()->needHeadFrameHinted(), "");
    }
}

void EditProfileAlert::refreshCur() {
    headPreview->setSpriteFrame(ProfileChoices::getHeadPicture(getProfile()->getHeadType()));
    framePreview->setSpriteFrame(ProfileChoices::getFramePicture(getProfile()->getHeadFrameType()));
}

// Closing

bool EditProfileAlert::onTouchBegan(Touch* touch, Event* event) {
    if (!nameField->isEditing()) return AlertBase::onTouchBegan(touch, event);
    touchBeganInContent = true;
    return true;
}

void EditProfileAlert::closeAction(Ref*) {
    SoundManager::playButtonEffect();
    if (auto* settings = dynamic_cast<SettingsAlert*>(getParentAlert())) {
        settings->refreshAvatar();
        settings->refreshName();
    }
    closeSilently();
    getProfile()->save();
    MainButtonLayer::notifyNeedRefresh();
}
