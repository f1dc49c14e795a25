/*
 * Runs a server world without giving it any inputs and expects silence: `ElementsAre()` without
 * arguments matches only an empty list.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "gameplay/worlds/MatchCommentary.h"
#include "gameplay/worlds/ServerRoots.h"
#include "tests/gameplay/worlds/TestServerWorld.h"

using namespace Gameplay;
using testing::ElementsAre;

namespace {

TEST(ServerWorld, TellsAnIdleMatch) {
    TestServerWorld world;
    world.Run(2000);
    EXPECT_THAT(world.commentary, ElementsAre());
}

}  // namespace
