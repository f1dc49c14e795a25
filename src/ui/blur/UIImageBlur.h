#pragma once

#include "stage/ui/drawing/Graphic.h"
#include "stage/ui/templates/FieldReader.h"
#include "ui/views/Framework.h"

// Add this to an object whose graphic shows a blurred picture. If the graphics quality is too low for blur, hides the
// graphic and shows a plain fallback image instead.
class UIImageBlur final : public Platform::UiBehaviour {
public:
    Platform::Ref<Platform::Graphic> fallbackImage;

    void OnCreated() override {
        qualityChanged =
            Marrowvale::UI::Framework::Of(GetEngine()).onQualityChanged.Add([this] { UpdateImageState(); });
        UpdateImageState();
    }

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("fallback", self.fallbackImage, Platform::MayBeMissing);
    }

private:
    void UpdateImageState() {
        const bool blurred = Marrowvale::UI::Framework::Of(GetEngine()).MayBlur();
        if (auto* image = Object().Get<Platform::Graphic>()) image->SetEnabled(blurred);
        if (fallbackImage) fallbackImage->SetEnabled(!blurred);
    }

    Platform::Subscription qualityChanged;
};
