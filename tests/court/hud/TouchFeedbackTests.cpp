#include <gtest/gtest.h>

#include "court/hud/touch/TouchFeedbackSystems.h"
#include "ecs/generated/components/core.h"
#include "ecs/generated/components/court_view.h"
#include "ecs/generated/components/input.h"
#include "flight/FixedStep.h"
#include "gameplay/rules/timers/FixedTimerSystems.h"

using namespace Gameplay;

namespace {

class TouchFeedbackTest : public testing::Test {
protected:
    TouchFeedbackTest() {
        feedback.setECSTouchFeedback(true);
        feedback.AddECSOwner(1);
    }
    ~TouchFeedbackTest() override { FixedStep::Set(0.05f); }

    // Runs a step. `began` and `ended` say whether a finger touches or leaves the screen in this step.
    void Step(bool began = false, bool ended = false) {
        timers.Execute();
        InputEntity& touch = *contexts.input().CreateEntity();
        if (began) touch.AddECSTouchBegan({});
        if (ended) touch.AddECSTouchEnded({});
        enable.Execute();
        visibility.Execute();
        touch.Destroy();
    }
    int StepsUntilHidden() {
        int steps = 0;
        for (; feedback.isECSVisible() && steps < 100; ++steps) Step();
        return steps;
    }

    Contexts contexts;
    GameEntity& feedback = *contexts.game().CreateEntity();
    ECSFixedTimerSystems timers{contexts};
    ECSSwipeEnableVisualSystem enable{contexts.game()};
    ECSTouchFeedbackVisibilitySystem visibility{contexts.game(), contexts.input()};
};

TEST_F(TouchFeedbackTest, FeedbackStaysForAWhileAfterTheTouch) {
    const struct {
        float step;
        int usually, whileStrokeWaits;
    } cases[] = {{0.05f, 4, 30}, {0.04f, 5, 38}, {1.0f / 30.0f, 6, 44}};
    for (const auto& [step, usually, whileStrokeWaits] : cases) {
        FixedStep::Set(step);
        Step(true);
        EXPECT_TRUE(feedback.isECSVisible());
        Step(false, true);
        EXPECT_EQ(StepsUntilHidden(), usually) << step;

        GameEntity& stroke = *contexts.game().CreateEntity();
        stroke.AddECSSavedStrokeInput({.PlayerId = 1});
        Step(true);
        Step(false, true);
        EXPECT_EQ(StepsUntilHidden(), whileStrokeWaits) << step;
        stroke.Destroy();
    }
}

TEST_F(TouchFeedbackTest, FeedbackStaysForANewTouch) {
    Step(true);
    Step(false, true);
    Step(true);
    for (int i = 0; i < 50; ++i) Step();
    EXPECT_TRUE(feedback.isECSVisible());
    Step(false, true);
    EXPECT_EQ(StepsUntilHidden(), 4);
}

}  // namespace
