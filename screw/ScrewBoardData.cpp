#include "screw/ScrewBoardData.h"

#include "engine/base/RefPtr.h"
#include "screw/ScrewBoardCfg.h"
#include "screw/ScrewPatternCfg.h"
#include "screw/ScrewPatternData.h"
#include "screw/ScrewTilePos.h"

using namespace engine;

ScrewHoleData* ScrewHoleData::create(ScrewHoleCfg* cfg) {
    auto* hole = new ScrewHoleData();
    if (cfg) {
        hole->row = cfg->getRow();
        hole->col = cfg->getCol();
        hole->unlockType = cfg->getUnlockType();
        hole->holeLocked = hole->unlockType != kHoleOpen;
    }
    return finishCreate(hole, true);
}

template <class Source>
static ScrewData* copyScrew(const Source* source) {
    auto* screw = new ScrewData();
    if (source) {
        screw->setRow(source->getRow());
        screw->setCol(source->getCol());
    }
    return finishCreate(screw, true);
}

ScrewData* ScrewData::create(ScrewCfg* cfg) { return copyScrew(cfg); }
ScrewData* ScrewData::create(ScrewData* other) { return copyScrew(other); }

// The board

ScrewBoardData::ScrewBoardData() = default;
ScrewBoardData::~ScrewBoardData() = default;

ScrewBoardData* ScrewBoardData::create(ScrewBoardCfg* cfg) {
    auto* board = new ScrewBoardData();
    if (cfg) {
        for (const auto& [id, screw] : cfg->getAllScrewCfgs()) board->screws.set(id, ScrewData::create(screw));
        for (const auto& [id, hole] : cfg->getAllScrewHoleCfgs()) board->holes.set(id, ScrewHoleData::create(hole));
        for (const auto& [id, pattern] : cfg->getAllScrewPatternCfgs()) {
            auto* plank = ScrewPatternDataCreator::createScrewPatternData(pattern);
            if (plank) board->patterns.set(id, plank);
        }
    }
    return finishCreate(board, true);
}

void ScrewBoardData::save() {
    Snapshot snapshot;
    for (const auto& [id, screw] : screws) snapshot.screws.set(id, ScrewData::create(screw));
    for (const auto& [id, pattern] : patterns) {
        if (pattern->getAllScrewHolesPinned().empty()) continue;
        auto* plank = ScrewPatternDataCreator::createScrewPatternData(pattern);
        if (plank) snapshot.patterns.set(id, plank);
    }
    snapshots.push_back(std::move(snapshot));
}

bool ScrewBoardData::undo() {
    if (snapshots.empty()) return false;
    screws = std::move(snapshots.back().screws);
    patterns = std::move(snapshots.back().patterns);
    snapshots.pop_back();
    return true;
}

bool ScrewBoardData::isHoleScrewed(int row, int col) const {
    const int key = ScrewGameKey::getKey(row, col);
    return holes.contains(key) && screws.contains(key);
}
