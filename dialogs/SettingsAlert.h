#pragma once

#include <string>

#include "ui/dialogs/AlertBase.h"
#include "ui/toolkit/LMTableLayerDataSource.h"

class NameField;
class ReddotMenuItem;

// The player's name and avatar, switches for sound and notifications, and buttons that lead to the languages, the
// support and the terms. A second page advertises other games.
class SettingsAlert : public AlertBase, private lumaro2d::LMTableLayerDataSource {
public:
    static SettingsAlert* create() { return createAlert<SettingsAlert>(); }
    SettingsAlert();
    ~SettingsAlert() override { SettingsAlert::unloadResources(); }

    // Called by the dialogs that were opened from this one, while it waits behind them.
    void refreshAvatar();
    void refreshName();
    void refreshUIWhenLanguageChanged(lumaro2d::LMEvent* event);

    void unloadResources() override;
    bool onTouchBegan(engine::Touch* touch, engine::Event* event) override;

protected:
    void build() override;

private:
    void addTab(const char* key, float x, void (SettingsAlert::*show)());
    engine::Node* addPage();
    void addTabPlates(engine::Node* page, bool flipped);

    // Each page is built when it is first shown.
    void showSettingView();
    void showMoreGameView();

    ScaleMenuItem* addSettingButton(const std::string& frame, engine::Node* content, const engine::Vec2& position,
                                    void (SettingsAlert::*action)());
    ScaleMenuItem* addSwitch(const std::string& name, bool on, float x, void (SettingsAlert::*action)());
    static void showSwitch(ScaleMenuItem* button, const std::string& name, bool on);

    void profileAction();
    void editAction();
    void soundAction();
    void musicAction();
    void hintsAction();
    void languageAction();
    void contactAction();
    void aboutAction();
    void open(AlertBase* child);

    uint32_t tableLayerNumberOfRows(lumaro2d::LMTableLayer* table) override;
    lumaro2d::LMTableLayerCell* tableLayerCellForRow(lumaro2d::LMTableLayer* table, uint32_t row) override;
    float tableLayerHeightForRow(lumaro2d::LMTableLayer* table, uint32_t row) override;

    // Children of the container or of a page; null until built.
    engine::Node *settingView = nullptr, *moreGameView = nullptr;
    engine::Menu* settingMenu = nullptr;
    ReddotMenuItem* avatarButton = nullptr;
    NameField* nameField = nullptr;
    ScaleMenuItem *soundButton = nullptr, *musicButton = nullptr, *notificationButton = nullptr;
};
