#pragma once

#include "platform/loop/Event.h"
#include "platform/scene/SceneObject.h"
#include "stage/physics/Collider.h"

namespace Gameplay {

// Hides this object's children while something is inside its trigger. If several colliders are inside, the children
// reappear as soon as the first one leaves.
class ManualOcclusionController final : public Platform::Behaviour {
public:
    void OnCreated() override {
        auto& trigger = *Object().Get<Platform::Collider>();
        entered = trigger.onTriggerEnter.Add([this](Platform::Collider&) { ShowChildren(false); });
        left = trigger.onTriggerExit.Add([this](Platform::Collider&) { ShowChildren(true); });
    }

private:
    void ShowChildren(bool shown) {
        for (const auto& child : Object().Children()) child->SetActive(shown);
    }

    Platform::Subscription entered, left;
};

}  // namespace Gameplay
