#include "tests/court/presentation/CourtFixture.h"

#include "court/hud/aim/ErrorSizeSystems.h"
#include "court/hud/aim/ExclamationMarkSystems.h"
#include "court/hud/touch/InputSpeedMeterSystems.h"
#include "court/hud/touch/UISwipeSpeedBar.h"
#include "court/presentation/surroundings/ExclamationMark.h"
#include "ecs/generated/components/core.h"
#include "ecs/generated/components/court_view.h"
#include "ecs/generated/components/flight.h"
#include "ecs/generated/components/hud.h"
#include "ecs/generated/components/movement.h"
#include "model/cards/attributes/GameplayAttributes.h"
#include "stage/ui/text/Text.h"

using namespace Gameplay;
using Platform::AnimationCurve;

namespace {

class AimTest : public CourtFixture {};

TEST_F(AimTest, FindsTheAccuracyScoreForAGivenError) {
    const AnimationCurve curve = AnimationCurve::Linear({{0, 3}, {50, 1}, {100, 1}});
    EXPECT_EQ(GetCurveTimeForValuePrecise(2.0f, curve, 0.005f), 25);
    EXPECT_EQ(GetCurveTimeForValuePrecise(1.0f, curve, 0.005f), 50) << "returns the first score with this error";
    EXPECT_EQ(GetCurveTimeForValuePrecise(9.0f, curve, 0.005f), 0) << "returns the score with the nearest error";
}

TEST_F(AimTest, WarnsOfHardBallsUnlessTheStringHelps) {
    auto& visual = Create<ExclamationMarkController>("ExclamationMark");
    GameEntity &player = *contexts.game().CreateEntity(), &ball = *contexts.game().CreateEntity(),
               &mark = *contexts.game().CreateEntity();
    Metagame::AttributesUtil attributes;
    Metagame::GameplayAttributes owned(attributes, {});
    player.AddECSPlayer({.Id = 1});
    player.AddECSGameplayAttributes(&owned);
    player.AddECSReceiver(0);
    mark.AddECSExclamationMark({.OwnerId = 1, .Visual = &visual});
    mark.AddECSVisibility(&visual.Object(), false);
    ball.AddECSBallScore({});

    ExclamationMarkVisibilitySystem system(contexts.game());
    const auto warns = [&](int32_t score) {
        ball.eCSBallScore().Score = score;
        system.Execute();
        return visual.Object().IsActive();
    };
    EXPECT_FALSE(warns(0)) << "no warning for a ball that is out of reach";
    player.AddECSStrokeContact({.StrokeType = StrokeType::None});
    EXPECT_TRUE(warns(visual.MinScoreToShow()));
    EXPECT_FALSE(warns(visual.MinScoreToShow() + 1));
    player.eCSStrokeContact().LongCatch = true;
    EXPECT_FALSE(warns(0));
}

TEST_F(AimTest, MeterStaysNextToThePlayerAndOnTheScreen) {
    auto& camera = *eye.Get<Platform::Camera>();
    eye.transform.localPosition = {0, 1, -20};
    const auto across = [&](float x) {
        const MeterPlace place = PlaceMeter(camera, {{x, 0, 0}, 1.8f, 1.5f});
        EXPECT_GT(place.scale, 0.0f);
        return place.position.x;
    };
    EXPECT_LT(across(0), -0.3f);
    const float edge = -20.0f * std::tan(0.5f * camera.fieldOfView * Platform::Mathf::Deg2Rad) * camera.Aspect();
    EXPECT_GT(across(edge), edge);
}

TEST_F(AimTest, SwipeSpeedIsDescribedInWords) {
    CourtTemplates(engine).types.Add<UISwipeSpeedBar>();
    auto& bar = Create<UISwipeSpeedBar>("SwipeSpeedBar");
    const auto& word = *bar.Object().Find("textFeedback")->Get<Platform::Text>();
    for (const auto& [power, name] :
         {std::pair(0.0f, "Lob!"), {0.6f, "Soft!"}, {0.8f, "Hard!"}, {0.95f, "Hard!"}, {1.0f, "Max!"}}) {
        bar.SetRatio(power, power);
        bar.TriggerFeedback();
        EXPECT_EQ(word.GetText(), name) << power;
    }
}

}  // namespace
