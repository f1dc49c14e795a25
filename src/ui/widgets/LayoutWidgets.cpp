/*
 * Adapts elements, pictures and texts to the room they have, mostly when an element is enabled or
 * resized. Some behaviours change scales or sizes directly, while others change what the layout
 * reads, such as preferred sizes or the order of children. The text scaler does both jobs with one
 * factor, so the drawn mesh and the reported size agree. Missing texts, images or layout elements
 * are skipped.
 */
#include "ui/widgets/LayoutWidgets.h"

#include <algorithm>

#include "stage/rendering/Texture.h"
#include "ui/views/Framework.h"

using namespace Platform;

void UIContentSizeScaler::OnEnabled() {
    UiBehaviour::OnEnabled();
    OnResized();
}

void UIContentSizeScaler::OnResized() {
    const Vector2 own = GetRect().Size();
    for (const RectTransform* child : GetRect().Children()) {
        const Vector2 size = child->Size();
        // A child of 100 x 100 in an element of 200 x 100 gets the scale 2 x 1, or 1 x 1 if the
        // aspect ratio is kept. A side without length keeps the scale 1.
        Vector2 scale{size.x > 0.0f ? own.x / size.x : 1.0f, size.y > 0.0f ? own.y / size.y : 1.0f};
        if (preserveAspectRatio) scale.x = scale.y = std::min(scale.x, scale.y);
        child->Object().transform.localScale = {scale.x, scale.y, 1.0f};
    }
}

void UIFlexContentSizeFitter::SetLayout(Axis axis) {
    if (!(axis == Axis::Horizontal ? enableHorizontalFit : enableVerticalFit)) return;
    RectTransform& rect = GetRect();
    const float around = rect.Parent() ? Along(rect.Parent()->Size(), axis) : 0.0f;
    // Anchors at 0.25 and 0.75 in a parent 400 wide leave 200. Without a parent, or with both
    // anchors at one point, the room is 0 and the minimum size decides.
    const float room = Along(rect.AnchorMax() - rect.AnchorMin(), axis) * around;
    const float least = Layout::MinSize(rect, axis), wanted = Layout::PreferredSize(rect, axis);
    // The padding is taken off last, so it can push the result below the minimum size.
    rect.SetSize(axis, std::max(std::min(room, wanted), least) - 2.0f * Along(padding, axis));
}

void UILayoutElementDynamicConstrainer::OnCreated() {
    if (auto* element = Object().Get<LayoutElement>()) element->SetPreferred(GetRect().SizeDelta());
}

void UILayoutElementDynamicConstrainer::OnResized() {
    auto* element = Object().Get<LayoutElement>();
    if (!element) return;
    Vector2 preferred = element->Preferred();
    const Vector2 size = GetRect().SizeDelta();
    for (const Axis axis : {Axis::Horizontal, Axis::Vertical}) {
        const float allowed = Along(tolerance, axis);
        // With a tolerance of 5, a preferred size of 100 and an actual size of 120, the result is
        // 125. That is within the tolerance, so another call at the same size changes nothing.
        if (std::abs(Along(preferred, axis) - Along(size, axis)) > allowed)
            Along(preferred, axis) = Along(size, axis) + allowed;
    }
    element->SetPreferred(preferred);
}

void UIRawImagePreserveAspectRatio::OnEnabled() {
    UiBehaviour::OnEnabled();
    OnResized();
}

void UIRawImagePreserveAspectRatio::OnResized() {
    auto* image = Object().Get<RawPicture>();
    if (!image || !image->GetTexture()) return;
    const Vector2 size = GetRect().Size();
    const auto width = static_cast<float>(image->GetTexture()->Width()),
               height = static_cast<float>(image->GetTexture()->Height());
    Rect part = image->Part();
    switch (aspectMode) {
        case AspectMode::None: return;
        case AspectMode::FitInParent:
            // The part is in fractions of the texture. An element of 100 x 100 shows 0.5 x 1 of a
            // 200 x 100 texture, and a zoom of 2 halves both.
            part = {part.x, part.y, size.x / width / zoomFactor, size.y / height / zoomFactor};
            break;
        case AspectMode::HeightControlsWidth:
            // Keeps the part's height and adapts its width. An element of 50 x 50 shows half the
            // width of a 200 x 100 texture at zoom 1.
            if (size.y > 0.0f) part.width = size.x * (height / size.y) / width / zoomFactor;
            break;
        case AspectMode::WidthControlsHeight:
            if (size.x > 0.0f) part.height = size.y * (width / size.x) / height / zoomFactor;
            break;
    }
    image->SetPart(part);
}

void UIRectTransformCentralizer::OnFrame() {
    const auto inner = target->WorldCorners(), outer = bounds->WorldCorners();
    overflew = overflew || inner[0].x < outer[0].x || inner[3].x > outer[3].x;
    if (!overflew) return;
    Vector3 position = target->Object().transform.Position();
    position.x = bounds->Object().transform.Position().x;
    target->Object().transform.SetPosition(position);
}

void UIInverseGridLayoutGroup::CollectChildren(std::vector<RectTransform*>& found) const {
    GridLayout::CollectChildren(found);
    std::ranges::reverse(found);
}

float UITextMeshScaler::Scale() const {
    auto* text = Object().Get<Text>();
    if (!text) return 1.0f;
    const float wanted = Marrowvale::UI::Framework::Of(GetEngine()).fontScale * targetFontSize;
    const float used = text->UsedFontSize();
    const bool fitted = text->Settings().smallestSize > 0.0f;
    // A used size of 50 and a wanted size of 40 give 0.8. A text already fitted down to 30 stays
    // at 1, because enlarging it could make it overflow again.
    return used <= 0.0f || (fitted && wanted >= used) ? 1.0f : wanted / used;
}

void UITextMeshScaler::ModifyMesh(UiMesh& mesh) {
    const auto* text = Object().Get<Text>();
    if (!text) return;
    const Rect place = GetRect().LocalRect();
    const Vector2 alignment = text->Settings().alignment;
    // Scaling around the point that the text is aligned to keeps that point in place, so
    // left-aligned text stays at the left edge.
    const Vector3 anchor{place.x + alignment.x * place.width, place.y + (1.0f - alignment.y) * place.height, 0.0f};
    const float scale = Scale();
    for (Vertex& vertex : mesh.vertices) vertex.position = anchor + (vertex.position - anchor) * scale;
}

void UITextMeshScaler::CalculateLayoutInput(Axis axis) {
    auto* text = Object().Get<Text>();
    if (text)
        Along(preferred, axis) =
            (axis == Axis::Horizontal ? text->PreferredWidth() : text->PreferredHeight()) * Scale();
}

void UITextSizeConstrainer::OnResized() {
    auto* text = Object().Get<Text>();
    const Vector2 size = GetRect().Size();
    // Also ends any repeated call that SetSize() causes, since the size is within the limits by
    // then.
    if (!text || (size.x <= maxSize.x && size.y <= maxSize.y)) return;
    GetRect().SetSize({std::min(size.x, maxSize.x), std::min(size.y, maxSize.y)});
    TextSettings settings = text->Settings();
    settings.fontSize = maxFontSize;
    // A smallest size above zero lets the text shrink to fit, from maxFontSize down to this size.
    settings.smallestSize = minFontSize;
    text->SetSettings(settings);
}
