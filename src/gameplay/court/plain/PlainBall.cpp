#include "ecs/generated/components/core.h"
#include "ecs/generated/components/flight.h"
#include "gameplay/court/plain/PlainCourt.h"
#include "platform/stage/Stage.h"
#include "platform/stage/rendering/LineRenderer.h"

namespace Gameplay {

using Platform::Color;
using Platform::Vector3;

namespace {

constexpr float Size = 4.2f;

// In the server's hand, above it once he tosses it, and then on its flight.
class PlainBall final : public Platform::Behaviour {
public:
    PlainBall(const GameEntity& ball, GameContext& game)
        : ball(ball),
          game(game),
          servers(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSPlayer, GameMatcher::ECSServer,
                                                   GameMatcher::ECSPosition))) {}

    void OnFrame() override {
        const Platform::Time& time = GetEngine().time;
        const auto sinceStep = static_cast<float>((time.time - time.fixedTime) / time.fixedDeltaTime);
        auto& trail = *Object().Get<Platform::TrailRenderer>();
        trail.emitting = ball.isECSInGame();
        if (ball.isECSInGame() && ball.hasECSFlightState()) {
            const auto& flight = ball.eCSFlightState();
            const float step = flight.Constants.Power * game.eCSTimeScale().scaledFixedDeltaTime();
            Place(flight.Trajectory().PositionAtTime(ball.eCSBall().ParametricTime + sinceStep * step));
        } else if (!servers.Empty()) {
            Place(AtServer(**servers.begin(), sinceStep));
            trail.Clear();
        }
    }

private:
    void Place(Vector3 position) {
        position.y = std::max(position.y, ball.eCSBall().RadiusInFlight * Size);
        Object().transform.localPosition = position;
    }

    Vector3 AtServer(const GameEntity& server, float sinceStep) const {
        constexpr float Height = 1.5f;  // of the toss, above the straight way from hand to racket
        const Vector3 place = server.eCSPosition().Position;
        const float side = -Platform::Mathf::Sign(place.z);
        const Vector3 hand = place + Vector3{-0.35f * side, 1.15f, 0.4f * side};
        if (!server.hasECSServing() || !server.hasECSStrokeContact()) return hand;
        const auto start = static_cast<float>(server.eCSServing().StartTick);
        const auto& contact = server.eCSStrokeContact();
        const float share =
            Platform::Mathf::Clamp01((static_cast<float>(server.eCSClock().Tick) + sinceStep - start) /
                                     (static_cast<float>(contact.StrokeTick) - start));
        return Lerp(hand, contact.StrokePoint, share) +
               Vector3::Up * (4.0f * Height * share * (1.0f - share));
    }

    const GameEntity& ball;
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
    place.Add<PlainBall>(match.ball, match.contexts.game());
}

}  // namespace Gameplay
