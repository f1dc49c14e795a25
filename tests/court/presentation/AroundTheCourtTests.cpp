#include "court/presentation/crowd/AudienceAnimationType.h"
#include "court/presentation/crowd/AudienceManager.h"
#include "court/presentation/crowd/AudienceReactionSystems.h"
#include "court/presentation/crowd/AudienceSector.h"
#include "court/presentation/referees/ECSLineRefereeAnimationSystem.h"
#include "court/presentation/referees/LineRefereeVisualController.h"
#include "court/presentation/serve/ECSServeAreaVisualSystems.h"
#include "court/presentation/surroundings/SceneSounds.h"
#include "ecs/generated/components/rules.h"
#include "stage/animation/AnimatorId.h"
#include "stage/rendering/MeshRenderer.h"
#include "tests/court/presentation/ball/BallFixture.h"

using namespace Gameplay;
using Platform::SceneObject;

namespace {

class LineRefereeTest : public BallFixture {
protected:
    LineRefereeTest() {
        const auto referee = [this] {
            return &engine.scenes.Create("Referee").Add<Platform::Animator>(stage.assets.LoadAnimator("LineReferee"));
        };
        auto& visual = engine.scenes.Create("Arena").Add<LineRefereeVisualController>();
        visual.lineRefereeLeft = left = referee();
        visual.lineRefereeRight = right = referee();
        game.CreateEntity()->AddECSLineRefereeVisual(&visual);
        ball.setECSValidTrajectory(false);
    }
    // Makes the ball bounce behind the far baseline, x metres to the right of the court's middle. Returns which of the
    // two line judges raise a hand.
    std::string Call(float x) {
        Fly({0, 1, -10}, {x, 0, 13}, 1.0f);
        const float bounce = Flight().TimeTillNthBounce(1);
        Drawn().LastFrameParametricTime = bounce - 0.02f;
        Drawn().ParametricTime = bounce + 0.03f;
        system.Execute();
        return Raised();
    }
    std::string Raised() const {
        const int32_t hand = Platform::AnimatorId("RaiseHand");
        return std::string(left->GetBool(hand) ? "left" : "") + (right->GetBool(hand) ? "right" : "");
    }

    Platform::Animator *left = nullptr, *right = nullptr;
    ECSLineRefereeAnimationSystem system{game, gameState};
};

TEST_F(LineRefereeTest, RefereeRaisesHandWhenBallIsOut) {
    receiver.setECSRemote(true);
    EXPECT_EQ(Call(-3), "left");
    match.AddECSPoint(Team::B);
    match.AddECSScore({.ScoreTeamB = 1});
    Drawn().LastFrameParametricTime = Drawn().ParametricTime;
    system.Execute();
    EXPECT_EQ(Raised(), "") << "hands go down once the point is scored";
    EXPECT_EQ(Call(3), "right");
}

TEST_F(LineRefereeTest, RefereeIgnoresGoodBalls) {
    ball.setECSValidTrajectory(true);
    EXPECT_EQ(Call(-3), "");
}

class AudienceTest : public BallFixture {
protected:
    AudienceTest() {
        engine.random.seed(5);  // it decides who reacts
        const auto sheet = std::make_shared<const Arenas::AnimationSheet>(
            stage.assets.ReadData<Arenas::AnimationSheet>("AudienceSheet.json"));
        SceneObject& root = engine.scenes.Create("Audience");
        for (int i = 0; i < 20; ++i) {
            SceneObject& block = root.CreateChild("Crowd");
            blocks.push_back(&block.Add<Platform::MeshRenderer>(nullptr, stage.assets.CreateMaterial("Crowd")));
            block.Add<Arenas::AudiencePerson>(sheet);
        }
        audience.GatherPeople(root);
        game.CreateEntity()->AddECSAudience(&audience);
    }
    // Returns how many blocks of the crowd are playing this animation.
    int Count(Arenas::AudienceAnimationType track) const {
        int count = 0;
        for (const Platform::Renderer* block : blocks) {
            const auto reaction = block->values.Get<Platform::Vector4>("_CustomAnimParams");
            count += reaction.y > 0.0f && reaction.z * 8.0f == static_cast<float>(track);
        }
        return count;
    }

