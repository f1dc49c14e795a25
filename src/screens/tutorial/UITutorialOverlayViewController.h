#pragma once

#include "platform/data/Fields.h"
#include "stage/ui/drawing/Picture.h"
#include "stage/ui/text/Text.h"
#include "ui/views/CanvasView.h"
#include "ui/views/ViewController.h"

namespace Marrowvale {

class UITutorialOverlayView final : public UI::CanvasView {
public:
    Platform::Ref<Platform::SceneObject> highlightMask;        // dims everything except the target
    std::vector<Platform::Ref<Platform::Picture>> targetMask;  // copies of the target's pictures, above the mask
    Platform::Ref<Platform::RectTransform> hand;
    Platform::Ref<Platform::Picture> handImage;
    Platform::Ref<Platform::Text> label;
    Platform::Ref<Platform::RectTransform> bagTutorial;  // a frame around the target
    Platform::Ref<Platform::SceneObject> popUp;          // the text next to the frame

    Platform::Event<> Updated;  // raised every frame
    void OnLateFrame() override { Updated(); }

    FIELDS_AFTER(CanvasView, highlightMask, targetMask, hand, handImage, label, bagTutorial, popUp)
};

// Shows a hand that points at an element of the screen below. The hand appears once the element has stopped moving.
class UITutorialOverlayViewController final : public UI::ViewControllerImplementation<UITutorialOverlayView> {
public:
    explicit UITutorialOverlayViewController(UITutorialOverlayView& view);

    // Points at the target. The offset from the target's middle to the fingertip is in canvas units. The hand's
    // rotation is in degrees.
    void HighlightTransform(Platform::RectTransform& target, Platform::Vector2 offset = {}, float rotation = 0.0f);
    // Points at a picture, and dims everything except the picture.
    void HighlightImage(Platform::Picture& image, Platform::Vector2 offset = {}, float rotation = 0.0f);
    // Points at the first of up to three pictures, and dims everything except these pictures.
    void HighlightImages(const std::vector<Platform::Picture*>& images, Platform::Vector2 offset = {},
                         float rotation = 0.0f);
    void ChangeLabelText(const std::string& key);
    // Shows or hides only the hand. Highlighted pictures stay highlighted.
    void SetVisible(bool visible) { TView().handImage->SetAlpha(visible ? 1.0f : 0.0f); }
    void SetDarkBackgroundMaskActiveState(bool active) { isDark = active; }
    // Shows a frame around the target and a text next to it, instead of the hand. They appear once there is a target.
    void ShowBagTutorial();
    void CloseBagTutorial() { TView().popUp->SetActive(false); }
    void Disable();

private:
    void Update();
    bool HasStopped();
    void MoveHand();
    void ShowTarget();
    // Gives `shape` the look, size and position of `image`. If `image` is null or hidden, hides `shape` and returns
    // false.
    static bool ShowShape(Platform::Picture& shape, const Platform::Picture* image);

    Platform::Ref<Platform::RectTransform> target;
    std::vector<Platform::Ref<Platform::Picture>> images;  // highlighted pictures, if any
    Platform::Vector2 offset;
    float rotation = 0.0f;
    Platform::Vector3 lastPosition;
    Platform::Vector2 lastSize;
    int stillFrames = 0;
    bool isDark = true, hasBagTutorial = false;
};

}  // namespace Marrowvale
