#pragma once

#include "stage/Stage.h"

namespace Marrowvale {

// Sets the frame rate that a developer has chosen. Sets it again in every frame, because other code might change it.
class FPSEnforcer final : public Platform::Behaviour {
public:
    bool enableVsync = false;

    void SetFrameRate(float value) { framerate = Platform::Mathf::TruncateToInt(value); }

    void OnFrame() override {
        GetEngine().frameRate = framerate;
        if (auto* stage = Platform::Stage::Of(GetEngine())) stage->SetVerticalSync(enableVsync);
    }

private:
    int framerate = 60;
};

}  // namespace Marrowvale
