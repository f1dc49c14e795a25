#include "court/presentation/aim/RandomPolarNetVisualController.h"
#include "ecs/generated/components/court_view.h"

namespace Gameplay {

using Platform::Vector3;

bool ECSLocalPlayerErrorVisualComponent::Visible() const { return Visual->Visible(); }
void ECSLocalPlayerErrorVisualComponent::SetVisible(bool value) { Visual->SetVisible(value); }
Vector3 ECSLocalPlayerErrorVisualComponent::TargetPosition() const { return Visual->TargetPosition(); }
void ECSLocalPlayerErrorVisualComponent::SetTargetPosition(Vector3 value) { Visual->SetTargetPosition(value); }
Vector3 ECSLocalPlayerErrorVisualComponent::TargetDirection() const { return Visual->TargetDirection(); }
void ECSLocalPlayerErrorVisualComponent::SetTargetDirection(Vector3 value) { Visual->SetTargetDirection(value); }
bool ECSLocalPlayerErrorVisualComponent::TargetPositionVisible() const { return Visual->TargetPositionVisible(); }
void ECSLocalPlayerErrorVisualComponent::SetTargetPositionVisible(bool value) {
    Visual->SetTargetPositionVisible(value);
}
bool ECSLocalPlayerErrorVisualComponent::NetVisible() const { return Visual->NetVisible(); }
void ECSLocalPlayerErrorVisualComponent::SetNetVisible(bool value) { Visual->SetNetVisible(value); }

// For the opponent, show and hide only the circle that marks how far the stroke can miss. Leave the rest of the visual
// as it is.
bool ECSRemotePlayerErrorVisualComponent::Visible() const { return Visual->ShowScoreCircle(); }
void ECSRemotePlayerErrorVisualComponent::SetVisible(bool value) { Visual->SetShowScoreCircle(value); }

}  // namespace Gameplay
