#pragma once

#include "platform/loop/Engine.h"
#include "stage/cameras/CameraShot.h"

namespace Platform {

// On the object of a Camera: shows the shot of the highest priority, and goes over to the next one smoothly.
class CameraDirector final : public Behaviour {
public:
    float blendSeconds = 0.8f;

    CameraShot* Live() const { return live.Get(); }
    bool IsBlending() const { return blended < blendSeconds; }
    // Without a way there.
    void Cut() { blended = blendSeconds; }

    // Brings the shots and the camera up to date.
    void Update(float delta);

    void OnLateFrame() override { Update(GetEngine().time.deltaTime); }
    int Order() const override { return 950; }

private:
    Ref<CameraShot> live, previous;
    CameraState shown;
    float blended = 0.0f;
    size_t turn = 0;  // of the shots that are updated one after the other
    bool hasShown = false;
};

}  // namespace Platform
