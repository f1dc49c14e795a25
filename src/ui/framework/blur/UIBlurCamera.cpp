/*
 * Shrinks and blurs the picture that a camera has rendered, and hands the copy on through a global
 * shader texture, a callback or both. RunStatic and RunDynamic switch the effect on, and
 * OnRenderImage does the work; after a static run it switches itself off again.
 */
#include "ui/framework/blur/UIBlurCamera.h"

#include "platform/stage/Stage.h"

using namespace Platform;

void UIBlurCamera::OnCreated() {
    blurMaterial = Stage::Of(GetEngine())->assets.CreateMaterial("Blur");
    SetEnabled(false);
}

void UIBlurCamera::RunStatic(const std::string& newGlobalTexture, std::function<void(const Picture&)> newOnComplete) {
    runOnce = true;
    Run(newGlobalTexture, std::move(newOnComplete));
}

void UIBlurCamera::RunDynamic(const std::string& newGlobalTexture) {
    runOnce = false;
    Run(newGlobalTexture, {});
}

void UIBlurCamera::Run(const std::string& newGlobalTexture, std::function<void(const Picture&)> newOnComplete) {
    globalTexture = newGlobalTexture;
    onComplete = std::move(newOnComplete);
    // A dummy camera's object is switched off after a static run, so enabling the effect alone
    // would not be enough.
    Object().SetActive(true);
    SetEnabled(true);
}

// Across and along, and then once more with twice the reach.
UIBlurCamera::Picture UIBlurCamera::Blur(Rendering& rendering, Picture picture) {
    const auto pixels = [this](int size) {
        // At 0.25 a picture of 1920 by 1080 gives 480 by 270. The minimum of 1 keeps tiny pictures
        // valid and the divisions below away from zero.
        return std::max(Mathf::TruncateToInt(renderTargetSize * static_cast<float>(size)), 1);
    };
    const int width = pixels(picture->Width()), height = pixels(picture->Height());
    const auto draw = [&](Material* material) {
        Picture drawn = rendering.GetTemporary(width, height);
        // Reads the previous result and writes into a new target, so the source itself stays
        // sharp.
        rendering.Blit(std::exchange(picture, drawn), drawn.get(), material);
    };
    // A plain copy, still needed to scale the picture down.
    if (blurPasses == BlurPasses::None) draw(nullptr);
    for (int pass = 1; pass <= static_cast<int>(blurPasses); ++pass) {
        const float reach = blurRange * static_cast<float>(pass);
        blurMaterial->values.Set("_Offsets", Vector4{reach / static_cast<float>(width), 0, 0, 0});
        draw(blurMaterial.get());
        blurMaterial->values.Set("_Offsets", Vector4{0, reach / static_cast<float>(height), 0, 0});
        draw(blurMaterial.get());
    }
    return picture;
}

void UIBlurCamera::OnRenderImage(const Picture& source, const RenderTexture* destination) {
    Rendering& rendering = Stage::Of(GetEngine())->rendering;
    if (!dummyCamera) rendering.Blit(source, destination);
    const Picture blurred = Blur(rendering, source);
    if (!globalTexture.empty()) rendering.Globals().Set(std::string_view(globalTexture), blurred);
    if (!runOnce) return;
    StopBlur();
    if (dummyCamera) Object().SetActive(false);
    // Last, so that a run started by the callback isn't stopped by the lines above.
    if (const auto callback = std::exchange(onComplete, {})) callback(blurred);
}