    std::vector<Platform::Renderer*> blocks;
    Arenas::AudienceManager& audience = engine.scenes.Create("Stands").Add<Arenas::AudienceManager>();
};

TEST_F(AudienceTest, AudienceApplaudsPointsAndStandsUpAfterLongRallies) {
    GameEntity& counter = *game.CreateEntity();
    counter.AddECSRallyStrokeCounter(6);
    ECSAudienceRequestSystems requests(players.world);
    ECSAudienceAnimationSystem reactions(game);
    GameStateEntity& shown = *gameState.CreateEntity();
    const auto score = [&] {
        shown.ReplaceECSPoint(Team::A);
        requests.Execute();
        reactions.Execute();
        for (GameEntity* request : game.GetGroup(GameMatcher::ECSLateDestroy)) request->Destroy();
    };
    score();
    EXPECT_EQ(Count(Arenas::AudienceAnimationType::ClappingSit), 0) << "the audience ignores the server's game state";
    shown.setECSLocalGameState(true);
    score();
    EXPECT_GT(Count(Arenas::AudienceAnimationType::ClappingSit), 10);

    // After this longer rally, the audience stands up to clap. But spectators who are still clapping for the previous
    // point must not be interrupted.
    counter.eCSRallyStrokeCounter().Count = 7;
    const int clapping = Count(Arenas::AudienceAnimationType::ClappingSit);
    score();
    EXPECT_EQ(Count(Arenas::AudienceAnimationType::ClappingSit), clapping);
    const auto expectToStandUp = [&] {
        for (int i = 0; i < 60; ++i) Frame(0.1f);
        score();
        EXPECT_GT(Count(Arenas::AudienceAnimationType::ClappingStand), 10);
    };
    expectToStandUp();
    // The pause after a point may already have reset the stroke counter. The audience must then use the stored count of
    // the rally that has just ended.
    counter.AddECSPreviousRallyStrokeCounter(std::exchange(counter.eCSRallyStrokeCounter().Count, 0));
    expectToStandUp();
}

TEST_F(AudienceTest, AudienceLeansForwardWhenBallClipsTheNet) {
    for (float seconds = 0.5f; seconds < 2.0f && !ball.eCSFlightState().IsLet(); seconds += 0.002f)
        Fly({0, 1, -10}, {0, 0, 5}, seconds);
    ASSERT_TRUE(ball.eCSFlightState().IsLet());
    ECSAudienceRequestSystems requests(players.world);
    ECSAudienceAnimationSystem reactions(game);
    const auto count = [&] {
        requests.Execute();
        reactions.Execute();
        return Count(Arenas::AudienceAnimationType::Leaning);
    };
    EXPECT_EQ(count(), 0);
    Drawn().ParametricTime = Flight().CrossNetTime() + 0.2f;
    EXPECT_GT(count(), 10);
}

TEST_F(AudienceTest, OuterSectorOverridesTheSeatColourOfInnerSectors) {
    SceneObject& outer = engine.scenes.Create("Outer");
    SceneObject& inner = outer.CreateChild("Inner");
    SceneObject& seat = inner.CreateChild("Seat");
    auto& renderer = seat.Add<Platform::MeshRenderer>(nullptr, stage.assets.CreateMaterial("Unlit"));
    seat.Add<Arenas::AudienceSeat>();
    outer.Add<Arenas::AudienceSector>().seatColor = {1, 0, 0};
    inner.Add<Arenas::AudienceSector>().seatColor = {0, 1, 0};
    Frame();
    EXPECT_EQ(renderer.values.Get<Platform::Vector4>("_Color").x, 1.0f);
}

TEST_F(BallFixture, SoundPitchDropsWhileTheBallStandsStill) {
    SceneObject& place = engine.scenes.Create("Ambience");
    auto& source = place.Add<Platform::AudioSource>("CrowdIdle");
    auto& controller = place.Add<GameplaySoundController>();
    SceneObject& seen = engine.scenes.Create("Seen");
    seen.transform.localPosition = {0, 1, 0};
    controller.ball = &seen;
    for (int i = 0; i < 21; ++i) Frame();
    EXPECT_FLOAT_EQ(source.Pitch(), 0.7f);
    seen.transform.localPosition.y = 2.0f;
    Frame();
    EXPECT_EQ(source.Pitch(), 1.0f);
}

class ServeAreaTest : public BallFixture {
protected:
    ServeAreaTest() {
        area.setECSServeAreaVisual(true);
        area.AddECSRootTransform(&glow);
        area.AddECSVisibility(&glow, false);
        striker.setECSLocalPlayer(true);
        match.AddECSScore({});
    }

    SceneObject& glow = engine.scenes.Create("Glow");
    GameEntity& area = *game.CreateEntity();
    ECSServeAreaVisualSystems systems{players.world};
};

TEST_F(ServeAreaTest, ServeAreaGlowsUntilTheRallyIsOver) {
    GameStateEntity& countdown = *gameState.CreateEntity();
    countdown.AddECSServe({.ServerId = 1, .TicksDuration = 100});
    countdown.AddECSFixedTimer(60);
    systems.Execute();
    EXPECT_FALSE(glow.IsActive()) << "no highlight while the opponent serves";
    striker.AddECSServer(0);
    systems.Execute();
    EXPECT_TRUE(glow.IsActive());
    const Platform::Rect box = rules.GetServeInboundsRect(0, 0, Team::A);
    EXPECT_EQ(glow.transform.Position(), Platform::Vector3(box.x + box.width / 2, 0, box.y + box.height / 2));

    countdown.Destroy();
    systems.Execute();
    EXPECT_TRUE(glow.IsActive()) << "the highlight stays until the rally is over";
    match.AddECSPoint(Team::A);
    systems.Execute();
    EXPECT_FALSE(glow.IsActive());
}

}  // namespace
