#pragma once

#include <memory>

#include "stage/Stage.h"

// Blurs pictures. The result has a lower resolution than the original.
class Blur {
public:
    using Picture = std::shared_ptr<Platform::RenderTexture>;
    enum class Passes { None, Single, Double };

    float renderTargetSize = 0.25f;  // size of the result, as a fraction of the original's
    Passes passes = Passes::Double;
    float range = 1.0f;  // radius in pixels of the result

    Picture Apply(Platform::Stage& stage, Picture picture);

private:
    std::shared_ptr<Platform::Material> material;
};
