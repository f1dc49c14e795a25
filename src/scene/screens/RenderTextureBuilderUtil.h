#pragma once

#include "stage/rendering/Camera.h"
#include "stage/ui/drawing/RawPicture.h"

namespace Utils {

// Shows a camera's picture in an element of a canvas. The camera renders into the given texture, or, if cloneTexture is
// set, into a new texture with the same properties.
class RenderTextureBuilderUtil final : public Platform::Behaviour {
public:
    RenderTextureBuilderUtil(Platform::RawPicture& picture, Platform::Camera& camera,
                             std::shared_ptr<Platform::RenderTexture> texture, bool cloneTexture = false)
        : rawImage(&picture), renderCamera(&camera), renderTexture(std::move(texture)), cloneTexture(cloneTexture) {}

    void OnCreated() override {
        if (cloneTexture) {
            renderTexture = std::make_shared<Platform::RenderTexture>(
                renderTexture->name, renderTexture->Width(), renderTexture->Height(), renderTexture->depth,
                renderTexture->GetFilter(), renderTexture->samples);
        }
        rawImage->SetTexture(renderTexture);
        renderCamera->target = renderTexture;
    }
    void OnDestroyed() override {
        if (!cloneTexture) return;
        if (rawImage) rawImage->SetTexture(nullptr);
        if (renderCamera) renderCamera->target = nullptr;
    }

private:
    Platform::Ref<Platform::RawPicture> rawImage;
    Platform::Ref<Platform::Camera> renderCamera;
    std::shared_ptr<Platform::RenderTexture> renderTexture;
    bool cloneTexture;
};

}  // namespace Utils
