#pragma once

#include "stage/Stage.h"

namespace Utils {

// Hides objects that are too much for devices without instanced drawing. All graphics that the game supports have it,
// so the object is hidden only in programs without a stage.
class HideWithoutInstancingUtil final : public Platform::Behaviour {
public:
    void OnStart() override { Object().SetActive(Platform::Stage::Of(GetEngine()) != nullptr); }
};

}  // namespace Utils
