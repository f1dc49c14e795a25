#include <algorithm>
#include <array>
#include <cmath>

#include "court/presentation/ball/Ball.h"
#include "court/presentation/ball/BallVisualController.h"
#include "court/presentation/characters/CharacterVisual.h"
#include "court/presentation/characters/Characters.h"
#include "court/presentation/characters/animation/StepDirections.h"
#include "ecs/generated/components/core.h"
#include "ecs/generated/components/court_view.h"
#include "ecs/generated/components/flight.h"
#include "ecs/generated/components/movement.h"
#include "tests/court/match/LocalMatchTest.h"

namespace Gameplay {
namespace {

using Platform::Vector3;

// Compares each frame of a match with the two frames before it. Reports jerky movements of the ball, the players and
// the camera during rallies.
class RallyWatcher {
public:
    // Movements can only be compared if all frames take the same time. If they don't, the watcher only checks that the
    // ball never stops in the air.
    explicit RallyWatcher(bool hasEvenFrames) : hasEvenFrames(hasEvenFrames) {}

    void Join(MatchPresentation& match) {
        ball = &match.ball;
        players = {&match.local.entity, &match.opponent->entity};
        view = &Marrowvale::ServiceOf<CourtView>(match.belongings.services.engine);
    }

    void LookAtFrame(int number) {
        if (!ball) return;  // the match hasn't been built yet
        frame = number;
        const bool isRally =
            ball->isECSInGame() && ball->hasECSFlightState() && !ball->hasECSServing() && !ball->isECSPhysics();
        const Picture now = Look();
        if (isRally && ralliedFrames > 1) {
            if (now.striker != last.striker) ++strokes;
            FindStandstill(now);
        } else {
            stillFrames = 0;
        }
        if (isRally && ralliedFrames > 1 && hasEvenFrames) {
            FollowBall(now);
            for (size_t i = 0; i < players.size(); ++i) FollowPlayer(now, i);
            const Vector3 step = now.camera - last.camera, stepBefore = last.camera - beforeLast.camera;
            // A hard stroke shakes the camera, but the movement stays below this limit.
            EXPECT_LT(Distance(step, stepBefore), 0.07f) << "the camera jerks in frame " << frame;
        } else {
            turned = {};
        }
        ralliedFrames = isRally ? ralliedFrames + 1 : 0;
        beforeLast = std::exchange(last, now);
    }

    int strokes = 0;

private:
    struct Picture {
        int32_t striker = 0;
        Vector3 ball, camera;
        std::array<Vector3, 2> places, headings;
        std::array<Vector3, 2> aims;  // the direction in which each player wants to face
    };

    Picture Look() const {
        Picture picture;
        picture.striker = ball->hasECSOwner() ? ball->eCSOwner().Id : 0;
        picture.ball = ball->eCSBallVisual().Position();
        picture.camera = view->camera->Object().transform.Position();
        for (size_t i = 0; i < players.size(); ++i) {
            const Platform::Transform& root = players[i]->eCSRootTransform().Transform->transform;
            picture.places[i] = root.Position();
            picture.headings[i] = root.Forward();
            if (!players[i]->hasECSCelebration()) picture.aims[i] = StepDirections::GetOrientation(*players[i]);
        }
        return picture;
    }

    void FindStandstill(const Picture& now) {
        constexpr int MostStillFrames = 2;
        const bool isStill = Distance(now.ball, last.ball) < 0.01f && !WaitsForSwipe() && !MayLie();
        stillFrames = isStill ? stillFrames + 1 : 0;
        EXPECT_LE(stillFrames, MostStillFrames) << "the ball stops in the air in frame " << frame;
    }

    // Returns true if the ball is allowed to lie still, because it has bounced twice and is out of play.
    bool MayLie() const {
        return ball->eCSWarpedParametricTime().ParametricTime >
               ball->eCSFlightState().Trajectory().TimeTillNthBounce(2);
    }

