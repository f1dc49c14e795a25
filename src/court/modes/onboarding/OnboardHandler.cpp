/*
 * Chains tutorial steps by index: the first gets index 0 and next 1.
 */
#include "court/modes/onboarding/OnboardHandler.h"

#include "ecs/generated/components/practice.h"

namespace Gameplay {

void OnboardHandler::AddStep(GameStateEntity& step) {
    step.AddECSStepIndex(index++);
    step.AddECSNext(index);
}

}  // namespace Gameplay
