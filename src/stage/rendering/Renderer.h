#pragma once

#include "platform/scene/Behaviour.h"
#include "stage/animation/IAnimated.h"
#include "stage/rendering/DrawList.h"

namespace Platform {

class Camera;

// The base class of everything that cameras can show. In each frame, a camera asks the enabled renderers on its layers
// for their draw calls.
class Renderer : public Behaviour, public IAnimated {
public:
    // One material for each part of the mesh. Renderers that look the same share their materials.
    std::vector<std::shared_ptr<Material>> materials;
    // Shader values for this renderer only. They replace those of the materials.
    ShaderValues values;
    int sortingOrder = 0;

    // Returns a material that no other renderer uses. The first call replaces the shared material with a copy.
    Material& OwnMaterial(size_t index = 0);

    // Lets animation clips set shader values of this renderer. `property` is the name of a value, such as "_Fill", or
    // of one of its components, such as "_Color.a". "alpha" is short for "_Color.a". Returns false for any other name
    // that doesn't begin with an underscore.
    bool SetAnimated(std::string_view property, float value) override;

    // Returns a box around everything that this renderer draws, in world space. Cameras skip the renderer if the box is
    // out of view. If the result is nullopt, the renderer is always drawn.
    virtual std::optional<Bounds> WorldBounds() const { return std::nullopt; }
    virtual void Draw(DrawList& list, const Camera& camera) = 0;

    // Derived classes that override OnEnabled or OnDisabled must call these functions first.
    void OnEnabled() override;
    void OnDisabled() override;

protected:
    // Adds a draw call for each material. The first material draws the first part of the mesh, and so on. If there are
    // more materials than parts, the remaining materials all draw the last part again.
    void DrawMesh(DrawList& list, const Mesh& mesh, const Matrix4x4& objectToWorld,
                  std::span<const Matrix4x4> bones = {}) const;

private:
    std::vector<bool> owned;
};

}  // namespace Platform
