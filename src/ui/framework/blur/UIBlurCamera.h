#pragma once

#include <functional>
#include <string>

#include "platform/stage/rendering/Camera.h"
#include "platform/stage/rendering/Rendering.h"

// Gives a blurred copy of what a camera sees, for the background of popups and overlays: once, where that does not
// change, or in every frame.
class UIBlurCamera final : public Platform::ImageEffect {
public:
    using Picture = std::shared_ptr<Platform::RenderTexture>;
    enum class BlurPasses { None, Single, Double };

    // The camera is there for the copy alone: it shows nothing itself, and its object is off when no copy is wanted.
    // Otherwise it goes on showing its sharp picture.
    bool dummyCamera = true;
    float renderTargetSize = 0.25f;  // the copy's sides, as a share of the picture's
    BlurPasses blurPasses = BlurPasses::Double;
    float blurRange = 1.0f;  // in pixels of the copy

    // Shaders find the copy under the name, if there is one.
    void RunStatic(const std::string& globalTexture, std::function<void(const Picture&)> onComplete = {});
    void RunDynamic(const std::string& globalTexture);
    void StopBlur() { SetEnabled(false); }

    void OnCreated() override;
    void OnRenderImage(const Picture& source, const Platform::RenderTexture* destination) override;

private:
    void Run(const std::string& newGlobalTexture, std::function<void(const Picture&)> newOnComplete);
    Picture Blur(Platform::Rendering& rendering, Picture source);

    std::string globalTexture;
    bool runOnce = false;
    std::function<void(const Picture&)> onComplete;
    std::shared_ptr<Platform::Material> blurMaterial;
};
