#pragma once

#include <vector>

#include "platform/loop/Event.h"
#include "platform/scene/Behaviour.h"
#include "stage/ui/templates/ViewFile.h"

namespace Platform {

class Screen;

// Arranges an element in another way while the window is wider than high.
class WideForm final : public Behaviour {
public:
    static bool IsWide(const Screen& screen);

    // Starts from how the element was made: with the attributes for a wide window if it was one.
    WideForm(std::vector<ViewAttribute> always, std::vector<ViewAttribute> whenWide)
        : always(std::move(always)), whenWide(std::move(whenWide)) {}

    void OnCreated() override;

private:
    void Follow(const Screen& screen);

    std::vector<ViewAttribute> always, whenWide;
    bool wide = false;
    Subscription resizing;
};

}  // namespace Platform
