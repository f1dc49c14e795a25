#pragma once

#include <vector>

#include "platform/loop/Event.h"
#include "platform/scene/Behaviour.h"
#include "stage/ui/templates/ViewFile.h"

namespace Platform {

// Arranges an element in another way while the window is wider than high.
class WideForm final : public Behaviour {
public:
    // Starts from how the element was made: with the attributes for a wide window if it was one.
    WideForm(std::vector<ViewAttribute> always, std::vector<ViewAttribute> whenWide)
        : always(std::move(always)), whenWide(std::move(whenWide)) {}

    // Also while the element is hidden, which may be for the window's shape.
    void OnPlaced() override;

private:
    void Arrange(bool isWide);

    std::vector<ViewAttribute> always, whenWide;
    Subscription turning;
};

}  // namespace Platform
