#pragma once

#include <memory>

#include "stage/animation/IAnimated.h"
#include "stage/ui/drawing/ColorFlow.h"
#include "stage/ui/drawing/UiMesh.h"
#include "stage/ui/layout/UiBehaviour.h"

namespace Platform {

class Canvas;
class Material;
class Texture;

// The base class of everything that a canvas draws. An object has at most one graphic.
class Graphic : public UiBehaviour, public IAnimated {
public:
    Color GetColor() const { return color; }
    void SetColor(Color value);
    void SetAlpha(float alpha) { SetColor(color.WithAlpha(alpha)); }
    // The graphic's vertical gradient. Its colours are multiplied by the graphic's own colour.
    const ColorFlow& Flow() const { return flow; }
    void SetFlow(const ColorFlow& value);
    // Whether the graphic adds its light to the background instead of covering it.
    bool IsAdditive() const { return additive; }
    void SetAdditive(bool value);
    // Whether touches hit the graphic. Otherwise, they pass through to whatever is behind it.
    bool IsTouchable() const { return touchable; }
    void SetTouchable(bool value) { touchable = value; }
    // The graphic's own material, or null to use the canvas's. It gets the graphic's picture as its main texture, and
    // needs a separate draw call.
    const std::shared_ptr<Material>& GetMaterial() const { return material; }
    void SetMaterial(std::shared_ptr<Material> value);

    // Rebuilds the mesh before the next frame is drawn.
    void MarkMesh() { stale = true; }
    void OnResized() override { MarkMesh(); }
    bool SetAnimated(std::string_view property, float value) override;

    // Returns true if the graphic covers this point, which is relative to the pivot.
    virtual bool IsHitBy(Vector2 point) const { return GetRect().LocalRect().Contains(point); }

    // Used by the canvas. Each change gives the mesh a new version number, which no other graphic has.
    const UiMesh& GetMesh(const Canvas& canvas);
    uint64_t MeshVersion() const { return version; }
    const Rect& MeshBounds() const { return bounds; }
    virtual const std::shared_ptr<const Texture>& GetTexture() const;

protected:
    // Adds the graphic's triangles, in its own colours, to the empty mesh.
    virtual void Fill(UiMesh& mesh, const Canvas& canvas) = 0;
    // Adds everything that is drawn behind the graphic, such as its shadow.
    virtual void FillBehind(UiMesh&, const Canvas&) {}
    virtual bool IsStale(const Canvas&) const { return stale; }
    // The gradient, multiplied by the graphic's colour.
    ColorFlow Colors() const;

private:
    Color color = Color::White;
    ColorFlow flow;
    bool additive = false;
    bool touchable = true;
    bool stale = true;
    std::shared_ptr<Material> material;
    UiMesh mesh;
    Rect bounds;
    uint64_t version = 0;
};

// Changes the finished mesh of the graphic on the same object, for example to bend it or to add a gradient. Call the
// graphic's MarkMesh when the result would change.
class IMeshModifier {
public:
    virtual ~IMeshModifier() = default;
    virtual void ModifyMesh(UiMesh& mesh) = 0;
    // Returns true if ModifyMesh must also be called for the graphic's outline and shadow, which have a mesh of their
    // own.
    virtual bool ChangesShape() const { return false; }
};

}  // namespace Platform
