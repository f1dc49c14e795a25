#pragma once

#include "platform/data/Fields.h"
#include "scene/effects/CameraEffect.h"

// A base class for effects that blur a picture over large distances. To save time, it halves the picture's size several
// times, and then enlarges it again step by step.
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
