#pragma once

// The event to post after changing the game's language, so that texts and pictures on screen change too.
inline constexpr const char* kNotificationChangeLanguage = "NotificationChangeLanguage";
