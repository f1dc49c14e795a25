#include <gmock/gmock.h>

#include <thread>

#include "app/scenes/BullseyeManager.h"
#include "app/scenes/OnlineManager.h"
#include "app/scenes/ReplayManager.h"
#include "app/scenes/SceneSettings.h"
#include "app/scenes/ScriptedManager.h"
#include "court/match/debugging/PhysicsAttributesDebugMenu.h"
#include "court/presentation/controls/CourtView.h"
#include "court/presentation/targets/bullseye/BullseyeTargetMsgController.h"
#include "ecs/generated/components/bullseye.h"
#include "ecs/generated/components/core.h"
#include "ecs/generated/components/court_view.h"
#include "ecs/generated/components/movement.h"
#include "ecs/generated/components/rules.h"
#include "gameplay/rules/loop/ServerGameLoopController.h"
#include "platform/data/DataError.h"
#include "screens/matches/matchmaking/UIMatchmakingView.h"
#include "tests/core/TemporaryFolder.h"
#include "tests/platform/UnevenFrames.h"

namespace App {
namespace {

// Runs a development scene without a display, as fast as possible.
class SceneTest : public testing::Test {
protected:
    SceneTest() {
        Platform::Stage::Create(engine, {.display = Platform::StageSettings::Display::None});
        engine.application.dataPath = device.path;
    }

