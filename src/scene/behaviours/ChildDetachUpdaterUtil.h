#pragma once

#include "platform/scene/SceneObject.h"

namespace Utils {

// Lets another object live in the scene of the screens, where it is seen and ends as if it were still part of
// this one.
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
