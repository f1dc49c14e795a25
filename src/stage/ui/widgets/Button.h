#pragma once

#include "platform/loop/Event.h"
#include "stage/ui/widgets/Selectable.h"

namespace Platform {

class Button : public Selectable {
public:
    Event<> onClick;

    void OnPointerClick(PointerEvent&) override {
        if (IsInteractable()) onClick();
    }
};

}  // namespace Platform
