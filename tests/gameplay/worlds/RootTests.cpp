#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "gameplay/simulation/receive/NullReceivePositionWaitTimerUtil.h"
#include "gameplay/simulation/tuning/GameConfig.h"
#include "gameplay/simulation/tuning/GameRemoteConfig.h"
#include "gameplay/worlds/ClientRoots.h"
#include "gameplay/worlds/ServerRoots.h"
#include "tests/gameplay/RecordingSession.h"

using namespace Gameplay;
using testing::ElementsAre;

namespace {

std::vector<std::string> EmptyRows(const RootSystems& root) {
    std::vector<std::string> names;
    for (const RootSystems::Row& row : root.Rows()) {
        if (row.empty) names.push_back(row.name);
    }
    return names;
}

// Whoever fills a row strikes it from here. In the end only the bots are left.
TEST(ServerRoot, LacksOnly) {
    ECSTennisContexts contexts(1);
    RecordingSession session;
    const GameRemoteConfig remoteConfig;
    const GameConfig config;
    RowSystems none;
    const ECSServerFixedUpdateSystems root({remoteConfig, config, session, contexts, {}, "match", "local", "tour"},
                                           none);
    EXPECT_THAT(EmptyRows(root),
                ElementsAre("ECSBotAfterStrokeSystem", "ECSBotPreInputSystems", "ECSNoStrokeCreateOnTimeoutSystem",
                            "ECSReceivePositionCreateOnTimeoutSystem", "ECSStrokeCollisionHolderCleanupSystem",
                            "ECSBallVirtualSimulationSystem", "ECSPlayerVirtualSimulationSystem",
                            "ECSServerSimulationSystem", "ECSStaminaRecoverSystem", "ECSInputCleanupSystem"));
}

struct SilentClient final : IMatchStateClient {
    void SendInputs(const InputMessage&) override {}
    void OnBallStateChange(std::function<void(Platform::NetworkReader&)>) override {}
    void OnPlayerStateChange(std::function<void(Platform::NetworkReader&)>) override {}
    void OnGameStateChange(std::function<void(const ECSGameStateRemoteStateComponent&)>) override {}
};

struct ECSCameraSystem final : Ecs::IExecuteSystem {
    explicit ECSCameraSystem(int& frames) : frames(frames) {}
    void Execute() override { ++frames; }
    int& frames;
};
struct ECSUnknownSystem final : Ecs::IExecuteSystem {
    void Execute() override {}
};

TEST(ClientRoot, TakesWhatIsHandedIn) {
    ECSTennisContexts contexts(1);
    SilentClient client;
    const GameConfig config;
    Utils::NullReceivePositionWaitTimerUtil waitTimer;
    const Platform::Time time;
    int frames = 0;
    RowSystems views;
    views.Add<ECSCameraSystem>(frames);
    views.Add<ECSUnknownSystem>();
    EXPECT_THROW(views.Add<ECSCameraSystem>(frames), std::invalid_argument);
    ECSClientUpdateSystems root({client, config, contexts, waitTimer, time}, views);
    root.Execute();
    EXPECT_EQ(frames, 1);
    EXPECT_THAT(views.Left(), ElementsAre("ECSUnknownSystem"));
}

}  // namespace
