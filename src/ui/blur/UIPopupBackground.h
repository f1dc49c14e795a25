#pragma once

#include "stage/ui/drawing/CanvasGroup.h"
#include "stage/ui/drawing/RawPicture.h"
#include "ui/blur/Blur.h"

// Shows what lies behind a popup, blurred. The popup is not seen until this has its picture, which it takes once. It
// stands on a Texture that fills the popup's canvas.
class UIPopupBackground final : public Platform::UiBehaviour {
public:
    void OnCreated() override { Hide(); }  // it may be drawn before it starts
    void OnStart() override { CaptureWithNextPicture(); }
    // What lies behind has another shape.
    void OnResized() override;

private:
    void Hide();
    void CaptureWithNextPicture();
    void Capture();

    Blur blur;
    Platform::Ref<Platform::CanvasGroup> popup;  // while it is hidden
    Platform::Subscription beforeDrawing;
};
