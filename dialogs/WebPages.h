#pragma once

// The pages of the game's website that its dialogs show inside the app.
class WebPages {
public:
    static void showTerms();
    static void showPrivacyPolicy();
};
