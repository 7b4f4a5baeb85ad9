#include "services/save/CoinData.h"
#include "services/save/JewelData.h"
#include "tests/services/SaveTest.h"

TEST(Currency, SpendsOnlyWhatIsThere) {
    CoinData coins(100);
    EXPECT_FALSE(coins.use(101, true));
    EXPECT_FALSE(coins.isCoderNeed());
    EXPECT_TRUE(coins.use(100, true));
    EXPECT_EQ(coins.getCoinsReal(), 0);
    EXPECT_TRUE(coins.isCoderNeed());
}

TEST(Currency, TheCounterFollowsTheFlyingRewards) {
    JewelData jewels(100);
    Reward first(kRewardJewels, 10), second(kRewardJewels, 20), coin(kRewardCoins, 7);
    jewels.changeToDisplayTemp();
    jewels.reward(30, false);
    for (Reward* reward : {&first, &second, &coin}) jewels.addDisplayRewardTemp(reward);
    EXPECT_EQ(jewels.getJewelsReal(), 130);
    EXPECT_EQ(jewels.getDisplayJewels(), 100);

    jewels.finishDisplayRewardTemp(&first);
    EXPECT_EQ(jewels.getDisplayJewels(), 110);
    jewels.finishDisplayRewardTemp(&coin);              // coins don't change the jewel counter
    EXPECT_EQ(jewels.getDisplayJewels(), 110);

    jewels.use(50, true);                               // spent while a reward is still flying
    EXPECT_EQ(jewels.getDisplayJewels(), 60);
    jewels.finishDisplayRewardTemp(&second);
    EXPECT_EQ(jewels.getDisplayJewels(), 80);
    jewels.reward(5, false);
    EXPECT_EQ(jewels.getDisplayJewels(), 85);           // no reward is flying any more, so the counter follows at once
}
