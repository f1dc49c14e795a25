#pragma once

#include "platform/data/Fields.h"
#include "platform/stage/ui/drawing/Picture.h"
#include "platform/stage/ui/text/Text.h"
#include "ui/framework/views/CanvasView.h"
#include "ui/framework/views/ViewController.h"

namespace Marrowvale {

class UITutorialOverlayView final : public UI::CanvasView {
public:
    Platform::Ref<Platform::SceneObject> highlightMask;  // dims all that is not pointed at
    Platform::Ref<Platform::Picture> targetMask;         // looks like the target, above the mask
    Platform::Ref<Platform::RectTransform> hand;
    Platform::Ref<Platform::Text> label;

    Platform::Event<> Updated;  // every frame
    void OnLateFrame() override { Updated(); }

    FIELDS_AFTER(CanvasView, highlightMask, targetMask, hand, label)
};

// Points with a hand at something on the screen below, once that has come to rest.
class UITutorialOverlayViewController final : public UI::ViewControllerImplementation<UITutorialOverlayView> {
public:
    explicit UITutorialOverlayViewController(UITutorialOverlayView& view);

    // The offset leads from the target's middle to the finger's tip, in units of the screen; the hand is turned by the
    // angle, in degrees.
    void HighlightTransform(Platform::RectTransform& target, Platform::Vector2 offset = {}, float rotation = 0.0f);
    // The same for a picture, which also stands out from the dark.
    void HighlightImage(Platform::Picture& image, Platform::Vector2 offset = {}, float rotation = 0.0f);
    void ChangeLabelText(const std::string& key);
    void Disable();

private:
    void Update();
    bool HasStopped();
    void MoveHand();
    void ShowTarget();

    Platform::Ref<Platform::RectTransform> target;
    Platform::Ref<Platform::Picture> image;  // none: nothing stands out
    Platform::Vector2 offset;
    float rotation = 0.0f;
    Platform::Vector3 lastPosition;
    Platform::Vector2 lastSize;
    int stillFrames = 0;
};

}  // namespace Marrowvale
