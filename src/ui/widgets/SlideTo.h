#pragma once

namespace Platform {
class RectTransform;
class ScrollArea;
}  // namespace Platform

// Scrolls a list smoothly from its top until the given part of it is completely visible. If the part is visible without
// scrolling, the list stays at the top.
void SlideTo(Platform::ScrollArea& area, const Platform::RectTransform& part);
