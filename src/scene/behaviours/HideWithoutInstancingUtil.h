#pragma once

#include "stage/Stage.h"

namespace Utils {

// Hides its object if the graphics card doesn't support instancing, because drawing would take too long without it. The
// game requires such support, so the object is hidden only in programs without a stage.
class HideWithoutInstancingUtil final : public Platform::Behaviour {
public:
    void OnStart() override { Object().SetActive(Platform::Stage::Of(GetEngine()) != nullptr); }
};

}  // namespace Utils
