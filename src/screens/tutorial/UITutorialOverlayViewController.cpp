#include "screens/tutorial/UITutorialOverlayViewController.h"

#include "ui/views/Framework.h"

namespace Marrowvale {

using Platform::Vector2;
using Platform::Vector3;

namespace {

constexpr int FramesUntilStill = 3;
constexpr float Speed = 10.0f;  // how quickly the hand approaches its target

Vector3 MiddleOf(const Platform::RectTransform& rect) {
    const auto corners = rect.WorldCorners();
    return (corners[0] + corners[2]) * 0.5f;
}

void MoveOver(Platform::SceneObject& moved, const Platform::RectTransform& target) {
    const Vector3 middle = MiddleOf(target);
    moved.transform.SetPosition({middle.x, middle.y, moved.transform.Position().z});
}

}  // namespace

UITutorialOverlayViewController::UITutorialOverlayViewController(UITutorialOverlayView& view)
    : ViewControllerImplementation(view) {
    Disable();
    Subscribe(view.Updated, [this] { Update(); });
}

void UITutorialOverlayViewController::Disable() {
    target = nullptr;
    images.clear();
    stillFrames = 0;
    hasBagTutorial = false;
    SetVisible(true);
    TView().highlightMask->SetActive(false);
    TView().bagTutorial->Object().SetActive(false);
    for (const auto& shape : TView().targetMask) shape->Object().SetActive(false);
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
    HighlightImages({&newImage}, newOffset, newRotation);
}

void UITutorialOverlayViewController::HighlightImages(const std::vector<Platform::Picture*>& newImages,
                                                      Vector2 newOffset, float newRotation) {
    HighlightTransform(newImages.front()->GetRect(), newOffset, newRotation);
    images.assign(newImages.begin(), newImages.end());
}

void UITutorialOverlayViewController::ShowBagTutorial() {
    SetVisible(false);
    hasBagTutorial = true;
    TView().popUp->SetActive(true);
}

void UITutorialOverlayViewController::ChangeLabelText(const std::string& key) {
    TView().label->Object().SetActive(!key.empty());
    TView().label->SetText(UI::Framework::Of(GetEngine()).localize(key));
}

bool UITutorialOverlayViewController::HasStopped() {
    const Vector3 position = MiddleOf(*target);
    const Vector2 size = target->Size();
    constexpr float Still = 1e-4f;
    const bool isStill = (position - lastPosition).Magnitude() < Still && (size - lastSize).Magnitude() < Still;
    stillFrames = isStill ? stillFrames + 1 : 0;
    lastPosition = position;
    lastSize = size;
    return stillFrames >= FramesUntilStill;
}

// Moves the hand towards its target. Hides the hand if the target has been destroyed.
void UITutorialOverlayViewController::Update() {
    if (!target) {
        if (TView().hand->Object().IsActive()) Disable();
        return;
    }
    if (!TView().hand->Object().IsActive() && !HasStopped()) return;
    TView().hand->Object().SetActive(true);
    MoveHand();
    ShowTarget();
}

void UITutorialOverlayViewController::MoveHand() {
    auto& hand = TView().hand->Object().transform;
    const float share = std::min(GetEngine().time.unscaledDeltaTime * Speed, 1.0f);
    const float unit = TView().Object().transform.Scale().x;
    const Vector3 aim = MiddleOf(*target) + Vector3{offset.x, offset.y, 0.0f} * unit;
    const Vector3 now = hand.Position();
    hand.SetPosition({now.x + (aim.x - now.x) * share, now.y + (aim.y - now.y) * share, now.z});
    hand.localRotation = Platform::Quaternion::Slerp(
        hand.localRotation, Platform::Quaternion::AngleAxis(rotation, Vector3::Forward), share);
}

void UITutorialOverlayViewController::ShowTarget() {
    bool standsOut = false;
    for (size_t i = 0; i < TView().targetMask.size(); ++i)
        standsOut |= ShowShape(*TView().targetMask[i], i < images.size() ? images[i].Get() : nullptr);
    TView().highlightMask->SetActive(standsOut && isDark);
    TView().bagTutorial->Object().SetActive(hasBagTutorial);
    TView().bagTutorial->SetSize(target->Size());
    MoveOver(TView().bagTutorial->Object(), *target);
}

bool UITutorialOverlayViewController::ShowShape(Platform::Picture& shape, const Platform::Picture* image) {
    const bool isSeen = image && image->Object().IsActiveInHierarchy();
    shape.Object().SetActive(isSeen);
    if (!isSeen) return false;
    shape.SetSprite(image->GetSprite());
    shape.SetColor(image->GetColor());
    shape.SetRadius(image->Radius());
    shape.GetRect().SetSize(image->GetRect().Size());
    MoveOver(shape.Object(), image->GetRect());
    return true;
}

}  // namespace Marrowvale
