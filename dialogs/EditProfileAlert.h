#pragma once

#include "dialogs/ProfileChoices.h"
#include "ui/dialogs/AlertBase.h"

class NameField;
class ReddotMenuItem;

// Lets the player choose a name, a head and a frame around it. Every choice counts at once and is saved when the dialog
// closes.
class EditProfileAlert : public AlertBase {
public:
    static EditProfileAlert* create() { return createAlert<EditProfileAlert>(); }
    EditProfileAlert();

    void closeAction(engine::Ref* sender) override;
    bool onTouchBegan(engine::Touch* touch, engine::Event* event) override;

protected:
    void build() override;

private:
    using Kind = ProfileChoices::Kind;

    // Heads or frames, behind their tab.
    struct Page {
        ReddotMenuItem* tabButton = nullptr;        // shown while the page isn't
        engine::Sprite* tabSelected = nullptr;
        ProfileChoices* choices = nullptr;          // null until first shown
    };

    void addName();
    void addTab(Kind kind, const std::string& key, float x);
    void showPage(Kind kind);
    void refreshCur();

    Page pages[2];                                  // indexed by `Kind`
    engine::Sprite *headPreview = nullptr, *framePreview = nullptr;
    NameField* nameField = nullptr;
};
