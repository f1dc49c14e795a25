#pragma once

#include "platform/stage/rendering/Camera.h"
#include "ui/framework/views/View.h"

namespace Marrowvale::UI {

// A view with a canvas and a camera of its own.
class CanvasView : public View {
public:
    Platform::Camera& Camera() const;

    void AddAsSubview(View* newParent) override;
    float GetDepth() const override { return Camera().depth; }

private:
    mutable Platform::Ref<Platform::Camera> camera;
};

}  // namespace Marrowvale::UI
