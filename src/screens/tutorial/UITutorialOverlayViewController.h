#pragma once

#include "platform/data/Fields.h"
#include "stage/ui/drawing/Picture.h"
#include "stage/ui/text/Text.h"
#include "ui/views/CanvasView.h"
#include "ui/views/ViewController.h"

namespace Marrowvale {

class UITutorialOverlayView final : public UI::CanvasView {
public:
    Platform::Ref<Platform::SceneObject> highlightMask;        // dims all that is not pointed at
    std::vector<Platform::Ref<Platform::Picture>> targetMask;  // look like the target's pictures, above the mask
    Platform::Ref<Platform::RectTransform> hand;
    Platform::Ref<Platform::Picture> handImage;
    Platform::Ref<Platform::Text> label;
    Platform::Ref<Platform::RectTransform> bagTutorial;  // a frame around the target
    Platform::Ref<Platform::SceneObject> popUp;          // what the frame says

    Platform::Event<> Updated;  // every frame
    void OnLateFrame() override { Updated(); }

    FIELDS_AFTER(CanvasView, highlightMask, targetMask, hand, handImage, label, bagTutorial, popUp)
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
    // The same for a thing of up to three pictures, the first of which is pointed at.
    void HighlightImages(const std::vector<Platform::Picture*>& images, Platform::Vector2 offset = {},
                         float rotation = 0.0f);
    void ChangeLabelText(const std::string& key);
    // The hand; what stands out stays.
    void SetVisible(bool visible) { TView().handImage->SetAlpha(visible ? 1.0f : 0.0f); }
    void SetDarkBackgroundMaskActiveState(bool active) { isDark = active; }
    // A frame with a word instead of the hand, once there is something to frame.
    void ShowBagTutorial();
    void CloseBagTutorial() { TView().popUp->SetActive(false); }
    void Disable();

private:
    void Update();
    bool HasStopped();
    void MoveHand();
    void ShowTarget();
    // Whether the picture is there to stand out.
    static bool ShowShape(Platform::Picture& shape, const Platform::Picture* image);

    Platform::Ref<Platform::RectTransform> target;
    std::vector<Platform::Ref<Platform::Picture>> images;  // none: nothing stands out
    Platform::Vector2 offset;
    float rotation = 0.0f;
    Platform::Vector3 lastPosition;
    Platform::Vector2 lastSize;
    int stillFrames = 0;
    bool isDark = true, hasBagTutorial = false;
};

}  // namespace Marrowvale
