#include "server/router/MatchMapState.h"

#include <gmock/gmock.h>

#include <boost/json.hpp>

using namespace Server;
using testing::ElementsAre;

namespace {

TEST(MatchMapState, KnowsWhichPlacesAreFree) {
    MatchMapState map;
    int changes = 0;
    const auto starts = map.OnStart.Add([&] { ++changes; });
    const auto ends = map.OnFinish.Add([&] { ++changes; });
    map.Start(4);
    map.Start(2);
    EXPECT_THAT(map.GetFreeIndexes(), ElementsAre());
    map.Finish(4);
    EXPECT_THAT(map.GetFreeIndexes(), ElementsAre(4));
    EXPECT_EQ(boost::json::serialize(map.GetMapState()), R"({"4":"ready","2":"occupied"})");
    EXPECT_EQ(changes, 3);
}

}  // namespace
