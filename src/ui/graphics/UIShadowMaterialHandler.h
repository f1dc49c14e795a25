#pragma once

#include "stage/rendering/Renderer.h"

// Switches the shadow of a model on and off. The shadow is drawn with the model's second material.
class UIShadowMaterialHandler {
public:
    explicit UIShadowMaterialHandler(Platform::Renderer& renderer)
        : renderer(&renderer), withShadow(renderer.materials) {
        withShadow.resize(std::min<size_t>(withShadow.size(), 2));
    }

    void ToggleMaterials(bool shadow) {
        if (!renderer) return;
        renderer->materials = withShadow;
        if (!shadow) renderer->materials.resize(1);
    }
    // Takes effect at the next call of ToggleMaterials.
    void SetMeshMaterial(std::shared_ptr<Platform::Material> material) { withShadow.at(0) = std::move(material); }

private:
    Platform::Ref<Platform::Renderer> renderer;
    std::vector<std::shared_ptr<Platform::Material>> withShadow;
};
