#pragma once

#include "stage/Stage.h"

namespace Utils {

// Hides objects that are too expensive to draw without instancing. The game's graphics always support instancing, so
// objects are hidden only in programs without a stage.
class HideWithoutInstancingUtil final : public Platform::Behaviour {
public:
    void OnStart() override { Object().SetActive(Platform::Stage::Of(GetEngine()) != nullptr); }
};

}  // namespace Utils
