#pragma once

#include "stage/ui/drawing/CanvasGroup.h"
#include "stage/ui/drawing/RawPicture.h"
#include "ui/blur/Blur.h"

// Shows a blurred picture of everything behind a popup. The popup stays invisible until the picture has been taken. Add
// this to a Texture that fills the popup's canvas.
class UIPopupBackground final : public Platform::UiBehaviour {
public:
    void OnCreated() override { Hide(); }  // because it may be drawn before OnStart
    void OnStart() override { CaptureWithNextPicture(); }
    // Takes a new picture, because the screen behind the popup has changed its size, too.
    void OnResized() override;

private:
    void Hide();
    void CaptureWithNextPicture();
    void Capture();

    Blur blur;
    Platform::Ref<Platform::CanvasGroup> popup;  // null unless the popup is hidden
    Platform::Subscription beforeDrawing;
};
