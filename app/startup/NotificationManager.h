#pragma once

#include <string>

namespace lumaro2d {
class LMDate;
}

// The kinds of reminders; none so far.
enum class NotificationID : int {};

// Reminders that the system shows while the game is closed. There are none yet: these functions do nothing.
class NotificationManager {
public:
    static void init() {}
    static void clearBadgeNumber() {}
    static void requestPermission(bool) {}
    static bool hasPermission() { return false; }
    static void scheduleNotification(lumaro2d::LMDate*, NotificationID, const std::string&, bool) {}
    static void scheduleNotification(double, NotificationID, const std::string&, bool) {}
    static void cancelNotification(NotificationID) {}
    static void cancelAllNotifications() {}
};

// The system's answers to `NotificationManager`. Nothing calls these functions yet.
class NotificationCallback {
public:
    static void didRequestPermission(bool) {}
    static void didRequestPermissionFailed() {}
    static void didLaunchAppWithNotification(NotificationID) {}
};
