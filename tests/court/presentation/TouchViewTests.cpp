#include "CourtFixture.h"
#include "court/presentation/touch/InputSpeedMeterController.h"
#include "court/presentation/touch/MovementInputVisualSequenceController.h"

using namespace Gameplay;
using Platform::Vector3;
using testing::FloatEq;
using testing::FloatNear;
using testing::Pair;

namespace {

class SpeedMeterTest : public CourtFixture {
protected:
    static constexpr int32_t Player = 1;

    // Returns where an arc of the speed meter starts and ends, as fractions of a full circle.
    std::pair<float, float> Arc(const char* name) const {
        const auto& values = meter.Object().Find(name)->Get<Platform::Renderer>()->values;
        return {values.Get<float>("_vMinFill"), values.Get<float>("_vMaxFill")};
    }
    static constexpr float End(float speed) { return 0.035f + 0.93f * speed; }
    void Wait(float seconds) {
        for (; seconds > 0.001f; seconds -= 0.02f) Frame(0.02f);
    }

    InputSpeedMeterController& meter = Create<InputSpeedMeterController>("InputSpeedMeter");
};

TEST_F(SpeedMeterTest, SpeedIsShownAsAnOpenArc) {
    for (const auto& [speed, end] : {std::pair(0.0f, End(0)), {0.5f, End(0.5f)}, {1.0f, 0.965f}, {3.0f, 0.965f}}) {
        meter.ShowWhenAiming(Player, speed);
        EXPECT_THAT(Arc("inputFill"), Pair(FloatEq(0), FloatNear(end, 1e-5f))) << speed;
    }
}

TEST_F(SpeedMeterTest, MeterReturnsToTheBallsActualSpeed) {
    meter.ShowFromSavedInput(Player, 0.9f, 0.6f, 0.5f);
    EXPECT_THAT(Arc("inputFill"), Pair(0, FloatEq(End(0.9f))));
    EXPECT_THAT(Arc("dumpFill"), Pair(FloatEq(0.6f * 0.965f), FloatEq(End(0.9f))));
    Wait(0.5f);
    EXPECT_THAT(Arc("inputFill"), Pair(0, FloatEq(End(0.6f))));
    EXPECT_THAT(Arc("dumpFill"), Pair(FloatEq(0.6f * 0.965f), FloatEq(End(0.6f))));
    EXPECT_TRUE(meter.Object().IsActive());
    Wait(0.6f);
    EXPECT_FALSE(meter.Object().IsActive());

    meter.ShowFromStroking(Player, 0.9f, 0.6f, 0.5f);
    EXPECT_THAT(Arc("inputFill"), Pair(0, FloatEq(End(0.6f))));
    Wait(0.2f);
    meter.ShowWhenAiming(Player, 0.3f);
    Wait(2.0f);
    EXPECT_TRUE(meter.Object().IsActive()) << "a new swipe keeps the meter visible";
}

class MoveFeedbackTest : public CourtFixture {
protected:
    MoveFeedbackTest() {
        for (auto* line : lines) sequence.AddLineVisual(*line);
        sequence.AddMoveInputFeedback(Create<MovementInputFeedbackVisualController>("MoveInputFeedback"));
    }
    bool Shows(int line) const { return lines[line]->Object().IsActive(); }
    // Returns how many marks are visible at places where the player has tapped.
    long Marks() const {
        return std::ranges::count_if(sequence.Object().Children(), [](const auto& feedback) {
            return feedback->IsActive() && feedback->Find("tapFeedback")->IsActive();
        });
    }

    MovementInputVisualSequenceController& sequence =
        engine.scenes.Create("Sequence").Add<MovementInputVisualSequenceController>();
    MovementLineVisualController* lines[2] = {&Create<MovementLineVisualController>("MovementLineVisual"),
                                              &Create<MovementLineVisualController>("MovementLineVisual")};
};

TEST_F(MoveFeedbackTest, NextMovementBecomesTheCurrentOne) {
    const Vector3 me, a{2, 0, 0}, b{2, 0, 5};
    sequence.SetCurrentMovement(me, a);
    sequence.SetNextMovement(a, b);
    EXPECT_TRUE(Shows(0) && Shows(1));
    EXPECT_TRUE(sequence.IsPositionAnyOfActiveSequenceTarget(b + Vector3{0.05f, 3, 0}));

    sequence.HideCurrentMovement();
    EXPECT_TRUE(!Shows(0) && Shows(1));
    sequence.SetCurrentMovement(a, b);
    EXPECT_EQ(lines[1]->Source(), a);
    sequence.HideEveryNotCurrentMovement();
    EXPECT_TRUE(!Shows(0) && Shows(1));
}

TEST_F(MoveFeedbackTest, EachTapIsMarkedForAMoment) {
    for (float x : {0.0f, 1.0f, 2.0f}) sequence.ShowTapFeedbackVisual({x, 0, 0});
    Frame();
    EXPECT_EQ(Marks(), 3);
    const size_t made = sequence.Object().Children().size();
    for (int i = 0; i < 60; ++i) Frame();
    EXPECT_EQ(Marks(), 0);
    for (float x : {0.0f, 1.0f, 2.0f}) sequence.ShowTapFeedbackVisual({x, 0, 0});
    EXPECT_EQ(sequence.Object().Children().size(), made) << "the marks are reused";
}

}  // namespace
