/*
 * Hides a popup through its canvas group, and when the canvas's camera next reaches onPreCull,
 * fills this element with a blurred capture of what lies below and shows the popup.
 */
#include "ui/framework/blur/UIPopupBackground.h"

#include "platform/stage/ui/drawing/Canvas.h"

using namespace Platform;

void UIPopupBackground::UpdateBlurTexture() {
    Canvas& canvas = *GetRect().GetCanvas();
    popup = canvas.Object().Get<CanvasGroup>();
    if (!popup) popup = &canvas.Object().Add<CanvasGroup>();
    popup->alpha = 0.0f;
    // By then all that lies behind is laid out.
    beforeDrawing = canvas.camera->onPreCull.Add([this] { Capture(); });
}

void UIPopupBackground::Capture() {
    // Held locally, the subscription ends with this call.
    const Subscription once = std::move(beforeDrawing);
    Stage& stage = *Stage::Of(GetEngine());
    const float depth = GetRect().GetCanvas()->camera->depth;
    Object().Get<RawPicture>()->SetTexture(blur.Apply(stage, stage.rendering.CaptureBelow(depth)));
    popup->alpha = 1.0f;
}
