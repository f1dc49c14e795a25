#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "gameplay/simulation/receive/NullReceivePositionWaitTimerUtil.h"
#include "gameplay/simulation/receive/ReceiveStrategyWrapper.h"
#include "gameplay/simulation/tuning/GameConfig.h"
#include "gameplay/worlds/ClientRoots.h"
#include "gameplay/worlds/ServerRoots.h"
#include "tests/gameplay/FakeClient.h"
#include "tests/gameplay/RecordingSession.h"

using namespace Gameplay;
using testing::ElementsAre;

namespace {

std::vector<std::string> EmptyRows(const RootSystems& root) {
    std::vector<std::string> names;
    for (const RootSystems::Row& row : root.Rows()) {
        if (row.empty) names.emplace_back(row.name);
    }
    return names;
}

// A match world runs its systems in a fixed order, given by a list of rows. A row may be empty only if its system comes
// from another library, such as the one for bots, and is added later.
TEST(Roots, OnlyRowsForExternalSystemsMayBeEmpty) {
    ECSTennisContexts contexts(1);
    const GameConfig config;
    ReceiveStrategyWrapper lookAhead;
    RowSystems none;
    RecordingSession session;
    const Platform::Time time;
    const ECSServerFixedUpdateSystems server({config, session, contexts, lookAhead, time, {}, "match", "local", "tour"},
                                             none);
    EXPECT_THAT(EmptyRows(server), ElementsAre("ECSBotPreInputSystems"));  // filled when a match with bots is set up

    FakeClient client;
    Utils::NullReceivePositionWaitTimerUtil waitTimer;
    const ECSClientFixedUpdateSystems fixed({client, config, contexts, lookAhead, waitTimer}, none);
    EXPECT_THAT(EmptyRows(fixed), testing::Contains("ECSPlayerInputSystems"));  // filled when the match is set up
}

struct ECSCameraSystem final : Ecs::IExecuteSystem {
    explicit ECSCameraSystem(int& frames) : frames(frames) {}
    void Execute() override { ++frames; }
    int& frames;
};
struct ECSUnknownSystem final : Ecs::IExecuteSystem {
    void Execute() override {}
};
template <int N>
struct Following final : Ecs::IExecuteSystem {
    void Execute() override {}
};
using ECSFollowPlayerVisualSystem = Following<1>;

TEST(Roots, ExternalSystemsRunAndUnknownOnesAreRejected) {
    ECSTennisContexts contexts(1);
    const Platform::Time time;
    int frames = 0;
    RowSystems views;
    views.Add<ECSCameraSystem>(frames);
    views.Add<ECSUnknownSystem>();
    EXPECT_THROW(views.Add<ECSCameraSystem>(frames), std::invalid_argument);
    EXPECT_THROW(views.Add<ECSFollowPlayerVisualSystem>(), std::invalid_argument)
        << "Add can't name instances of a class template";
    views.Put("ECSFollowPlayerVisualSystem", std::make_unique<ECSFollowPlayerVisualSystem>());
    ECSClientUpdateSystems root(time, contexts, views);
    root.Execute();
    EXPECT_EQ(frames, 1);
    EXPECT_THAT([&] { views.ExpectAllTaken(); },
                testing::ThrowsMessage<std::logic_error>("This world has no row for these systems: ECSUnknownSystem"));
}

}  // namespace
