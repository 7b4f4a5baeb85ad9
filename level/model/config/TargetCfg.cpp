#include "level/model/config/TargetCfg.h"

#include "level/model/config/LevelRecords.h"
#include "level/model/config/TargetItemCfg.h"

using namespace engine;
using namespace lumaro2d;

TargetCfg::TargetCfg() = default;
TargetCfg::~TargetCfg() = default;

TargetCfg* TargetCfg::create(LMDictionary* dictionary) {
    auto* created = new TargetCfg();
    created->initWithDic(dictionary);
    return finishCreate(created, true);
}

void TargetCfg::initWithDic(LMDictionary* dictionary) {
    readLevelRecords(dictionary, kCfgKeyTargetItem, items, &TargetItemCfg::getCollectType);
}

LMDictionary* TargetCfg::createCfgDic() const {
    auto* dictionary = LMDictionary::create();
    if (!items.empty()) dictionary->set(writeLevelRecords(items), kCfgKeyTargetItem);
    return dictionary;
}

void TargetCfg::addTargetItemCfg(TargetCollectType type) {
    auto* item = TargetItemCfg::create(nullptr);
    item->setCollectType(type);
    items.set(type, item);
}

void TargetCfg::removeTargetItemCfg(TargetCollectType type) { items.remove(type); }
