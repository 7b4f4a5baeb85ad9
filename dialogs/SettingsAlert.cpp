#include "dialogs/SettingsAlert.h"

#include "dialogs/AboutAlert.h"
#include "dialogs/EditProfileAlert.h"
#include "dialogs/LanguageAlert.h"
#include "dialogs/MoreGameTableCell.h"
#include "dialogs/NameField.h"
#include "engine/render/TextureCache.h"
#include "engine/sprites/NineSliceSprite.h"
#include "engine/sprites/Sprite.h"
#include "engine/ui/Menu.h"
#include "framework/platform/LMAppHelper.h"
#include "framework/resolution/Px.h"
#include "services/promotion/PromoteManager.h"
#include "services/save/AppInfo.h"
#include "services/save/AppSettings.h"
#include "services/save/DataManager.h"
#include "services/save/ProfileData.h"
#include "services/save/UserData.h"
#include "services/sound/SoundManager.h"
#include "ui/labels/AutoLocalizeLabel.h"
#include "ui/toolkit/LMTableLayer.h"
#include "ui/widgets/AutoCenterNode.h"
#include "ui/widgets/MessageNode.h"
#include "ui/widgets/ReddotMenuItem.h"
#include "ui/widgets/ScreenUtil.h"
#include "ui/widgets/SpriteUtil.h"

using namespace engine;
using namespace lumaro2d;

static const Vector<PromoteItem*>& getGames() { return PromoteManager::sharedInstance()->getItems(); }

SettingsAlert::SettingsAlert()
    : AlertBase("AlertBG/SettingAlertBG.webp",
                {"AlertLayer/Other/SettingAlert", "AlertLayer/Other/EditProfileAlert"}) {}

void SettingsAlert::unloadResources() {
    AlertBase::unloadResources();
    for (const PromoteItem* game : getGames()) TextureCache::remove("PromoteBG/" + game->getImage() + ".webp");
}

// Tabs and pages

void SettingsAlert::build() {
    settingView = moreGameView = nullptr;
    addTab("Settings.Title", middle() - px(352), &SettingsAlert::showSettingView);
    addTab("Settings.More", middle() + px(352), &SettingsAlert::showMoreGameView);
    addCloseButton(px(1589, 1125), "SettingAlert/btn_close.png");
    showSettingView();
}

void SettingsAlert::addTab(const char* key, float x, void (SettingsAlert::*show)()) {
    AutoLocalizeLabel* words = ScreenUtil::createText(key, {68}, TextEffect::Brown);
    words->setPerfectWidth(px(560));
    auto* tab = ScaleMenuItem::create(words, nullptr, [this, show](Ref*) {
        SoundManager::playButtonEffect();
        (this->*show)();
    });
    tab->setPosition({x, px(1138)});
    menu->addChild(tab);
}

Node* SettingsAlert::addPage() {
    const Size size = containerNode->getContentSize();
    Node* page = Node::create();
    page->setContentSize(size);
    page->setAnchor({0.5f, 0.5f});
    page->setPosition(size.getMiddle());
    page->setCascadesOpacity(true);
    containerNode->addChild(page);
    return page;
}

// The chosen tab is the left one, or the right one if `flipped`.
void SettingsAlert::addTabPlates(Node* page, bool flipped) {
    const float side = px(flipped ? -352 : 352);
    ScreenUtil::addPicture(page, "SettingAlert/tab_choosed.png", {middle() - side, px(1131)})->setFlippedX(flipped);
    ScreenUtil::addPicture(page, "SettingAlert/tab_unchoosed.png", {middle() + side, px(1131)})->setFlippedX(flipped);
}

static Node* addPanel(Node* page, const std::string& frame, const Vec2& corner, const Vec2& position) {
    NineSliceSprite* panel = NineSliceSprite::createWithSpriteFrameName(frame, {corner, {2, 2}});
    Node* node = panel ? panel : Node::create();
    node->setAnchor({0.5f, 0.5f});
    node->setPosition(position);
    page->addChild(node);
    return node;
}

// Settings

