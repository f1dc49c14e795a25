/*
 * Forwards the properties of the two camera components to the rig behind their Interface pointer,
 * so the components hold no second copy of these values.
 */
#include "court/presentation/cameras/ICamera.h"
#include "ecs/generated/components/court_view.h"

namespace Gameplay {

// Interface must point to a living rig before any of these methods is called.
Platform::Camera& ECSGameplayCameraComponent::Camera() const { return Interface->Camera(); }
Platform::Vector3 ECSGameplayCameraComponent::LookAt() const { return Interface->LookAt(); }
void ECSGameplayCameraComponent::SetLookAt(Platform::Vector3 value) { Interface->SetLookAt(value); }
Platform::Vector3 ECSGameplayCameraComponent::Follow() const { return Interface->Follow(); }
void ECSGameplayCameraComponent::SetFollow(Platform::Vector3 value) { Interface->SetFollow(value); }
CameraMode ECSGameplayCameraComponent::Mode() const { return Interface->Mode(); }
// The rig may store another mode than the one passed: a disabled CameraRig stores DisabledCamera,
// so Mode() need not return this value afterwards.
void ECSGameplayCameraComponent::SetMode(CameraMode value) { Interface->SetMode(value); }

// The alternate component has its own rig, so setting its points or mode leaves the usual rig's
// values alone.
Platform::Camera& ECSAlternateGameplayCameraComponent::Camera() const { return Interface->Camera(); }
Platform::Vector3 ECSAlternateGameplayCameraComponent::LookAt() const { return Interface->LookAt(); }
void ECSAlternateGameplayCameraComponent::SetLookAt(Platform::Vector3 value) { Interface->SetLookAt(value); }
Platform::Vector3 ECSAlternateGameplayCameraComponent::Follow() const { return Interface->Follow(); }
void ECSAlternateGameplayCameraComponent::SetFollow(Platform::Vector3 value) { Interface->SetFollow(value); }
CameraMode ECSAlternateGameplayCameraComponent::Mode() const { return Interface->Mode(); }
void ECSAlternateGameplayCameraComponent::SetMode(CameraMode value) { Interface->SetMode(value); }

}  // namespace Gameplay
