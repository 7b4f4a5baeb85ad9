#include "rooms/config/RoomRecords.h"

#include "framework/resolution/LMResVec2.h"
#include "framework/values/LMNumber.h"
#include "framework/values/LMString.h"

using namespace engine;
using namespace lumaro2d;

static constexpr LMResolutionType kDrawnFor = 304;

static std::vector<std::string> readParts(const LMDictionary* from, const char* key) {
    const auto* text = LMDictionary::tryToGetStringValue(from, key);
    return text ? text->componentsSeparatedByStringV(",", false) : std::vector<std::string>();
}

void writeNumber(LMDictionary* to, const char* key, int number) { to->set(LMNumber::create(number), key); }

std::vector<int> readNumberList(const LMDictionary* from, const char* key) {
    std::vector<int> numbers;
    for (const std::string& part : readParts(from, key)) numbers.push_back(LMString::intValue(part));
    return numbers;
}

void writeNumberList(LMDictionary* to, const char* key, const std::vector<int>& numbers) {
    std::string text;
    for (int number : numbers) text += (text.empty() ? "" : ",") + std::to_string(number);
    to->set(LMString::create(text), key);
}

Vec2 readRoomPosition(const LMDictionary* from, const char* key) {
    const auto parts = readParts(from, key);
    Vec2 drawn{0, 0};
    if (!parts.empty()) drawn.x = LMString::floatValue(parts[0]);
    if (parts.size() > 1) drawn.y = LMString::floatValue(parts[1]);
    return LMResVec2::createVec2Value(drawn, kDrawnFor);
}

void writeRoomPosition(LMDictionary* to, const char* key, const Vec2& position) {
    const float scale = LMResolutionManager::getFitContentScale(kDrawnFor);
    to->set(LMString::createWithFormat("%.2f,%.2f", position.x * scale, position.y * scale), key);
}