    void FollowBall(const Picture& now) {
        const float way = Distance(now.ball, last.ball);
        EXPECT_LT(way, 1.2f) << "the ball jumps in frame " << frame;
        EXPECT_GT(now.ball.y, 0.0f) << "the ball is below the ground in frame " << frame;
        if (now.striker != last.striker) {
            // The displayed ball usually waits at the racket until the player strikes, so it hardly moves in this
            // frame. If the player strikes early, the ball doesn't wait and is still at full speed.
            EXPECT_LT(way, std::max(0.2f, 1.2f * Distance(last.ball, beforeLast.ball)))
                << "the ball is not at the racket in frame " << frame;
        }
        if (FliesFreely(now)) {
            constexpr float LeastSpeedKept = 0.6f;
            EXPECT_GT(way, LeastSpeedKept * Distance(last.ball, beforeLast.ball))
                << "the ball slows down suddenly in frame " << frame;
        }
    }

    // Returns true if the ball isn't slowed down by a racket, the ground or the net.
    bool FliesFreely(const Picture& now) const {
        constexpr float NearGround = 0.25f;
        return now.striker == beforeLast.striker && std::min(now.ball.y, beforeLast.ball.y) > NearGround &&
               ball->eCSFlightState().Trajectory().ClearsNet() && !WaitsForSwipe();
    }

    // Returns true if the ball is waiting for a player who swipes late.
    bool WaitsForSwipe() const {
        return std::ranges::any_of(players, [](const GameEntity* player) {
            // The player is already swinging, but the client learns of the stroke one step later.
            if (!player->hasECSStrokeContact()) return player->hasECSStroking();
            const int32_t planned = player->eCSStrokeContact().StrokeTick;
            const int32_t swings = player->hasECSStroking() ? player->eCSStroking().StartTick : player->eCSClock().Tick;
            return swings > planned;
        });
    }

    void FollowPlayer(const Picture& now, size_t i) {
        constexpr float Degrees = 57.2958f;
        EXPECT_LT(Distance(now.places[i], last.places[i]), 0.25f) << "player " << i << " jumps in frame " << frame;
        const Vector3 from = last.headings[i], to = now.headings[i];
        const float turn = std::atan2(Cross(from, to).y, Dot(from, to)) * Degrees;
        EXPECT_LT(std::abs(turn), 25.0f) << "player " << i << " spins in frame " << frame;
        // Add up the angles of one turn. A new turn begins when the player wants to face in a different direction.
        const bool goesOn = std::abs(turn) > 0.2f && turn * turned[i] >= 0.0f && now.aims[i] == last.aims[i];
        turned[i] = goesOn ? turned[i] + turn : 0.0f;
        EXPECT_LT(std::abs(turned[i]), 190.0f) << "player " << i << " turns the long way round in frame " << frame;
    }

    const bool hasEvenFrames;
    const GameEntity* ball = nullptr;
    std::array<const GameEntity*, 2> players{};
    const CourtView* view = nullptr;

    int frame = 0, ralliedFrames = 0, stillFrames = 0;
    std::array<float, 2> turned{};  // degrees turned without a pause
    Picture last, beforeLast;
};

TEST_F(LocalMatchTest, RalliesAreDrawnSmoothly) {
    struct Line {
        float latency;
        std::optional<UnevenFrames> uneven;
    };
    for (const Line& line : {Line{0.0f, {}}, Line{0.3f, {}}, Line{0.3f, UnevenFrames(1)}}) {
        SCOPED_TRACE(testing::Message() << line.latency << " s of latency, " << (line.uneven ? "un" : "")
                                        << "even frames");
        frames.uneven = line.uneven;
        engine.random.seed(5);
        configuration.Throttling = Utils::ThrottlingType::Custom;
        configuration.ThrottlingMean = line.latency;
        const auto lesson = manager.CreateOnboardShortLocalMatch(LocalMatchManager::GetShortMatchConfig());
        bool ended = false;
        lesson->Client().OnMatchEnded([&ended](const Server::MatchEndedMessage&) { ended = true; });
        RallyWatcher watcher(!line.uneven);
        lesson->Play({AddCameras, AddCharacters, ShowPlayersToCameras, AddBall,
                      [&watcher](MatchPresentation& match) { watcher.Join(match); },
                      [](MatchPresentation& match) { AddScriptedFinger(match, 5); }},
                     {});
        for (int frame = 0; frame < 60 * 600 && !ended; ++frame) {
            Pass(1.0 / 60.0);
            watcher.LookAtFrame(frame);
        }
        EXPECT_GT(watcher.strokes, 3);
    }
}

}  // namespace
}  // namespace Gameplay
