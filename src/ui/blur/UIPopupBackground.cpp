/*
 * Makes a popup invisible through the alpha of its canvas, waits for the camera's next onPreCull,
 * and there puts a blurred capture of all below that camera's depth into this element and shows
 * the popup. A resize repeats the capture alone.
 */
#include "ui/blur/UIPopupBackground.h"

#include "stage/ui/drawing/Canvas.h"

using namespace Platform;

void UIPopupBackground::Hide() {
    SceneObject& canvas = GetRect().GetCanvas()->Object();
    popup = canvas.Get<CanvasGroup>();
    if (!popup) popup = &canvas.Add<CanvasGroup>();
    popup->alpha = 0.0f;
}

void UIPopupBackground::OnResized() {
    // Without a texture the first capture is still to come.
    if (Object().Get<RawPicture>()->GetTexture()) CaptureWithNextPicture();
}

void UIPopupBackground::CaptureWithNextPicture() {
    Object().Get<RawPicture>()->isOpaque = false;
    // Capture the picture just before the popup is drawn. At this point, everything behind the popup has its final
    // layout.
    beforeDrawing = GetRect().GetCanvas()->camera->onPreCull.Add([this] { Capture(); });
}

void UIPopupBackground::Capture() {
    const Subscription once = std::move(beforeDrawing);
    Stage& stage = *Stage::Of(GetEngine());
    const float depth = GetRect().GetCanvas()->camera->depth;
    RawPicture& still = *Object().Get<RawPicture>();
    still.SetTexture(blur.Apply(stage, stage.rendering.CaptureBelow(depth)));
    still.isOpaque = true;
    // Empty after a resize, when nothing was hidden.
    if (const auto hidden = std::exchange(popup, {})) hidden->alpha = 1.0f;
}
