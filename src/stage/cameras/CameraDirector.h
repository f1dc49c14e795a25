#pragma once

#include "platform/loop/Engine.h"
#include "stage/cameras/CameraShot.h"

namespace Platform {

// Shows the CameraShot with the highest priority through the camera on the same object. When another shot takes over,
// the view changes smoothly.
class CameraDirector final : public Behaviour {
public:
    float blendSeconds = 0.8f;

    CameraShot* Live() const { return live.Get(); }
    bool IsBlending() const { return blended < blendSeconds; }
    // Completes a smooth change to another camera shot immediately.
    void Cut() { blended = blendSeconds; }

    // Updates the camera shots, and then the camera.
    void Update(float delta);

    void OnLateFrame() override { Update(GetEngine().time.deltaTime); }
    int Order() const override { return 950; }

private:
    Ref<CameraShot> live, previous;
    CameraState shown;
    float blended = 0.0f;
    size_t turn = 0;  // counts the frames; decides which RoundRobin shot is updated
    bool hasShown = false;
};

}  // namespace Platform
