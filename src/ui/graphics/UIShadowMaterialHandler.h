#pragma once

#include "stage/rendering/Renderer.h"

// Shows or hides a model's shadow, which is drawn with the model's second material.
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
    // Replaces the model's first material. This takes effect at the next call of ToggleMaterials().
    void SetMeshMaterial(std::shared_ptr<Platform::Material> material) { withShadow.at(0) = std::move(material); }

private:
    Platform::Ref<Platform::Renderer> renderer;
    std::vector<std::shared_ptr<Platform::Material>> withShadow;
};
