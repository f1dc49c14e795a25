#pragma once

#include <functional>
#include <string>

#include "platform/data/Fields.h"
#include "ui/blur/Blur.h"

// Makes a blurred copy of what a camera sees, for the background of overlays. The copy is made once if the background
// doesn't change, or in every frame.
class UIBlurCamera final : public Platform::ImageEffect {
public:
    // Whether the camera is used only for the copy. It then draws nothing on the screen itself, and its object is
    // deactivated after a single copy. Otherwise, the camera also draws its sharp picture on the screen.
    bool dummyCamera = true;
    Blur blur;

    // Shaders can read the copy as the global texture with this name, unless the name is empty.
    void RunStatic(const std::string& globalTexture, std::function<void(const Blur::Picture&)> onComplete = {});
    void RunDynamic(const std::string& globalTexture);
    void StopBlur() { SetEnabled(false); }

    void OnCreated() override { SetEnabled(false); }
    void OnRenderImage(const Blur::Picture& source, const Platform::RenderTexture* destination) override;

    FIELDS(dummyCamera)

private:
    void Run(const std::string& newGlobalTexture, bool once, std::function<void(const Blur::Picture&)> newOnComplete);

    std::string globalTexture;
    bool runOnce = false;
    std::function<void(const Blur::Picture&)> onComplete;
};
