#include "court/match/debugging/PhysicsStatsOverrideUtil.h"
#include "court/match/debugging/PlotterBehaviour.h"
#include "court/match/debugging/StateOverriderController.h"
#include "ecs/generated/components/core.h"
#include "ecs/generated/components/flight.h"
#include "ecs/generated/components/input.h"
#include "ecs/generated/components/movement.h"
#include "ecs/generated/components/rules.h"
#include "tests/court/match/LocalMatchTest.h"
#include "tests/gameplay/RecordingSession.h"

using namespace Gameplay;
using Platform::Vector3;

namespace {

class DebuggingTest : public LocalMatchTest {
protected:
    GameEntity& Player(int32_t id) { return *contexts().game().GetEntitiesWithECSPlayer(id).SingleEntity(); }
    Contexts& contexts() { return sandbox.match.Contexts(); }

    RecordingSession session;
    const std::unique_ptr<LocalMatch> lesson = manager.CreateOnboardFakeLocalMatch();
    MatchManager::SandboxMatch sandbox = MatchManager(match).CreateSandboxServerMatch({}, lesson->Data(), session);
    StateOverriderController& overrider = engine.scenes.Create("Overrider").Add<StateOverriderController>();
};

TEST_F(DebuggingTest, SandboxIsResetWhileTheKeyIsHeld) {
    overrider.Setup(sandbox);
    const Vector3 start = Player(1).eCSPosition().Position;
    Player(1).eCSPosition().Position = {3, 0, 3};
    contexts().gameState().GetGroup(GameStateMatcher::ECSGameState).SingleEntity()->eCSScore().ScoreTeamA = 3;
    contexts().timeout().CreateEntity()->AddECSFixedTimer(20);

    Platform::Stage::Of(engine)->input.Push({.kind = Platform::InputEvent::Kind::KeyDown, .key = Platform::Key::C});
    for (int frame = 0; frame < 3; ++frame) Pass(1.0 / 60.0);
    EXPECT_EQ(Player(1).eCSPosition().Position, start);
    EXPECT_EQ(contexts().gameState().GetGroup(GameStateMatcher::ECSGameState).SingleEntity()->eCSScore().ScoreTeamA, 0);
    EXPECT_EQ(contexts().game().GetGroup(GameMatcher::ECSPlayer).Count(), 2u);
    EXPECT_EQ(contexts().game().GetGroup(GameMatcher::ECSBall).Count(), 1u);
    EXPECT_EQ(contexts().timeout().GetEntities().Size(), 0u);

    sandbox.match.Destroy();
    Pass(1.0 / 60.0);
    Pass(1.0 / 60.0);  // must not crash, although the key is still pressed
}

TEST_F(DebuggingTest, SandboxStartsInTheScriptedState) {
    ScriptedStateAsset& script = overrider.PlaybackState;
    ECSScoreComponent score;
    score.ScoreTeamA = 3;
    script.initialState.AddComponent(score);
    ECSFixedTimerComponent timer;
    timer.Ticks = 20;
    script.initialTimeoutStates.emplace_back().AddComponent(timer);
    ECSPositionComponent place;
    place.Position = {1, 0, -9};
    script.players.resize(2);
    script.players[1].initialState.AddComponent(place);
    const Vector3 start = Player(1).eCSPosition().Position;
    const size_t timers = contexts().timeout().GetEntities().Size();

    overrider.Setup(sandbox);
    EXPECT_EQ(contexts().gameState().GetGroup(GameStateMatcher::ECSGameState).SingleEntity()->eCSScore().ScoreTeamA, 3);
    EXPECT_EQ(contexts().timeout().GetEntities().Size(), timers + 1);
    EXPECT_EQ(Player(1).eCSPosition().Position, start);
    EXPECT_EQ(Player(2).eCSPosition().Position, place.Position);
}

TEST_F(DebuggingTest, EverySpectatorIsSentTheWholeState) {
    overrider.Setup(sandbox);
    for (const int32_t id : {70, 71}) contexts().game().CreateEntity()->AddECSSpectator(id);
    overrider.ForceBroadcast();
    for (const int32_t id : {70, 71}) {
        EXPECT_EQ(contexts().remoteState().GetEntitiesWithECSResyncRecipient(id).Size(), 4u)
            << "one message each for the state, both players and the ball";
    }
}

TEST_F(DebuggingTest, BlueprintsBecomeReplayInputs) {
    std::vector<InputEntityBlueprintAsset> blueprints(2);
    ECSMoveInputComponent move;
    move.SimulationTick = 30;
    ECSStrokeInputComponent stroke;
    stroke.SimulationTick = 20;
    blueprints[1].AddComponent(move);
    blueprints[1].AddComponent(stroke);
    const auto inputs = StateOverriderController::AddInputToReplayInputs(blueprints);
    ASSERT_EQ(inputs.size(), 2u);
    EXPECT_EQ(inputs[0].type, InputMessageType::StrokeInput);
    EXPECT_EQ(inputs[0].tick, 20);
    EXPECT_EQ(inputs[1].DeserializeMessage<ECSMoveInputComponent>()->SimulationTick, 30);
}

TEST_F(DebuggingTest, OnlyValidStatsReplaceTheOldOnes) {
    using namespace PhysicsStatsOverrideUtil;
    Metagame::PhysicsAttributes physics;
    physics.CharacterSpeed = 4.0f;
    physics.ServeAttributes.Power = 1.0f;
    Metagame::DeckDependentAttributes deck{.MinLongCatchScoreOverride = 5};
    Metagame::ConstantPhysicsItemInfo character;
    character.ResponseTimeK = 2.0f;
    const auto apply = [&](const char* info) {
        OverrideAttributes(physics, deck, Platform::Json::Parse(info).as_object(), character, Player(1));
    };
    apply(R"({"speed": 0, "servePower": "much"})");
    EXPECT_EQ(physics.CharacterSpeed, 4.0f);
    EXPECT_EQ(physics.ServeAttributes.Power, 1.0f);
    EXPECT_EQ(deck.ResponseTime, 0.5f) << "calculated from the current speed";
    EXPECT_EQ(deck.MinLongCatchScoreOverride, 5);
    apply(R"({"speed": 2, "stamina": 120, "fronthandPower": 1.5})");
    EXPECT_EQ(deck.ResponseTime, 1.0f);
    EXPECT_EQ(Player(1).eCSStamina().CurrentValue, 120.0f);
    EXPECT_EQ(physics.ForehandAttributes.Power, 1.5f);
}

TEST(PlotterTest, PlotterAcceptsValuesInAnyOrder) {
    Platform::Engine engine{std::make_unique<Platform::ManualClock>()};
    auto& plotter = engine.scenes.Create("Plotter").Add<PlotterBehaviour>();
    plotter.AddKey(2.0f, 5.0f);
    plotter.AddKey(1.0f, 3.0f);
    EXPECT_EQ(plotter.curve.Evaluate(1.0f), 3.0f);
    EXPECT_EQ(plotter.curve.Evaluate(2.0f), 5.0f);
}

}  // namespace
