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

void Diary::countVisit(const std::string& screen) {
    for (Visit& visit : visits) {
        if (visit.count == 0) write(visit.screen, screen);
        if (visit.screen != screen) continue;
        ++visit.count;
        return;
    }
}

int Diary::getVisitCount(const std::string& screen) const {
    const auto visit = std::find_if(visits.begin(), visits.end(), [&](const Visit& each) { return each.screen == screen; });
    return visit == visits.end() ? 0 : visit->count;
}

void Diary::logAction(const std::string& action) { write(actions[actionCount++ % actions.size()], action); }

void Diary::reportTrouble(const std::string& text) {
    if (!hasTrouble()) write(trouble, text);
}

void Diary::addOrder(const std::string& product, const std::string& id) {
    Order& order = orders[orderCount++ % orders.size()];
    write(order.id, id);
    write(order.product, product);
    order.isDelivered = false;
}

std::string Diary::describeActions() const {
    std::string text;
    const int size = static_cast<int>(actions.size());
    for (int i = std::max(0, actionCount - size); i < actionCount; ++i) {
        text += "    " + std::string(actions[i % size]) + "\n";
    }
    return text;
}
