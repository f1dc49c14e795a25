#pragma once

#include <functional>
#include <string>

#include "platform/data/Fields.h"
#include "ui/blur/Blur.h"

// Makes a blurred copy of a camera's picture, for the background of overlays. RunStatic() makes one copy, for a
// background that doesn't change. RunDynamic() makes a copy in every frame.
class UIBlurCamera final : public Platform::ImageEffect {
public:
    // If true, the camera is used only for the blurred copy: it draws nothing on the screen, and its object is
    // deactivated after a single copy. If false, the camera also draws its sharp picture on the screen.
    bool dummyCamera = true;
    Blur blur;

    // The next two functions make the blurred copy available to shaders as a global texture with this name, unless the
    // name is empty.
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
