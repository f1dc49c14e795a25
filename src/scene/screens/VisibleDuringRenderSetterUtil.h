#pragma once

#include <functional>

#include "platform/scene/SceneObject.h"
#include "stage/rendering/Camera.h"

namespace Utils {

// Makes something visible only to the camera on this behaviour's object.
class VisibleDuringRenderSetterUtil final : public Platform::Behaviour {
public:
    using SetVisible = std::function<void(bool)>;

    // Sets the function that shows or hides the target. Hides the target immediately.
    void SetTargetVisibleCallback(SetVisible callback) {
        setTargetVisible = std::move(callback);
        setTargetVisible(false);
    }

    void OnEnabled() override {
        auto& camera = *Object().Get<Platform::Camera>();
        before = camera.onPreCull.Add([this] { Set(true); });
        after = camera.onPostRender.Add([this] { Set(false); });
    }
    void OnDisabled() override {
        before.End();
        after.End();
    }

private:
    void Set(bool visible) {
        if (setTargetVisible) setTargetVisible(visible);
    }

    SetVisible setTargetVisible;
    Platform::Subscription before, after;
};

}  // namespace Utils
