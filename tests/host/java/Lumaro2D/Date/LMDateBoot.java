package Lumaro2D.Date;

import Host.Calls;

class LMDateBoot {
    static double getSystemRealUpTime() { return Calls.number(); }
}
