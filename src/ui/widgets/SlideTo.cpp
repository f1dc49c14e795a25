#include "ui/widgets/SlideTo.h"

#include <algorithm>

#include "platform/loop/Engine.h"
#include "stage/ui/widgets/ScrollArea.h"

using namespace Platform;

void SlideTo(ScrollArea& area, const RectTransform& part) {
    constexpr float Delay = 0.2f, Seconds = 0.75f;
    // Calculate the target position again in each frame, because it's unknown until the list's layout is complete.
    const auto offset = [&area, &part] {
        const RectTransform& content = *area.content;
        const auto corners = part.WorldCorners();
        const float top = content.LocalRect().YMax() - content.Object().transform.ToLocal(corners[1]).y;
        const float foot = content.LocalRect().YMax() - content.Object().transform.ToLocal(corners[0]).y;
        return std::clamp(std::min(foot - area.GetRect().Size().y, top), 0.0f, area.Range().y);
    };
    area.GetEngine()
        .tweens.FromTo(0.0f, 1.0f, Seconds, [&area, offset](float share) { area.SetOffset({0.0f, share * offset()}); })
        .SetDelay(Delay)
        .SetEase(Ease::OutQuart)
        .SetObject(part);
}
