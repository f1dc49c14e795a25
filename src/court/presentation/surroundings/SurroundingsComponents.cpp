#include "court/presentation/surroundings/BallMachineController.h"
#include "court/presentation/surroundings/ICountdownTimer.h"
#include "ecs/generated/components/court_view.h"
#include "ecs/generated/components/hud.h"
#include "ecs/generated/components/practice.h"

namespace Gameplay {

int32_t ECSCountdownTimerComponent::Countdown() const { return Visual->Countdown(); }
void ECSCountdownTimerComponent::SetCountdown(int32_t value) { Visual->SetCountdown(value); }
bool ECSCountdownTimerComponent::Visible() const { return Visual->Visible(); }
void ECSCountdownTimerComponent::SetVisible(bool value) { Visual->SetVisible(value); }

Platform::SceneObject& ECSBallMachineVisualComponent::HeadTransform() const { return *Visual->HeadTransform(); }
Platform::SceneObject& ECSBallMachineVisualComponent::TopTransform() const { return *Visual->TopTransform(); }

bool ECSVisibilityComponent::Visible() const { return SceneObject->IsActive(); }
void ECSVisibilityComponent::SetVisible(bool value) { SceneObject->SetActive(value); }

}  // namespace Gameplay
