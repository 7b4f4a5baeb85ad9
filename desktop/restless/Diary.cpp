#include "desktop/restless/Diary.h"

#include <algorithm>
#include <cstdio>
#include <new>

#include <sys/mman.h>

template <size_t Size>
static void write(char (&into)[Size], const std::string& text) {
    std::snprintf(into, Size, "%s", text.c_str());
}

Diary* Diary::create() {
    void* memory = mmap(nullptr, sizeof(Diary), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0);
    return memory == MAP_FAILED ? nullptr : new (memory) Diary;
}

void Diary::meet(const std::string& screen) {
    for (Visit& visit : visits) {
        if (visit.count == 0) write(visit.screen, screen);
        if (visit.screen != screen) continue;
        ++visit.count;
        return;
    }
}

int Diary::countVisits(const std::string& screen) const {
    const auto visit = std::find_if(visits.begin(), visits.end(), [&](const Visit& each) { return each.screen == screen; });
    return visit == visits.end() ? 0 : visit->count;
}

void Diary::noteAct(const std::string& act) { write(acts[actCount++ % acts.size()], act); }

void Diary::complain(const std::string& text) {
    if (!hasTrouble()) write(trouble, text);
}

void Diary::addOrder(const std::string& product, const std::string& id) {
    Order& order = orders[orderCount++ % orders.size()];
    write(order.id, id);
    write(order.product, product);
    order.isDelivered = false;
}

std::string Diary::describeActs() const {
    std::string text;
    const int size = static_cast<int>(acts.size());
    for (int i = std::max(0, actCount - size); i < actCount; ++i) text += "    " + std::string(acts[i % size]) + "\n";
    return text;
}
