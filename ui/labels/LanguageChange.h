#pragma once

// Posted by whoever changes the game's language, so that what is on screen follows.
inline constexpr const char* kNotificationChangeLanguage = "NotificationChangeLanguage";