void SettingsAlert::showSettingView() {
    if (moreGameView) moreGameView->setVisible(false);
    if (settingView) return settingView->setVisible(true);

    const float x = middle();
    settingView = addPage();
    addTabPlates(settingView, false);
    settingMenu = Menu::create();
    settingView->addChild(settingMenu, 10);

    Node* panel = addPanel(settingView, "SettingAlert/bg.png", px(10, 65), {x, px(920)});
    panel->setContentSize({px(2 * 522), panel->getContentSize().height});
    avatarButton = nullptr;
    refreshAvatar();
    addSettingButton("SettingAlert/btn_edit.png", nullptr, {x + px(522), px(920)}, &SettingsAlert::editAction);
    nameField = NameField::create(pxSize(790, 130));
    nameField->setPosition({x, px(920)});
    settingView->addChild(nameField);

    const AppSettings* settings = DataManager::sharedAppSettings();
    musicButton = addSwitch("music", settings->getIsBackgroundSoundOn(), x - px(265), &SettingsAlert::musicAction);
    soundButton = addSwitch("sound", settings->getIsEffectSoundOn(), x, &SettingsAlert::soundAction);
    notificationButton = addSwitch("hints", settings->getIsNotificationOn(), x + px(265), &SettingsAlert::hintsAction);

    const auto createRow = [](const char* icon, const char* key) {
        return AutoCenterNode::create({SpriteUtil::createWithSpriteFrameName(icon),
                                       ScreenUtil::createText(key, {76}, TextEffect::GreenButton)}, {px(25)});
    };
    addSettingButton("SettingAlert/btn_short.png", createRow("SettingAlert/language_icon.png", "Settings.Language"),
                     {x - px(370), px(464)}, &SettingsAlert::languageAction);
    addSettingButton("SettingAlert/btn_short.png", createRow("SettingAlert/contact_icon.png", "Settings.Contact"),
                     {x + px(370), px(464)}, &SettingsAlert::contactAction);
    addSettingButton("SettingAlert/btn_long.png", createRow("SettingAlert/about_icon.png", "Settings.About"),
                     {x, px(228)}, &SettingsAlert::aboutAction);

    AutoLocalizeLabel* version =
        ScreenUtil::createNumber("V" + DataManager::sharedAppInfo()->localAppVersionStr(), 48, TextEffect::Brown);
    version->setAnchor({1, 0});
    version->setPosition({containerNode->getContentSize().width - px(104), px(112)});
    settingView->addChild(version);
}

ScaleMenuItem* SettingsAlert::addSettingButton(const std::string& frame, Node* content, const Vec2& position,
                                               void (SettingsAlert::*action)()) {
    ScaleMenuItem* button = ScreenUtil::createButton(frame, content, [this, action](Ref*) { (this->*action)(); });
    button->setPosition(position);
    settingMenu->addChild(button);
    return button;
}

ScaleMenuItem* SettingsAlert::addSwitch(const std::string& name, bool on, float x, void (SettingsAlert::*action)()) {
    ScaleMenuItem* button = addSettingButton("", nullptr, {x, px(704)}, action);
    showSwitch(button, name, on);
    return button;
}

void SettingsAlert::showSwitch(ScaleMenuItem* button, const std::string& name, bool on) {
    const std::string frame = "SettingAlert/btn_" + name + (on ? "_on.png" : "_off.png");
    button->setNormalPicture(SpriteUtil::createWithSpriteFrameName(frame));
}

void SettingsAlert::refreshAvatar() {
    if (!settingView) return;
    if (avatarButton) avatarButton->removeFromParent();
    constexpr float kScale = 0.55f;
    ProfileData* profile = DataManager::currentUser()->getProfileData();
    Sprite* head = SpriteUtil::createWithSpriteFrameName(ProfileChoices::getHeadPicture(profile->getHeadType()));
    const Size size = head->getContentSize();
    ScreenUtil::addPicture(head, ProfileChoices::getFramePicture(profile->getHeadFrameType()),
                           size.getMiddle());

    avatarButton = ReddotMenuItem::create(head, nullptr, ReddotMenuItem::ReddotType::Picture,
                                          [this](Ref*) { profileAction(); });
    avatarButton->setPosition({middle() - px(522), px(920)});
    avatarButton->setScale(kScale);
    avatarButton->setOriginScale(kScale);
    avatarButton->setReddotPos(px(330, 330));
    avatarButton->setReddotScale(1 / kScale);
    avatarButton->setReddotVisiable(profile->needHinted(), "");
    settingMenu->addChild(avatarButton);

    const Vec2 corner(size.width - px(4), px(4));
    Sprite* pencil = ScreenUtil::addPicture(avatarButton, "SettingAlert/btn_profile.png", corner, 1);
    pencil->setAnchor({1, 0});
    pencil->setScale(1 / kScale);
}

void SettingsAlert::refreshName() {
    if (settingView) nameField->refresh();
}

