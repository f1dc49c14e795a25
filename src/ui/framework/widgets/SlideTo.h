#pragma once

namespace Platform {
class RectTransform;
class ScrollArea;
}  // namespace Platform

// Lets a list glide until something in it is at the top, or as far as it goes.
void SlideTo(Platform::ScrollArea& area, const Platform::RectTransform& part);
