#pragma once

namespace Platform {
class RectTransform;
class ScrollArea;
}  // namespace Platform

// Scrolls a list smoothly from its top until the whole part is visible. If the part is visible at the top, the list
// stays there.
void SlideTo(Platform::ScrollArea& area, const Platform::RectTransform& part);
