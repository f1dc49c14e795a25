/*
 * Marks the layout as outdated when a size request changes or the ignore setting is set.
 */
#include "stage/ui/layout/LayoutElement.h"

namespace Platform {

void LayoutElement::Set(Vector2& field, Vector2 value) {
    if (field == value) return;
    field = value;
    GetRect().MarkLayout();
}

void LayoutElement::SetFixed(Vector2 size) {
    SetMin(size);
    SetPreferred(size);
    // A share of 0 counts as specified, so a stretched LinearLayout doesn't make the object fill
    // its width or height.
    SetFlexible({size.x < 0.0f ? -1.0f : 0.0f, size.y < 0.0f ? -1.0f : 0.0f});
}

void LayoutElement::SetIgnoresLayout(bool value) {
    ignored = value;
    GetRect().MarkLayout();
}

}  // namespace Platform
