#pragma once

#include <functional>
#include <string>

#include "platform/data/Fields.h"
#include "ui/blur/Blur.h"

// Gives a blurred copy of what a camera sees, for the background of overlays: once, where that does not change, or in
// every frame.
class UIBlurCamera final : public Platform::ImageEffect {
public:
    // The camera is there for the copy alone: it shows nothing itself, and its object is off when no copy is wanted.
    // Otherwise it goes on showing its sharp picture.
    bool dummyCamera = true;
    Blur blur;

    // Shaders find the copy under the name, if there is one.
    void RunStatic(const std::string& globalTexture, std::function<void(const Blur::Picture&)> onComplete = {});
    void RunDynamic(const std::string& globalTexture);
    void StopBlur() { SetEnabled(false); }

    void OnCreated() override { SetEnabled(false); }
    void OnRenderImage(const Blur::Picture& source, const Platform::RenderTexture* destination) override;
    bool RunsUnseen() const override { return true; }

    FIELDS(dummyCamera)

private:
    void Run(const std::string& newGlobalTexture, bool once, std::function<void(const Blur::Picture&)> newOnComplete);

    std::string globalTexture;
    bool runOnce = false;
    std::function<void(const Blur::Picture&)> onComplete;
};
