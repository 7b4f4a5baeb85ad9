package Analysis.Firebase;

import Host.Calls;

class FirebaseManager {
    static void staticInit() { Calls.text(); }
}
