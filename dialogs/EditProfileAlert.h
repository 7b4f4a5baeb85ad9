#pragma once

#include "dialogs/ProfileChoices.h"
#include "ui/dialogs/AlertBase.h"

class NameField;
class ReddotMenuItem;

// Lets the player choose a name, a head (the avatar) and a frame around it. Every choice takes effect at once. The
// name is also saved at once, the head and the frame when the dialog closes.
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

    // The choice of heads or that of frames, with the tab that opens it.
    struct Page {
        ReddotMenuItem* tabButton = nullptr;        // shown while the page is hidden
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
