#pragma once

#include <vector>

#include "platform/scene/SceneObject.h"
#include "stage/rendering/Renderer.h"

namespace Gameplay {

// A number on an arena's scoreboard. Each digit has its own renderer, and the first renderer shows the ones digit. The
// display is dark until SetNumbers is called.
class NumberDisplayController final : public Platform::Behaviour {
public:
    explicit NumberDisplayController(std::vector<Platform::Ref<Platform::Renderer>> numbers)
        : numbers(std::move(numbers)) {}

    // Shows a number. The first element of `digits` is the ones digit. If there are fewer digits than renderers, the
    // other renderers show 0.
    void SetNumbers(const std::vector<int32_t>& digits);
    void ClearNumbers();

    void OnCreated() override { ClearNumbers(); }

private:
    const std::vector<Platform::Ref<Platform::Renderer>> numbers;
};

}  // namespace Gameplay
