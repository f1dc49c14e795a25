#pragma once

namespace Platform {
class RectTransform;
class ScrollArea;
}  // namespace Platform

// Lets a list glide until the whole of something in it is seen. What is seen already stays where it is.
void SlideTo(Platform::ScrollArea& area, const Platform::RectTransform& part);
