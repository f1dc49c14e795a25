#pragma once

#include "core/config/Defines.h"
#include "stage/ui/text/Text.h"

// Debug text over a match. Visible only if Defines::ShowDebugInfo is set.
class UIDebugHUDView final : public Platform::Behaviour {
public:
    Platform::Ref<Platform::Text> textDebug;

    void Show(const std::string& text) {
        textDebug->SetText(text);
        Object().SetActive(true);
    }

    void OnFrame() override { textDebug->Object().SetActive(Marrowvale::Defines::ShowDebugInfo); }

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("text", self.textDebug);
    }
};
