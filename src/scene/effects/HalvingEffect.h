#pragma once

#include "platform/data/Fields.h"
#include "scene/effects/CameraEffect.h"

// Blurs a picture widely at low cost: halves its size several times, and then enlarges it again step by step.
class HalvingEffect : public CameraEffect {
public:
    FIELDS_AFTER(CameraEffect, blurLevels, skipHalfResolution)

protected:
    HalvingEffect(std::string shader, int blurLevels) : CameraEffect(std::move(shader)), blurLevels(blurLevels) {}

    struct Passes {
        int first, down, up;
    };
    Picture Blur(const Picture& source, const Passes& passes);

private:
    int blurLevels;
    bool skipHalfResolution = true;
};
