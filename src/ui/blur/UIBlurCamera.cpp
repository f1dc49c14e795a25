/*
 * Each run stores its settings and enables the camera, whose OnRenderImage() then blurs the
 * rendered picture, publishes it as a global texture and, after a single run, stops and calls the
 * callback.
 */
#include "ui/blur/UIBlurCamera.h"

void UIBlurCamera::RunStatic(const std::string& newGlobalTexture,
                             std::function<void(const Blur::Picture&)> newOnComplete) {
    Run(newGlobalTexture, true, std::move(newOnComplete));
}

void UIBlurCamera::RunDynamic(const std::string& newGlobalTexture) { Run(newGlobalTexture, false, {}); }

void UIBlurCamera::Run(const std::string& newGlobalTexture, bool once,
                       std::function<void(const Blur::Picture&)> newOnComplete) {
    globalTexture = newGlobalTexture;
    runOnce = once;
    onComplete = std::move(newOnComplete);
    // Both steps are needed, because a single run on a dummy camera also deactivates the object.
    Object().SetActive(true);
    SetEnabled(true);
}

void UIBlurCamera::OnRenderImage(const Blur::Picture& source, const Platform::RenderTexture* destination) {
    Platform::Stage& stage = *Platform::Stage::Of(GetEngine());
    if (!dummyCamera) stage.rendering.Blit(source, destination);
    const Blur::Picture blurred = blur.Apply(stage, source);
    if (!globalTexture.empty()) stage.rendering.Globals().Set(std::string_view(globalTexture), blurred);
    if (!runOnce) return;
    StopBlur();
    if (dummyCamera) Object().SetActive(false);
    // Comes last and empties onComplete first, so that the callback can start a new run that isn't
    // stopped or overwritten here.
    if (const auto callback = std::exchange(onComplete, {})) callback(blurred);
}
