#pragma once

#include "platform/scene/Behaviour.h"
#include "stage/animation/IAnimated.h"
#include "stage/rendering/DrawList.h"

namespace Platform {

class Camera;

// The base class of everything that cameras show. While a renderer is enabled, each camera that shows its object's
// layer asks it for its draw calls.
class Renderer : public Behaviour, public IAnimated {
public:
    // One for each part of the mesh. Renderers that look the same share their materials.
    std::vector<std::shared_ptr<Material>> materials;
    // For this renderer only, these values replace those of the materials.
    ShaderValues values;
    int sortingOrder = 0;

    // Returns a material that only this renderer uses. The first call copies the shared material.
    Material& OwnMaterial(size_t index = 0);

    // Sets a value from an animation. The property "alpha" is the alpha of the colour. Names such as "_Fill" and
    // "_Color.a" are values of the shader.
    bool SetAnimated(std::string_view property, float value) override;

    // Returns the box around the renderer in world space. Renderers without a box are always drawn.
    virtual std::optional<Bounds> WorldBounds() const { return std::nullopt; }
    virtual void Draw(DrawList& list, const Camera& camera) = 0;

    // Derived classes that override the next two functions must call them first.
    void OnEnabled() override;
    void OnDisabled() override;

protected:
    // Draws each part of the mesh with its material. If there are more materials than parts, each of the remaining
    // materials draws the last part again.
    void DrawMesh(DrawList& list, const Mesh& mesh, const Matrix4x4& objectToWorld,
                  std::span<const Matrix4x4> bones = {}) const;

private:
    std::vector<bool> owned;
};

}  // namespace Platform
