#include "court/hud/aim/AimViews.h"
#include "court/hud/touch/TouchViews.h"
#include "court/presentation/aim/RandomPolarNetVisualController.h"
#include "court/presentation/ball/Ball.h"
#include "ecs/generated/components/core.h"
#include "ecs/generated/components/court_view.h"
#include "ecs/generated/components/flight.h"
#include "tests/court/match/LocalMatchTest.h"

namespace Gameplay {
namespace {

// Where the player's balls have landed relative to the error ring, which shows how far a stroke may miss its target.
// The unit is the ring's radius: -1 is the ring's centre, 0 is on the ring, and positive numbers are outside.
struct Landings {
    std::vector<float> beyond;
};

class LandingWatcher final : public Platform::Behaviour {
public:
    LandingWatcher(MatchPresentation& match, Landings& landings)
        : player(match.local.entity),
          ball(match.ball),
          rings(match.contexts.game().GetGroup(GameMatcher::ECSLocalPlayerErrorVisual)),
          landings(landings) {}

    void OnFrame() override {
        const bool isReturn = player.isECSStroker() && !player.hasECSServer() && ball.isECSInGame() &&
                              ball.eCSOwner().Id == player.eCSPlayer().Id;
        if (!std::exchange(wasReturn, isReturn) && isReturn) Measure();
    }

private:
    void Measure() {
        const NewTennisBallTrajectory& flight = ball.eCSFlightState().Trajectory();
        if (!flight.ClearsNet()) return;
        const RandomPolarNetVisualController& ring = *rings.SingleEntity()->eCSLocalPlayerErrorVisual().Visual;
        const Platform::Vector3 way = flight.BouncePosition(1) - ring.Object().transform.Position();
        const float radius = 0.5f * ring.Scale();
        landings.beyond.push_back(std::hypot(way.x, way.z) / radius - 1.0f);
    }

    const GameEntity &player, &ball;
    const Ecs::Group<GameEntity>& rings;
    Landings& landings;
    bool wasReturn = false;
};

TEST_F(LocalMatchTest, BallsLandInsideTheVisibleErrorRing) {
    Landings landings;
    for (int match = 0; match < 3; ++match) {
        const auto lesson = manager.CreateOnboardShortLocalMatch(LocalMatchManager::GetShortMatchConfig());
        bool ended = false;
        lesson->Client().OnMatchEnded([&ended](const Server::MatchEndedMessage&) { ended = true; });
        const auto watch = [&landings](MatchPresentation& presentation) {
            presentation.belongings.CreateObject("Watcher").Add<LandingWatcher>(presentation, landings);
        };
        const auto finger = [match](MatchPresentation& presentation) { AddScriptedFinger(presentation, match); };
        lesson->Play({AddCameras, AddBall, AddAimVisuals, AddSwipeVisuals, watch, finger}, {});
        for (int frame = 0; frame < 60 * 600 && !ended; ++frame) Pass(1.0 / 60.0);
    }
    EXPECT_GT(landings.beyond.size(), 10u);
    for (const float beyond : landings.beyond) EXPECT_LE(beyond, 0.01f);
}

}  // namespace
}  // namespace Gameplay
