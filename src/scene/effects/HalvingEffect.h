#pragma once

#include "platform/data/Fields.h"
#include "scene/effects/CameraEffect.h"

// Blurs a picture widely for little: it is halved again and again, and then grows back the same way.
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
