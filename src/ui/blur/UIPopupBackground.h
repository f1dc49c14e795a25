#pragma once

#include "stage/ui/drawing/CanvasGroup.h"
#include "stage/ui/drawing/RawPicture.h"
#include "ui/blur/Blur.h"

// Shows a blurred picture of everything behind a popup. The popup is invisible until the picture has been captured. Add
// this behaviour to a Texture element that fills the popup's canvas.
class UIPopupBackground final : public Platform::UiBehaviour {
public:
    void OnCreated() override { Hide(); }  // the popup might be drawn before OnStart()
    void OnStart() override { CaptureWithNextPicture(); }
    // Captures a new picture, because the screen behind the popup has also been resized.
    void OnResized() override;

private:
    void Hide();
    void CaptureWithNextPicture();
    void Capture();

    Blur blur;
    Platform::Ref<Platform::CanvasGroup> popup;  // set only while the popup is hidden
    Platform::Subscription beforeDrawing;
};
