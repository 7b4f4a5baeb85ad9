#include "framework/values/LMArray.h"

#include <gtest/gtest.h>

#include "engine/base/AutoreleasePool.h"
#include "engine/base/Random.h"
#include "framework/values/LMNumber.h"

using namespace lumaro2d;

namespace {
class Arrays : public testing::Test {
protected:
    engine::AutoreleasePool pool;
    LMNumber* a = LMNumber::create(1);
    LMNumber* b = LMNumber::create(1);
    LMNumber* c = LMNumber::create(3);
    LMArray* array = LMArray::create(a, b, nullptr, c);

    std::vector<engine::Ref*> getContent() const { return {array->begin(), array->end()}; }
    using Content = std::vector<engine::Ref*>;
};
}  // namespace

TEST_F(Arrays, IndicesOutsideChangeNothing) {
    array->insert(-1, c);
    array->insert(3, c);
    array->insert(0, nullptr);
    array->replace(2, c);
    array->removeAtIndex(-1);
    array->removeAtIndex(2);
    array->swap(0, 2);
    EXPECT_EQ(getContent(), (Content{a, b})) << "the list ended at the null";
    EXPECT_EQ(array->objectAtIndex(2), nullptr);
    EXPECT_EQ(array->at(int64_t(1) << 32), nullptr);
    EXPECT_EQ(array->tryToGetIntValue(5, 9), 9);
    EXPECT_EQ(LMArray::tryToGetIntValue(nullptr, 0, 9), 9);
    EXPECT_EQ(LMArray::tryToGetIntValue(array, 0), 1);
}

TEST_F(Arrays, ElementsAreToldApartByIdentity) {
    array->insert(2, c);
    array->add(b);
    EXPECT_EQ(array->getIndex(b), 1);
    array->remove(b);
    EXPECT_EQ(getContent(), (Content{a, c, b}));
    EXPECT_FALSE(array->contains(LMNumber::create(3)));
}

TEST_F(Arrays, AppendsItself) {
    array->addObjectsFromArray(array);
    EXPECT_EQ(getContent(), (Content{a, b, a, b}));
}

TEST_F(Arrays, ShufflingKeepsEveryElementAndGivesEveryOrder) {
    engine::Random::seed(1);
    array->add(c);
    std::map<Content, int> orders;
    for (int i = 0; i < 6000; ++i) {
        array->randomSwapObjects();
        ++orders[getContent()];
    }
    EXPECT_EQ(orders.size(), 6u);
    for (const auto& [order, times] : orders) EXPECT_NEAR(times, 1000, 150);
}
