#include <gmock/gmock.h>

#include "court/modes/onboarding/ECSSequenceSystems.h"
#include "court/modes/onboarding/OnboardHandler.h"
#include "ecs/generated/components/practice.h"

using namespace Gameplay;

namespace {

class SequenceTest : public testing::Test {
protected:
    GameStateEntity& AddStep() {
        GameStateEntity& step = *contexts.gameState().CreateEntity();
        handler.AddStep(step);
        return step;
    }

    Contexts contexts;
    OnboardHandler handler{[](const std::string&, int32_t, const auto&) {}};
    ECSSequenceSystems sequence{contexts.gameState()};
};

}  // namespace

TEST_F(SequenceTest, FinishedStepStartsTheNextAndIsDestroyed) {
    GameStateEntity& intro = AddStep();
    intro.setECSFinished(true);
    intro.setECSCurrent(true);
    GameStateEntity& lesson = AddStep();

    sequence.Execute();
    EXPECT_FALSE(intro.IsAlive());
    EXPECT_TRUE(lesson.isECSStart());
    EXPECT_FALSE(lesson.isECSCurrent());
    sequence.Execute();
    EXPECT_FALSE(lesson.isECSStart());
    EXPECT_TRUE(lesson.isECSCurrent());

    // The last lesson has finished, and nothing follows it.
    lesson.setECSFinished(true);
    sequence.Execute();
    EXPECT_FALSE(lesson.IsAlive());
}

TEST_F(SequenceTest, LastStepStaysOneMoreTick) {
    GameStateEntity& step = AddStep();
    step.RemoveECSNext();
    step.setECSFinished(true);
    step.setECSCurrent(true);
    sequence.Execute();
    EXPECT_TRUE(step.isECSComplete());
    sequence.Execute();
    EXPECT_FALSE(step.IsAlive());
}
