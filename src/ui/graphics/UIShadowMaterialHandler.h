#pragma once

#include "stage/rendering/Renderer.h"

// Switches a model between its material alone and its material with the shadow that is drawn with a second one.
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
    // Shown from the next ToggleMaterials on.
    void SetMeshMaterial(std::shared_ptr<Platform::Material> material) { withShadow.at(0) = std::move(material); }

private:
    Platform::Ref<Platform::Renderer> renderer;
    std::vector<std::shared_ptr<Platform::Material>> withShadow;
};
