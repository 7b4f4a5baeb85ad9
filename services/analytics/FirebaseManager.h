#pragma once

// Starts the host's service for remote configuration, once at launch.
class FirebaseManager {
public:
    static void init();
};
