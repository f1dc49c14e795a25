/*
 * Shows the ball as one model with a trail and places it anew in each late frame. While the ball
 * is in game and has a flight, its place comes from the trajectory; otherwise it follows the
 * server through toss, ground bounce or hand. Both ways use the same frame fraction to move
 * smoothly between fixed steps. AddPlainBall gives the ball entity its warped time before it adds
 * the behaviour, which writes to that component.
 */
#include "ecs/generated/components/core.h"
#include "ecs/generated/components/court_view.h"
#include "ecs/generated/components/flight.h"
#include "gameplay/court/FrameFraction.h"
#include "gameplay/court/ball/BallVisualController.h"
#include "gameplay/court/characters/CharacterVisual.h"
#include "gameplay/court/plain/PlainCourt.h"
#include "gameplay/simulation/geometry/CubicPolynomialInterpolationUtil.h"
#include "platform/stage/Stage.h"
#include "platform/stage/rendering/LineRenderer.h"

namespace Gameplay {

using Platform::Color;
using Platform::Vector3;

namespace {

constexpr float Size = 4.2f;

// In the server's hand, on the ground and back again while he waits, on the way of his toss, and then on its
// flight.
class PlainBall final : public Platform::Behaviour {
public:
    PlainBall(GameEntity& ball, GameContext& game)
        : ball(ball),
          game(game),
          servers(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSPlayer, GameMatcher::ECSServer,
                                                   GameMatcher::ECSCharacterVisual))) {}

    // Once the hands are where they are shown.
    void OnLateFrame() override {
        const float sinceStep = FrameFraction(GetEngine().time);
        auto& trail = *Object().Get<Platform::TrailRenderer>();
        trail.emitting = ball.isECSInGame();
        if (ball.isECSInGame() && ball.hasECSFlightState()) {
            const auto& flight = ball.eCSFlightState();
            // One fixed step measured in the flight's own time, which Power converts from seconds.
            // With sinceStep at 0.5 the ball is drawn half a step beyond ParametricTime.
            const float step = flight.Constants.Power * game.eCSTimeScale().scaledFixedDeltaTime();
            const float time = ball.eCSBall().ParametricTime;
            // Stores the match's time unwarped, without the part of a step that is added for
            // drawing.
            ball.eCSWarpedParametricTime().ParametricTime = time;
            Place(flight.Trajectory().PositionAtTime(time + sinceStep * step));
        } else if (!servers.Empty()) {
            Place(AtServer(**servers.begin(), sinceStep));
            // Drops what is left of the last flight's trail, so that it does not linger while the
            // ball is with the server.
            trail.Clear();
        }
    }

private:
    void Place(Vector3 position) {
        // The radius grows by the same Size as the model, so the enlarged ball lies on the ground
        // instead of sinking in: a height of 0 is raised to one scaled radius.
        position.y = std::max(position.y, ball.eCSBall().RadiusInFlight * Size);
        Object().transform.localPosition = position;
    }

    static Vector3 AtServer(const GameEntity& server, float sinceStep) {
        const float now = static_cast<float>(server.eCSClock().Tick) + sinceStep;
        // The part of a span of ticks that has passed: from 100 to 120, a now of 105 gives 0.25.
        const auto share = [now](int32_t from, int32_t to) {
            return Platform::Mathf::InverseLerp(static_cast<float>(from), static_cast<float>(to), now);
        };
        const Vector3 hand = server.eCSCharacterVisual().Visual->GetBallSlotOnHand();
        // The toss is looked at first, so it wins over a bounce animation that is still on the
        // entity.
        if (server.hasECSThrowAnimation()) {
            const auto& toss = server.eCSThrowAnimation();
            return toss.Cubic->Get(share(toss.StartTick, toss.ExpectedStrokeCollisionTick));
        }
        if (!server.hasECSServeBounceAnimation()) return hand;
        const auto& bounce = server.eCSServeBounceAnimation();
        const Vector3 ground{hand.x, 0.0f, hand.z};
        const float down = share(bounce.LeaveHandTick, bounce.BackToHandTick);
        // BackToHandTick is the moment on the ground, where the way up begins. Dividing by 0.6
        // brings the ball to the hand after 60 percent of the remaining span: with BackToHandTick
        // 100 and EndTick 120 it is there at tick 112.
        const float up = share(bounce.BackToHandTick, bounce.EndTick) / 0.6f;
        return up > 0.0f ? Lerp(ground, hand, up) : Lerp(hand, ground, down);
    }

    GameEntity& ball;
    GameContext& game;
    const Ecs::Group<GameEntity>& servers;
};

}  // namespace

void AddPlainBall(MatchPresentation& match) {
    Platform::SceneObject& place = match.belongings.CreateObject("PlainBall");
    auto& assets = Platform::Stage::Of(place.GetEngine())->assets;
    place.transform.localScale = Vector3::One * Size;
    assets.LoadModel("Ball")->Instantiate(place);
    auto& trail = place.Add<Platform::TrailRenderer>();
    trail.materials.push_back(assets.CreateMaterial("Unlit"));
    trail.materials[0]->SetColor(Color::White);
    trail.time = 0.3f;
    trail.startWidth = 0.22f;
    trail.endWidth = 0.02f;
    trail.color = Platform::Gradient(Color(0.957f, 1.0f, 0.549f, 0.8f), Color(0.957f, 1.0f, 0.549f, 0.0f));
    match.ball.AddECSBallVisual(&place.Add<BallVisualController>(), {});
    match.ball.AddECSWarpedParametricTime(0.0f, 0.0f, 0.0f, 0.0f, 0.0f);
    place.Add<PlainBall>(match.ball, match.contexts.game());
}

}  // namespace Gameplay
