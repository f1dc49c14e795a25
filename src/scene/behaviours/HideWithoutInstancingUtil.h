#pragma once

#include "stage/Stage.h"

namespace Utils {

// Hides what is too much for devices that cannot draw many things at once: those without graphics, since everything
// else that this game runs on can.
class HideWithoutInstancingUtil final : public Platform::Behaviour {
public:
    void OnStart() override { Object().SetActive(Platform::Stage::Of(GetEngine()) != nullptr); }
};

}  // namespace Utils