void SettingsAlert::refreshUIWhenLanguageChanged(LMEvent*) { rebuild(); }

// While a name is typed, a tap beside the dialog only ends the typing and doesn't close the dialog.
bool SettingsAlert::onTouchBegan(Touch* touch, Event* event) {
    if (!nameField->isEditing()) return AlertBase::onTouchBegan(touch, event);
    touchBeganInContent = true;
    return true;
}

// Buttons

void SettingsAlert::open(AlertBase* child) {
    SoundManager::playButtonEffect();
    pushAlert(child, Animation::Left, Animation::Right);
}

void SettingsAlert::profileAction() { open(EditProfileAlert::create()); }

void SettingsAlert::languageAction() { open(LanguageAlert::create()); }

void SettingsAlert::aboutAction() { open(AboutAlert::create()); }

void SettingsAlert::editAction() {
    SoundManager::playButtonEffect();
    nameField->open();
}

void SettingsAlert::contactAction() {
    SoundManager::playButtonEffect();
    LMAppHelper::showContactEmail();
}

// Plays the click after the change, so that it is heard when the player turns the sound on.
void SettingsAlert::soundAction() {
    AppSettings* settings = DataManager::sharedAppSettings();
    const bool on = !settings->getIsEffectSoundOn();
    settings->setIsEffectSoundOn(on);
    SoundManager::playButtonEffect();
    showSwitch(soundButton, "sound", on);
    MessageNode::show(on ? "Settings.SoundOn" : "Settings.SoundOff");
}

void SettingsAlert::musicAction() {
    SoundManager::playButtonEffect();
    AppSettings* settings = DataManager::sharedAppSettings();
    const bool on = !settings->getIsBackgroundSoundOn();
    settings->setIsBackgroundSoundOn(on);
    if (on) SoundManager::playMapBGM();
    else SoundManager::stopBGM();
    showSwitch(musicButton, "music", on);
    MessageNode::show(on ? "Settings.MusicOn" : "Settings.MusicOff");
}

void SettingsAlert::hintsAction() {
    SoundManager::playButtonEffect();
    AppSettings* settings = DataManager::sharedAppSettings();
    const bool on = !settings->getIsNotificationOn();
    settings->setIsNotificationOn(on);
    showSwitch(notificationButton, "hints", on);
    MessageNode::show(on ? "Settings.NotificationOn" : "Settings.NotificationOff");
}

// More games

void SettingsAlert::showMoreGameView() {
    if (settingView) settingView->setVisible(false);
    if (moreGameView) return moreGameView->setVisible(true);

    const float x = middle();
    moreGameView = addPage();
    addPanel(moreGameView, "SettingAlert/More/bg.png", px(85, 100), {x, px(563)})->setContentSize(pxSize(1514, 955));
    addTabPlates(moreGameView, true);

    auto* moreGameTable = LMTableLayer::create(pxSize(1510, 940), this);
    moreGameTable->setAnchor({0.5f, 0.5f});
    moreGameTable->setPosition({x, px(566)});
    moreGameTable->setDirection(LMScrollLayer::Direction::Vertical);
    moreGameTable->setMaxBounceDistanceY(px(50));
    moreGameTable->setSwallowTouch(false);
    moreGameTable->setCascadesOpacity(true);
    moreGameView->addChild(moreGameTable);
    const float height = tableLayerHeightForRow(nullptr, 0) * static_cast<float>(getGames().size());
    if (height <= moreGameTable->getBoundSize().height) moreGameTable->disableTouch();

    // The rim of the panel covers cards that are scrolled out of it.
    ScreenUtil::addPicture(moreGameView, "SettingAlert/More/front_up.png", px(840, 1070), 1)->setAnchor({0.5f, 1});
    ScreenUtil::addPicture(moreGameView, "SettingAlert/More/front.png", px(839, 114), 1);
}

uint32_t SettingsAlert::tableLayerNumberOfRows(LMTableLayer*) { return getGames().size(); }

LMTableLayerCell* SettingsAlert::tableLayerCellForRow(LMTableLayer* table, uint32_t row) {
    const int index = static_cast<int>(row);
    auto* cell = dynamic_cast<MoreGameTableCell*>(table->dequeueReusableCellWithIdentifier(std::to_string(row)));
    if (!cell) return MoreGameTableCell::createWithIndex(index);
    cell->reload(index);
    return cell;
}

float SettingsAlert::tableLayerHeightForRow(LMTableLayer*, uint32_t) { return px(520); }
