#include "platform/random/SeededRandom.h"

#include <gtest/gtest.h>

#include <limits>

using Platform::SeededRandom;

namespace {

TEST(SeededRandom, GivesTheSameSequenceForASeed) {
    // The numbers for a seed must never change. Otherwise, clients and servers of different versions would simulate
    // different matches.
    struct Case {
        int32_t seed;
        double first, second;
    };
    for (const Case c :
         {Case{0, 0.7262432699679598, 0.8173253595909687}, Case{1, 0.24866858415709278, 0.11074397718102856}}) {
        SeededRandom random(c.seed);
        EXPECT_DOUBLE_EQ(random.NextDouble(), c.first);
        EXPECT_DOUBLE_EQ(random.NextDouble(), c.second);
    }
}

TEST(SeededRandom, StaysInRangeForEverySeed) {
    for (const int32_t seed :
         {std::numeric_limits<int32_t>::min(), std::numeric_limits<int32_t>::max(), -5, 161803399}) {
        SeededRandom random(seed);
        for (int i = 0; i < 200; ++i) {
            const double draw = random.NextDouble();
            EXPECT_TRUE(draw >= 0.0 && draw < 1.0) << seed << ": " << draw;
        }
    }
}

}  // namespace
