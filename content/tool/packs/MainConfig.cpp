#include "content/tool/packs/MainConfig.h"

#include <cmath>
#include <map>

#include "content/tool/packs/Prizes.h"
#include "content/tool/packs/Records.h"
#include "content/tool/packs/Sources.h"
#include "content/tool/packs/StagingFolder.h"

using namespace lumaro2d;

namespace content {

// An offer gets a discount: by how many per cent it is cheaper than the product that it stands for.
static LMDictionary* createProducts(LMArray* products) {
    std::map<int, double> prices;
    eachDictionary(products, [&](LMDictionary* product) {
        const double price = prices[product->tryToGetIntValue("ID")] = product->tryToGetDoubleValue("PriceUSD");
        const auto related = prices.find(product->tryToGetIntValue("RelatedID"));
        if (related != prices.end()) {
            const auto discount = static_cast<int>(std::lround(100 - 100 * price / related->second));
            product->set(LMNumber::create(discount), "Discount");
        }
        auto* rewards = LMArray::create();                  // a dictionary wouldn't keep their order
        for (const Prize& prize : readPrizes(readText(product, "Rewards"))) {
            rewards->add(createRecord({{std::to_string(prize.type), prize.count}}));
        }
        product->set(rewards, "Rewards");
    });
    return createRecord({{"Android", products}});
}

static LMDictionary* createBoosters(const LMArray* boosters) {
    auto* byID = LMDictionary::create();
    eachDictionary(boosters, [&](LMDictionary* booster) {
        byID->set(booster, std::to_string(booster->tryToGetIntValue("id")));
    });
    return byID;
}

static LMDictionary* createDailyBonus(const LMDictionary* sections) {
    auto* bonus = LMDictionary::create();
    for (const auto& entry : *sections) {
        auto* days = LMDictionary::create();
        const auto* section = needDictionary(sections, entry.first);
        for (const auto& day : *section) days->set(createPrizeCounts(readText(section, day.first)), day.first);
        bonus->set(days, entry.first);
    }
    return bonus;
}

static LMArray* createWheel(const LMArray* sectors) {
    auto* wheel = LMArray::create();
    eachDictionary(sectors, [&](const LMDictionary* sector) {
        auto* counts = createPrizeCounts(readText(sector, "Rewards"));
        counts->set(sector->at("Weight"), "Weight");
        wheel->add(counts);
    });
    return wheel;
}

static LMArray* createTreasureBoxes(LMArray* boxes) {
    eachDictionary(boxes, [](LMDictionary* box) { box->set(createPrizeList(readText(box, "Rewards")), "Rewards"); });
    return boxes;
}

// Rounds are numbered from 0, places from 1.
LMDictionary* createRaces(const Sources& sources) {
    auto* races = sources.readDictionary("config/race.json");
    for (const auto& race : *races) {
        int number = 0;
        eachDictionary(needArray(races, race.first), [&](LMDictionary* round) {
            auto* places = LMDictionary::create();
            eachText(needArray(round, "Rewards"), [&](const std::string& prizes) {
                places->set(createPrizeList(prizes), std::to_string(places->count() + 1));
            });
            round->set(places, "Rewards");
            round->set(LMNumber::create(number++), "RoundID");
        });
    }
    return races;
}

LMArray* createScrewBoxes(const Sources& sources) {
    const auto* source = sources.readDictionary("config/screw-boxes.json");
    auto* boxes = LMArray::create();
    for (const auto& entry : *source) {
        auto* box = createRecord({{"Level", LMString::intValue(entry.first)}});
        int number = 0;
        for (const Prize& prize : readPrizes(readText(source, entry.first))) {
            const std::string place = std::to_string(++number);
            box->set(LMNumber::create(prize.type), "RewardID" + place);
            box->set(LMNumber::create(prize.count), "RewardNum" + place);
        }
        boxes->add(box);
    }
    return boxes;
}

void addMainConfig(const Sources& sources, const StagingFolder& staging) {
    staging.add("IAP/Product.plist", createProducts(sources.readArray("config/products.json")));
    const auto* boosters = sources.readDictionary("config/boosters.json");
    staging.add("Boosts.plist", createBoosters(needArray(boosters, "Level")));
    staging.add("ScrewBoosts.plist", createBoosters(needArray(boosters, "Screw")));
    staging.add("DailyBonus.plist", createDailyBonus(sources.readDictionary("config/daily-bonus.json")));
    staging.add("RouletteBonus.plist", createWheel(sources.readArray("config/wheel.json")));
    const auto* treasure = sources.readDictionary("config/treasure.json");
    staging.add("TreasureChallenge/TreasureChallenge.json", createTreasureBoxes(needArray(treasure, "Boxes")));
    staging.add("TreasureChallenge/CupChallenge.json", needArray(treasure, "Cups"));
    staging.add("PiggyBank/PiggyBank.json", sources.readArray("config/piggy-bank.json"));
    staging.add("RaceChallenge/RaceChallenge.json", createRaces(sources));
}

}  // namespace content
