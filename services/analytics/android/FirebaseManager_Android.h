#pragma once

// The call to the Java class "Analysis/Firebase/FirebaseManager".
class FirebaseManager_Android {
public:
    static void init();
};
