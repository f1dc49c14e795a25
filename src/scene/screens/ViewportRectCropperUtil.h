#pragma once

#include "stage/rendering/Camera.h"
#include "stage/ui/layout/UiBehaviour.h"

namespace Utils {

// If this rectangle is wider than its container, crops a camera's picture on the left and right, so that only the part
// inside the container is drawn.
class ViewportRectCropperUtil final : public Platform::UiBehaviour {
public:
    Platform::Ref<Platform::Camera> targetCamera;
    Platform::Ref<Platform::RectTransform> containerRect;

    void UpdateViewportRect() {
        const float own = GetRect().Size().x;
        if (!targetCamera || !containerRect || own <= 0.0f) return;
        const float side = Platform::Mathf::Clamp01((own - containerRect->Size().x) / own) / 2.0f;
        targetCamera->viewport = {side, 0.0f, 1.0f - 2.0f * side, 1.0f};
    }

    void OnEnabled() override {
        UiBehaviour::OnEnabled();
        UpdateViewportRect();
    }
    void OnResized() override { UpdateViewportRect(); }
};

}  // namespace Utils
