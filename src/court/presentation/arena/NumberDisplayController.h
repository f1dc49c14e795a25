#pragma once

#include <vector>

#include "platform/scene/SceneObject.h"
#include "stage/rendering/Renderer.h"

namespace Gameplay {

// A panel of an arena's scoreboard: one renderer for each digit, the units first. It begins dark.
class NumberDisplayController final : public Platform::Behaviour {
public:
    explicit NumberDisplayController(std::vector<Platform::Ref<Platform::Renderer>> numbers)
        : numbers(std::move(numbers)) {}

    // The units first. Where there are more renderers than digits, the others show zeros.
    void SetNumbers(const std::vector<int32_t>& digits);
    void ClearNumbers();

    void OnCreated() override { ClearNumbers(); }

private:
    const std::vector<Platform::Ref<Platform::Renderer>> numbers;
};

}  // namespace Gameplay
