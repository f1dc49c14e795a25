#pragma once

#include "platform/data/JsonRecord.h"
#include "platform/loop/Event.h"
#include "stage/ui/widgets/Selectable.h"

template <>
struct Platform::Json::EnumNames<Platform::Clicks> {
    using Type = Platform::Clicks;
    static constexpr std::pair<const char*, Type> Names[] = {
        {"Single", Type::Single}, {"Closing", Type::Closing}, {"Quick", Type::Quick}};
};

namespace Platform {

class Button : public Selectable {
public:
    Event<> onClick;

    // Does the same as a tap on the button. Has no effect if the button isn't interactable.
    void Click() {
        if (IsInteractable()) onClick();
    }
    void OnPointerClick(PointerEvent&) override { Click(); }

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("clicks", self.clicks);
    }
};

}  // namespace Platform
