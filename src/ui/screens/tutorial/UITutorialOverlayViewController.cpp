/*
 * Points a hand at a target on screen and, for a picture, darkens the rest while a copy of the
 * picture stays bright. A Highlight call only stores the target; the work is done in Update, which
 * runs on each of the view's frames. It waits until the target has come to rest, then shows the
 * hand and follows the target from there on. Each Highlight call begins with Disable, which also
 * hides the label, so ChangeLabelText has to come after it.
 */
#include "ui/screens/tutorial/UITutorialOverlayViewController.h"

#include "ui/framework/views/Framework.h"

namespace Marrowvale {

using Platform::Vector2;
using Platform::Vector3;

namespace {

constexpr int FramesUntilStill = 3;
// At 60 frames a second the hand covers about a sixth of the remaining way in each frame.
constexpr float Speed = 10.0f;  // shares of what is left, a second

// Corners 0 and 2 lie opposite each other, so their mean is the middle wherever the pivot is.
Vector3 MiddleOf(const Platform::RectTransform& rect) {
    const auto corners = rect.WorldCorners();
    return (corners[0] + corners[2]) * 0.5f;
}

}  // namespace

UITutorialOverlayViewController::UITutorialOverlayViewController(UITutorialOverlayView& view)
    : ViewControllerImplementation(view) {
    Disable();
    Subscribe(view.Updated, [this] { Update(); });
}

// The hand keeps its position, so the next time it glides over from where it was last seen.
void UITutorialOverlayViewController::Disable() {
    target = nullptr;
    image = nullptr;
    stillFrames = 0;
    TView().highlightMask->SetActive(false);
    TView().targetMask->Object().SetActive(false);
    TView().hand->Object().SetActive(false);
    TView().label->Object().SetActive(false);
}

void UITutorialOverlayViewController::HighlightTransform(Platform::RectTransform& newTarget, Vector2 newOffset,
                                                         float newRotation) {
    Disable();
    target = &newTarget;
    offset = newOffset;
    rotation = newRotation;
}

void UITutorialOverlayViewController::HighlightImage(Platform::Picture& newImage, Vector2 newOffset,
                                                     float newRotation) {
    HighlightTransform(newImage.GetRect(), newOffset, newRotation);
    // Set last, since HighlightTransform clears it through Disable.
    image = &newImage;
}

void UITutorialOverlayViewController::ChangeLabelText(const std::string& key) {
    // An empty key hides the label.
    TView().label->Object().SetActive(!key.empty());
    TView().label->SetText(UI::Framework::Of(GetEngine()).localize(key));
}

// Has to be called once a frame, as it compares with the values of the call before. A target at a
// new place counts as moving at first, then needs three still frames in a row, so the hand appears
// on the fourth.
bool UITutorialOverlayViewController::HasStopped() {
    const Vector3 position = MiddleOf(*target);
    const Vector2 size = target->Size();
    constexpr float Still = 1e-4f;
    const bool isStill = (position - lastPosition).Magnitude() < Still && (size - lastSize).Magnitude() < Still;
    // A single frame of movement starts the count again.
    stillFrames = isStill ? stillFrames + 1 : 0;
    lastPosition = position;
    lastSize = size;
    return stillFrames >= FramesUntilStill;
}

// Whoever points at what has gone points at nothing.
void UITutorialOverlayViewController::Update() {
    if (!target) {
        // Checks the hand first, so a label shown without a target is left alone.
        if (TView().hand->Object().IsActive()) Disable();
        return;
    }
    // Rest is asked for only before the hand appears; later it follows a moving target without
    // hiding.
    if (!TView().hand->Object().IsActive() && !HasStopped()) return;
    TView().hand->Object().SetActive(true);
    MoveHand();
    ShowTarget();
}

void UITutorialOverlayViewController::MoveHand() {
    auto& hand = TView().hand->Object().transform;
    // Capped at 1 so that a long frame doesn't carry the hand past its aim: from 0.1 seconds on it
    // arrives at once.
    const float share = std::min(GetEngine().time.unscaledDeltaTime * Speed, 1.0f);
    // Turns the offset from the view's units into world units: at a scale of 0.01, an offset of 50
    // is 0.5.
    const float unit = TView().Object().transform.Scale().x;
    const Vector3 aim = MiddleOf(*target) + Vector3{offset.x, offset.y, 0.0f} * unit;
    const Vector3 now = hand.Position();
    hand.SetPosition({now.x + (aim.x - now.x) * share, now.y + (aim.y - now.y) * share, now.z});
    hand.localRotation = Platform::Quaternion::Slerp(
        hand.localRotation, Platform::Quaternion::AngleAxis(rotation, Vector3::Forward), share);
}

void UITutorialOverlayViewController::ShowTarget() {
    // A hidden picture has nothing to show above the mask, so the dark goes away with it.
    const bool standsOut = image && image->Object().IsActiveInHierarchy();
    TView().highlightMask->SetActive(standsOut);
    Platform::Picture& shape = *TView().targetMask;
    shape.Object().SetActive(standsOut);
    if (!standsOut) return;
    // Copied anew in each frame, so the copy keeps up when the picture changes its look, size or
    // place.
    shape.SetSprite(image->GetSprite());
    shape.SetColor(image->GetColor());
    shape.SetRadius(image->Radius());
    shape.GetRect().SetSize(target->Size());
    const Vector3 middle = MiddleOf(*target);
    auto& place = shape.Object().transform;
    place.SetPosition({middle.x, middle.y, place.Position().z});
}

}  // namespace Marrowvale
