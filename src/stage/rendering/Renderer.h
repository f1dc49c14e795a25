#pragma once

#include "platform/scene/Behaviour.h"
#include "stage/animation/IAnimated.h"
#include "stage/rendering/DrawList.h"

namespace Platform {

class Camera;

// The base of everything that cameras see. While it runs it is asked for its draw calls by every camera that shows
// its object's layer.
class Renderer : public Behaviour, public IAnimated {
public:
    // Per part of the mesh, shared with others that look alike.
    std::vector<std::shared_ptr<Material>> materials;
    // What this renderer's shaders get in place of the materials' values.
    ShaderValues values;
    int sortingOrder = 0;

    // This renderer's material alone, copied on first use.
    Material& OwnMaterial(size_t index = 0);

    // "alpha" is that of its colour; "_Fill" and "_Color.a" are values of its shader.
    bool SetAnimated(std::string_view property, float value) override;

    // The box around it in the world; what has none is always drawn.
    virtual std::optional<Bounds> WorldBounds() const { return std::nullopt; }
    virtual void Draw(DrawList& list, const Camera& camera) = 0;

    // A derived class that overrides these calls them first.
    void OnEnabled() override;
    void OnDisabled() override;

protected:
    // Every part with its material. More materials than parts draw the last part again.
    void DrawMesh(DrawList& list, const Mesh& mesh, const Matrix4x4& objectToWorld,
                  std::span<const Matrix4x4> bones = {}) const;

private:
    std::vector<bool> owned;
};

}  // namespace Platform
