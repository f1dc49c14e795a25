#pragma once

#include <vector>

#include "platform/loop/Event.h"
#include "platform/scene/Behaviour.h"
#include "stage/ui/templates/ViewFile.h"

namespace Platform {

// Changes the attributes of an element when the window becomes wider than high, and changes them back afterwards.
class WideForm final : public Behaviour {
public:
    // The element must already have the right attributes for the window's current shape.
    WideForm(std::vector<ViewAttribute> always, std::vector<ViewAttribute> whenWide)
        : always(std::move(always)), whenWide(std::move(whenWide)) {}

    // Subscribes to changes of the window's shape. OnEnabled would be too late: it isn't called while the element is
    // hidden, but a change of the shape might have to show the element.
    void OnPlaced() override;

private:
    void Arrange(bool isWide);

    std::vector<ViewAttribute> always, whenWide;
    Subscription turning;
};

}  // namespace Platform
