#pragma once

#include "platform/loop/Engine.h"
#include "stage/cameras/CameraShot.h"

namespace Platform {

// Moves the camera on the same object to the shot with the highest priority. Blends smoothly when another shot takes
// over.
class CameraDirector final : public Behaviour {
public:
    float blendSeconds = 0.8f;

    CameraShot* Live() const { return live.Get(); }
    bool IsBlending() const { return blended < blendSeconds; }
    // Ends a blend at once, so that only the new shot is shown.
    void Cut() { blended = blendSeconds; }

    // Updates the shots and then the camera.
    void Update(float delta);

    void OnLateFrame() override { Update(GetEngine().time.deltaTime); }
    int Order() const override { return 950; }

private:
    Ref<CameraShot> live, previous;
    CameraState shown;
    float blended = 0.0f;
    size_t turn = 0;  // counts frames, to update RoundRobin shots in turn
    bool hasShown = false;
};

}  // namespace Platform
