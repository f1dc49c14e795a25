/*
 * Wraps the meshes of a racket so that alpha, layer, visibility, shadow and material can be
 * changed for each part. The frame passes its changes to two pieces, the racket and the strings,
 * and the grip has a single piece. OnCreated finds the meshes and creates the pieces, so it must
 * run before the other methods of either class.
 */
#pragma once

#include <optional>

#include "platform/scene/SceneObject.h"
#include "ui/graphics/UIShadowMaterialHandler.h"

namespace Gameplay {

// One mesh of a racket, with its shadow.
class RacketPiece {
public:
    // In the initializers, `renderer` means the parameter, so the member and the shadow both refer
    // to the same renderer.
    explicit RacketPiece(Platform::Renderer& renderer) : renderer(&renderer), shadow(renderer) {}

    void ToggleShadow(bool enabled) { shadow.ToggleMaterials(enabled); }
    void SetAlpha(float alpha);
    void SetLayer(int layer) { renderer->Object().layer = layer; }
    // Only the renderer is switched here. The shadow's materials have their own switch,
    // ToggleShadow.
    void SetVisible(bool visible) { renderer->SetEnabled(visible); }
    void SetMaterial(const std::shared_ptr<Platform::Material>& material);

private:
    Platform::Ref<Platform::Renderer> renderer;
    UIShadowMaterialHandler shadow;
};

// Controls the model of a racket's frame. The strings are a separate mesh in this model.
class RacketFrameCustomization final : public Platform::Behaviour {
public:
    void OnCreated() override;

    void ToggleShadow(bool enabled) { ForEach(&RacketPiece::ToggleShadow, enabled); }
    void SetAlpha(float alpha) { ForEach(&RacketPiece::SetAlpha, alpha); }
    void SetLayer(int layer) { ForEach(&RacketPiece::SetLayer, layer); }
    void SetVisible(bool visible) { ForEach(&RacketPiece::SetVisible, visible); }
    void SetMaterials(const std::shared_ptr<Platform::Material>& frame,
                      const std::shared_ptr<Platform::Material>& string);

private:
    // Calls the same method on both pieces, so SetLayer(5) puts the racket and the strings on
    // layer 5. Value is deduced from the method and from the argument, so the two types must match
    // exactly or the call doesn't compile.
    template <class Value>
    void ForEach(void (RacketPiece::*change)(Value), Value value) {
        (*racket.*change)(value);
        (*strings.*change)(value);
    }

    // A piece needs its renderer when it is constructed, and the renderer is known only in
    // OnCreated. Until then these are empty and must not be dereferenced.
    std::optional<RacketPiece> racket, strings;
};

// Controls the model of a racket's grip.
class RacketGripCustomization final : public Platform::Behaviour {
public:
    void OnCreated() override;

    void ToggleShadow(bool enabled) { grip->ToggleShadow(enabled); }
    void SetAlpha(float alpha) { grip->SetAlpha(alpha); }
    void SetLayer(int layer) { grip->SetLayer(layer); }
    void SetVisible(bool visible) { grip->SetVisible(visible); }
    void SetMaterials(const std::shared_ptr<Platform::Material>& material) { grip->SetMaterial(material); }

private:
    std::optional<RacketPiece> grip;
};

}  // namespace Gameplay
