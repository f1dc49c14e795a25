#include "court/presentation/ball/BallVisualController.h"
#include "ecs/generated/components/court_view.h"

namespace Gameplay {

Platform::Vector3 ECSBallVisualComponent::Position() const { return Visual->Object().transform.Position(); }
void ECSBallVisualComponent::SetPosition(Platform::Vector3 value) { Visual->Object().transform.SetPosition(value); }
void ECSBallVisualComponent::SetTrailForce(BallTrailForce force) const { Visual->SetTrailForce(force); }

}  // namespace Gameplay
