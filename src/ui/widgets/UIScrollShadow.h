#pragma once

#include <algorithm>

#include "platform/data/Fields.h"
#include "stage/ui/drawing/Graphic.h"
#include "stage/ui/widgets/ScrollArea.h"

// A shadow at the edge of a list, where the content scrolls out of view. The farther the list is scrolled down, the
// darker the shadow gets.
class UIScrollShadow final : public Platform::UiBehaviour {
public:
    Platform::Ref<Platform::ScrollArea> scroll;
    float maxOpacity = 1.0f;

    void SetScrollShadowAlpha(float alpha) { Object().Get<Platform::Graphic>()->SetAlpha(alpha); }

    void OnCreated() override {
        SetScrollShadowAlpha(0.0f);
        scrolled = scroll->onScrolled.Add([this] {
            const bool isLonger = scroll->Range().y > 0.0f;
            SetScrollShadowAlpha(isLonger ? std::clamp(1.0f - scroll->NormalizedPosition().y, 0.0f, 1.0f) * maxOpacity
                                          : 0.0f);
        });
    }

    FIELDS(scroll, maxOpacity)

private:
    Platform::Subscription scrolled;
};
