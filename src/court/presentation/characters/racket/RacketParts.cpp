/*
 * Finds the meshes of a racket model by their names and wraps each one in a piece that changes its
 * material and alpha.
 */
#include "court/presentation/characters/racket/RacketParts.h"

namespace Gameplay {

namespace {

// A missing object and an object without a renderer both throw an error that names the model and
// the part. An unsuitable model therefore fails on creation, not at a later use.
Platform::Renderer& PartOf(const Platform::SceneObject& model, const char* name) {
    const Platform::SceneObject* part = model.Find(name);
    auto* renderer = part ? part->Get<Platform::Renderer>() : nullptr;
    if (!renderer) throw std::logic_error(model.name + " has no renderer named " + name);
    return *renderer;
}

}  // namespace

void RacketPiece::SetAlpha(float alpha) { renderer->SetAnimated("alpha", alpha); }

void RacketPiece::SetMaterial(const std::shared_ptr<Platform::Material>& material) {
    // The shadow receives the same material, so that it changes together with the mesh. The
    // renderer must already have a first material, or at() throws.
    renderer->materials.at(0) = material;
    shadow.SetMeshMaterial(material);
}

void RacketFrameCustomization::OnCreated() {
    racket.emplace(PartOf(Object(), "Racket"));
    strings.emplace(PartOf(Object(), "Strings"));
}

void RacketFrameCustomization::SetMaterials(const std::shared_ptr<Platform::Material>& frame,
                                            const std::shared_ptr<Platform::Material>& string) {
    racket->SetMaterial(frame);
    strings->SetMaterial(string);
}

void RacketGripCustomization::OnCreated() { grip.emplace(PartOf(Object(), "Grip")); }

}  // namespace Gameplay