    // Opens a scene and waits until its match is running.
    template <class Scene>
    Scene& Open(const SceneOptions& options) {
        Scene& scene = engine.scenes.Create("Scene").Add<Scene>(options);
        const bool hasBegun = WaitFor([&] {
            const auto* loop = scene.World().GameLoop();
            return loop && loop->Object().IsActive();
        });
        EXPECT_TRUE(hasBegun) << "the match didn't start";
        return scene;
    }
    // Runs frames until `find` returns a result that isn't empty, and returns this result. Sleeps between the frames,
    // because loading files takes real time.
    template <class Find>
    auto WaitFor(Find find) {
        for (int i = 0; i < 60'000 && !find(); ++i) {
            PassFrame();
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        return find();
    }
    void Press(Platform::InputEvent::Kind kind, Platform::Key key = Platform::Key::C) {
        Platform::Stage::Of(engine)->input.Push({.kind = kind, .key = key});
    }
    void PassFrame() {
        clock->Advance(frames.Next(1.0 / 60.0));
        engine.RunFrame();
    }
    template <class Condition>
    bool PassUntil(Condition condition, double seconds) {
        const double end = engine.time.time + seconds;
        while (!condition() && engine.time.time < end) PassFrame();
        return condition();
    }
    static std::pair<int, int> Score(const DevelopmentScene& scene) {
        const auto& score =
            scene.World()
                .Contexts()
                .gameState()
                .GetGroup(GameStateMatcher::AllOf(GameStateMatcher::ECSGameState, GameStateMatcher::ECSScore))
                .SingleEntity()
                ->eCSScore();
        return {score.ScoreTeamA, score.ScoreTeamB};
    }

    const TemporaryFolder device;
    Platform::ManualClock* clock = new Platform::ManualClock;
    Platform::Engine engine{std::unique_ptr<Platform::Clock>(clock)};
    const Platform::Subscription failures =
        engine.onException.Add([](const std::string& error) { ADD_FAILURE() << error; });
    TestFrames frames;
};

// A script plays a match over the network, and the connection breaks once. Afterwards, the replay must end with the
// same score as the match.
TEST_F(SceneTest, ScriptedMatchCanBeReplayed) {
    auto& match = Open<Marrowvale::OnlineManager>({.seed = 5, .isScripted = true, .pointsToWin = 1});
    PassUntil([] { return false; }, 3);
    match.ForceClientDisconnection();
    ASSERT_TRUE(PassUntil([&] { return match.HasEnded(); }, 600));
    const auto score = Score(match);
    EXPECT_GE(std::max(score.first, score.second), 1);
    EXPECT_FALSE(match.IsClientDisconnected());
    match.Object().DestroyNow();

    const auto& replay = Open<Marrowvale::ReplayManager>({.isPlayerB = true});
    ASSERT_TRUE(PassUntil([&] { return replay.HasEnded(); }, 600));
    EXPECT_EQ(Score(replay), score);
}

TEST_F(SceneTest, MatchStartsAfterACancelledSearch) {
    using Marrowvale::UIMatchmakingView;
    auto& scene = engine.scenes.Create("Scene").Add<Marrowvale::OnlineManager>(
        SceneOptions{.seed = 5, .isScripted = true, .secondsOfSearch = 3.0f});
    const Platform::Ref<UIMatchmakingView> cancelled =
        WaitFor([&] { return engine.scenes.FindFirst<UIMatchmakingView>(); });
    ASSERT_TRUE(cancelled);
    cancelled->cancelButton->onClick();
    ASSERT_TRUE(PassUntil([&] { return !cancelled; }, 1));
    EXPECT_TRUE(WaitFor([&] { return engine.scenes.FindFirst<UIMatchmakingView>(); })) << "the search must start again";
    ASSERT_TRUE(WaitFor([&] { return scene.World().GameLoop(); }));
    EXPECT_TRUE(PassUntil([&] { return Score(scene) != std::pair(0, 0); }, 300));
}

// Each stroke must show exactly one message, such as "+20" or the distance by which it missed the target. Uneven frame
// times must not change that.
TEST_F(SceneTest, BullseyeShowsAMessageForEachStroke) {
    const auto& game = Open<Marrowvale::BullseyeManager>({.seed = 5, .isScripted = true});
    if (!frames.uneven) frames.uneven.emplace();
    GameContext& world = game.World().Contexts().game();
    const auto &strokes = world.GetGroup(GameMatcher::ECSBullseyeHitResultFeedback),
               &messages = world.GetGroup(GameMatcher::ECSBullseyeTargetMsg);
    size_t flying = 0, read = 0, struck = 0, answers = 0;
    const auto hasEnded = [&] {
        size_t active = 0;
        for (const GameEntity* target : messages) active += target->eCSBullseyeTargetMsg().View->Object().IsActive();
        if (strokes.Count() > std::exchange(flying, strokes.Count())) ++struck;
        if (active > std::exchange(read, active)) ++answers;
        return game.HasEnded();
    };
    ASSERT_TRUE(PassUntil(hasEnded, 600));
    EXPECT_GT(struck, 20u);
    EXPECT_EQ(answers, struck);
    const GameStateEntity& state =
        *game.World().Contexts().gameState().GetGroup(GameStateMatcher::ECSBullseyeScore).SingleEntity();
    EXPECT_GT(state.eCSBullseyeScore().Score, 0);
    EXPECT_EQ(state.eCSBullseyeBallsLeft().BallsLeft, 0);
}

TEST_F(SceneTest, HoldingTheCKeyRewindsTheMatch) {
    const auto& scene = Open<Marrowvale::ScriptedManager>({});
    const auto place = [&] {
        return scene.World().Contexts().game().GetEntitiesWithECSPlayer(1).SingleEntity()->eCSPosition().Position;
    };
    PassUntil([] { return false; }, 0.2);
    const Platform::Vector3 start = place();
    const auto hasRun = [&] { return Distance(place(), start) > 2.0f; };
    ASSERT_TRUE(PassUntil(hasRun, 10));
    const auto ballHasPassed = [&] {
        const auto& balls = scene.World().Contexts().game().GetGroup(GameMatcher::ECSBallVisual);
        return balls.SingleEntity()->eCSBallVisual().Position().z < -9.0f;
    };
    EXPECT_TRUE(PassUntil(ballHasPassed, 10)) << "nobody must strike the ball";
    Press(Platform::InputEvent::Kind::KeyDown);
    ASSERT_TRUE(PassUntil([&] { return Distance(place(), start) < 0.01f; }, 1));
    EXPECT_FALSE(PassUntil(hasRun, 5)) << "the match must not continue while the key is held";
    Press(Platform::InputEvent::Kind::KeyUp);
    EXPECT_TRUE(PassUntil(hasRun, 10)) << "the match must run again from its start";
}

TEST_F(SceneTest, SpaceKeyChangesTheCamera) {
    Open<Marrowvale::ScriptedManager>({.showsDrawings = true});
    const auto eye = [&] {
        return Marrowvale::ServiceOf<Gameplay::CourtView>(engine).camera->Object().transform.Position();
    };
    PassUntil([] { return false; }, 6);  // until both players are standing still
    const Platform::Vector3 before = eye();
    Press(Platform::InputEvent::Kind::KeyDown, Platform::Key::Space);
    PassFrame();
    Press(Platform::InputEvent::Kind::KeyUp, Platform::Key::Space);
    EXPECT_TRUE(PassUntil([&] { return Distance(eye(), before) > 1.0f; }, 3));
}

TEST_F(SceneTest, DebugMenuSetsThePlayersAttributes) {
    Marrowvale::OnlineManager& scene =
        engine.scenes.Create("Scene").Add<Marrowvale::OnlineManager>(SceneOptions{.choosesStrengths = true});
    const auto* menu = WaitFor([&] { return engine.scenes.FindFirst<Gameplay::PhysicsAttributesDebugMenuView>(); });
    ASSERT_TRUE(menu);
    menu->max->onClick();
    menu->save->onClick();
    ASSERT_TRUE(WaitFor([&] { return scene.World().GameLoop(); }));
    const auto speed = [](Contexts& world) {
        return world.game().GetEntitiesWithECSPlayer(1).SingleEntity()->eCSGameplayAttributes().CharacterSpeed();
    };
    EXPECT_EQ(speed(scene.World().Contexts()), 5.05f);
    auto* server = WaitFor([&] { return engine.scenes.FindFirst<Gameplay::ServerGameLoopController>(); });
    ASSERT_TRUE(server);
    EXPECT_EQ(speed(server->GetContexts()), 5.05f);
}

SceneSettings Read(const std::vector<const char*>& words) {
    return SceneSettings::FromArguments(Platform::Arguments(words));
}

TEST(SceneSettings, CommandLineSelectsSceneSizeAndPictures) {
    const auto settings = Read(
        {"Online", "--size", "1280x800", "--picture", "late.png", "9", "--film", "early.png", "2", "4", "--loss", "5"});
    EXPECT_EQ(settings.name, "Online");
    const std::vector<Platform::PictureSettings> shown = settings.show.SplitBySize();
    ASSERT_EQ(shown.size(), 1u);
    EXPECT_EQ(shown[0].stage.width, 1280);
    EXPECT_EQ(shown[0].stage.height, 800);
    ASSERT_EQ(shown[0].pictures.size(), 2u);
    EXPECT_EQ(shown[0].pictures[0].file, "early.png") << "pictures must be sorted by time";
    EXPECT_TRUE(settings.options.isScripted);
    EXPECT_EQ(settings.options.network.loss, 0.05);
    for (const std::vector<const char*>& words :
         {std::vector{"Online", "--size", "1280"}, {"Online", "--picture"}, {"Online", "--speed", "2"}}) {
        EXPECT_THROW(Read(words), Platform::DataError);
    }
}

TEST(SceneSettings, EachWindowSizeGetsItsOwnPictures) {
    const auto settings =
        Read({"--picture", "out/shop.png", "--touch", "playButton,CONTINUE", "--size", "540x1170,820x1180"});
    EXPECT_THAT(settings.visit.touches, testing::ElementsAre("playButton", "CONTINUE"));
    const std::vector<Platform::PictureSettings> shown = settings.show.SplitBySize();
    ASSERT_EQ(shown.size(), 2u);
    EXPECT_EQ(shown[1].stage.width, 820);
    EXPECT_EQ(shown[1].pictures.at(0).file, "out/shop-820x1180.png");
}

}  // namespace
}  // namespace App
