#pragma once

#include <vector>

#include "platform/loop/Event.h"
#include "platform/scene/Behaviour.h"
#include "stage/ui/templates/ViewFile.h"

namespace Platform {

// Applies other attributes to an element while the window is wider than high.
class WideForm final : public Behaviour {
public:
    // The element must already have the attributes that match the current shape of the window.
    WideForm(std::vector<ViewAttribute> always, std::vector<ViewAttribute> whenWide)
        : always(std::move(always)), whenWide(std::move(whenWide)) {}

    // Subscribes here instead of in OnEnabled, because the element may be hidden only in windows of the current shape.
    void OnPlaced() override;

private:
    void Arrange(bool isWide);

    std::vector<ViewAttribute> always, whenWide;
    Subscription turning;
};

}  // namespace Platform
