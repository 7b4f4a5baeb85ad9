#include "level/model/elements/ClearableElementData.h"

#include <algorithm>

bool ClearableElementData::containLastClearByFullScreen(ClearableElementData* source, int) const {
    return keysBySource.contains(source);
}

bool ClearableElementData::wasHitByFullScreenAt(ClearableElementData* source, int key) const {
    const auto hits = keysBySource.find(source);
    return hits != keysBySource.end() && std::find(hits->second.begin(), hits->second.end(), key) != hits->second.end();
}

void ClearableElementData::setClearByElementData(ClearableElementData* other) {
    isClearedByItself = other == this;
    clearByOther = isClearedByItself ? nullptr : other;
}

bool ClearableElementData::isSameClearGroupID(const ClearableElementData* other) const {
    return other && clearByGroupID != -1 && clearByGroupID == other->clearByGroupID;
}

void ClearableElementData::addLastClearByFullScreen(ClearableElementData* source, int key) {
    if (!source || containLastClearByFullScreen(source, key)) return;

    const auto [hits, isNew] = keysBySource.try_emplace(source);
    hits->second.push_back(key);
    if (!isNew) return;
    sources.push_back(source);
    if (source != this) otherSources.add(source);
}

void ClearableElementData::addLastClearByFullScreen(const std::vector<ClearableElementData*>& added,
                                                    const KeysBySource& keys) {
    for (ClearableElementData* source : added) {
        const auto hits = keys.find(source);
        if (hits == keys.end()) continue;
        for (int key : hits->second) addLastClearByFullScreen(source, key);
    }
}

void ClearableElementData::forgetClears() {
    const engine::RefPtr<ClearableElementData> self(this);      // a reference below may be the last to this piece
    setClearByElementData(nullptr);
    clearTasks.clear();
    sources.clear();
    keysBySource.clear();
    otherSources.clear();
}
