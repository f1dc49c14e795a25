#pragma once

#include "platform/scene/SceneObject.h"

namespace Utils {

// Moves the target object to the scene that contains the screens. The target is still shown, hidden and destroyed
// together with this behaviour's object, as if it were a child of that object.
class ChildDetachUpdaterUtil final : public Platform::Behaviour {
public:
    explicit ChildDetachUpdaterUtil(Platform::SceneObject& target) : targetObject(&target) {}

    void OnCreated() override;
    void OnEnabled() override {
        if (targetObject) targetObject->SetActive(true);
    }
    void OnDisabled() override {
        if (targetObject) targetObject->SetActive(false);
    }
    void OnDestroyed() override {
        if (targetObject) targetObject->Destroy();
    }

private:
    Platform::Ref<Platform::SceneObject> targetObject;
};

}  // namespace Utils
