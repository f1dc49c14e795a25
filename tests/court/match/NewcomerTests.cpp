#include "analytics/IAppAnalytics.h"
#include "court/match/practice/Onboarding.h"
#include "court/match/practice/PracticeParts.h"
#include "court/presentation/touch/SwipeController.h"
#include "ecs/generated/components/core.h"
#include "ecs/generated/components/flight.h"
#include "ecs/generated/components/hud.h"
#include "ecs/generated/components/practice.h"
#include "gameplay/flight/FixedStep.h"
#include "metagame/caches/account/PlayerMatchProfile.h"
#include "stage/Stage.h"
#include "tests/court/match/HastyReader.h"
#include "tests/court/match/LocalMatchTest.h"

namespace Gameplay {
namespace {

using Platform::InputEvent;
using Platform::Vector2;
using Platform::Vector3;

// Has never played. He watches the coach's hand, and then does with each ball what the hand did last.
class Newcomer final : public Platform::Behaviour {
public:
    Newcomer(MatchPresentation& match, int& strokes, int& landed)
        : player(match.local.entity),
          ball(match.ball),
          view(*match.belongings.services.view),
          hands(match.contexts.game().GetGroup(GameMatcher::ECSSwipeToServeVisual)),
          strokes(strokes),
          landed(landed) {}

    void OnFrame() override {
        Watch();
        Swipe();
        Count();
    }

private:
    struct Flick {
        Vector2 from, to;
    };

    void Watch() {
        for (const GameEntity* entity : hands) {
            const Platform::SceneObject& hand = entity->eCSSwipeToServeVisual().Visual->Object();
            if (!hand.IsActive()) {
                if (isShown) learned = seen;
                isShown = false;
                continue;
            }
            const Platform::SceneObject& finger = *hand.Find("swipe/hand/tip");
            const Vector2 tip = view.WorldToScreenPoint(finger.transform.Position());
            if (!std::exchange(isShown, true)) seen = {tip, tip};
            if (tip.y < seen.from.y) seen.from = tip;
            if (tip.y > seen.to.y) seen.to = tip;
        }
    }

    void Swipe() {
        auto& input = Platform::Stage::Of(GetEngine())->input;
        const auto point = [&](InputEvent::Kind kind, Vector2 position) {
            input.Push({.kind = kind, .pointer = 0, .position = position});
        };
        if (progress >= 0.0f) {
            progress = std::min(progress + GetEngine().time.deltaTime / seconds, 1.0f);
            point(InputEvent::Kind::PointerMove, LerpUnclamped(flick.from, flick.to, progress));
            if (progress < 1.0f) return;
            point(InputEvent::Kind::PointerUp, flick.to);
            progress = -1.0f;
        }
        if (!player.hasECSReceiver() || !player.hasECSStrokeContact()) {
            hasSwiped = false;
            return;
        }
        const int32_t ticksLeft = player.eCSStrokeContact().StrokeTick - player.eCSClock().Tick;
        if (hasSwiped || !learned || static_cast<float>(ticksLeft) * FixedStep::Seconds() > seconds + 0.1f) return;
        hasSwiped = true;
        seconds = seconds > 0.3f ? 0.12f : seconds + 0.06f;  // some are quick, some slow
        progress = 0.0f;
        flick = FromHere(*learned);
        point(InputEvent::Kind::PointerDown, flick.from);
    }

    // Elsewhere than the hand showed it he flicks as far, and also towards the middle of the other half.
    Flick FromHere(const Flick& shown) const {
        const Vector2 from{view.WorldToScreenPoint(player.eCSPosition().Position).x, shown.from.y};
        if (std::abs(from.x - shown.from.x) < 50.0f) return shown;
        const Vector2 way = view.WorldToScreenPoint({0, 0, 8}) - from;
        return {from, from + way.Normalized() * (shown.to - shown.from).Magnitude()};
    }

    void Count() {
        const bool isReturn = ball.isECSInGame() && ball.hasECSFlightState() && ball.hasECSOwner() &&
                              ball.eCSOwner().Id == player.eCSPlayer().Id;
        if (std::exchange(wasReturn, isReturn) || !isReturn) return;
        const NewTennisBallTrajectory& flight = ball.eCSFlightState().Trajectory();
        const Vector3 bounce = flight.BouncePosition(1);
        ++strokes;
        if (flight.ClearsNet() && std::abs(bounce.x) < 4.115f && bounce.z > 0.0f && bounce.z < 11.885f) ++landed;
    }

    const GameEntity &player, &ball;
    const IScreenProjection& view;
    const Ecs::Group<GameEntity>& hands;
    int &strokes, &landed;
    Flick seen, flick;
    std::optional<Flick> learned;
    bool isShown = false, hasSwiped = false, wasReturn = false;
    float seconds = 0.12f, progress = -1.0f;
};

class NewcomerTest : public LocalMatchTest, public testing::WithParamInterface<Vector2> {
protected:
    NewcomerTest() : LocalMatchTest(GetParam()) {}
};

TEST_P(NewcomerTest, LandsNearlyAllBallsByDoingWhatTheHandDoes) {
    HastyReader screens;
    Analytics::NullAppAnalytics analytics;
    const PracticeServices services{analytics, texts, screens};
    const auto finishStep = [](const std::string&, int32_t, const auto&) {};
    int strokes = 0, landed = 0;
    for (int lesson = 0; lesson < 5 && strokes < 10; ++lesson) {
        bool hasEnded = false;
        const OnboardingMatch next{2, [&] { hasEnded = true; }};
        const auto join = [&](MatchPresentation& presentation) {
            presentation.belongings.CreateObject("Newcomer").Add<Newcomer>(presentation, strokes, landed);
        };
        const PresentationParts parts{AddPracticeCamera,
                                      Onboarding(services, OnboardingStart::Strokes, finishStep, next), join};
        Server::GameMatch world = MatchManager(match).CreatePracticeMatch(
            {}, Metagame::CreateProfile(caches->PlayerCache, caches->PlayerInventoryCache), parts);
        world.Start();
        for (int frame = 0; frame < 60 * 120 && !hasEnded && strokes < 10; ++frame) Pass(1.0 / 60.0);
    }
    EXPECT_EQ(strokes, 10);
    EXPECT_GE(landed, 8);
}

INSTANTIATE_TEST_SUITE_P(Screens, NewcomerTest,
                         testing::Values(Vector2{540, 1170}, Vector2{820, 1180}, Vector2{1280, 800}));

}  // namespace
}  // namespace Gameplay
