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

// The base of everything that a canvas draws. An object has one at most.
class Graphic : public UiBehaviour, public IAnimated {
public:
    Color GetColor() const { return color; }
    void SetColor(Color value);
    void SetAlpha(float alpha) { SetColor(color.WithAlpha(alpha)); }
    // How its colours change on the way down; its colour multiplies them all.
    const ColorFlow& Flow() const { return flow; }
    void SetFlow(const ColorFlow& value);
    // Adds its light to what lies behind, instead of covering it.
    bool IsAdditive() const { return additive; }
    void SetAdditive(bool value);
    // Nothing behind it shines through. While it fills its canvas, the cameras below that one don't draw.
    bool isOpaque = false;
    // Whether a pointer over it hits it, or goes through to what lies behind.
    bool IsTouchable() const { return touchable; }
    void SetTouchable(bool value) { touchable = value; }
    // In place of the canvas's own material; breaks the batch. The graphic's picture is its main texture.
    const std::shared_ptr<Material>& GetMaterial() const { return material; }
    void SetMaterial(std::shared_ptr<Material> value);

    // Its mesh is built anew before the next picture.
    void MarkMesh() { stale = true; }
    void OnResized() override { MarkMesh(); }
    bool SetAnimated(std::string_view property, float value) override;

    // Whether a point, seen from the pivot, belongs to it.
    virtual bool IsHitBy(Vector2 point) const { return GetRect().LocalRect().Contains(point); }

    // For the canvas. The version is another after every change, and no other graphic's.
    const UiMesh& GetMesh(const Canvas& canvas);
    uint64_t MeshVersion() const { return version; }
    const Rect& MeshBounds() const { return bounds; }
    virtual const std::shared_ptr<const Texture>& GetTexture() const;

protected:
    // Builds the mesh, which is empty, in this graphic's colours.
    virtual void Fill(UiMesh& mesh, const Canvas& canvas) = 0;
    // The same for what is seen behind it: its shadow and the like.
    virtual void FillBehind(UiMesh&, const Canvas&) {}
    virtual bool IsStale(const Canvas&) const { return stale; }
    // The flow in the graphic's own colour.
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

// Changes the finished mesh of the graphic on its object: gradients, bends. Call MarkMesh of the graphic when the
// result changes.
class IMeshModifier {
public:
    virtual ~IMeshModifier() = default;
    virtual void ModifyMesh(UiMesh& mesh) = 0;
    // Whether what is seen behind the graphic, its outline and shadow, changes with it, in a call of its own.
    virtual bool ChangesShape() const { return false; }
};

}  // namespace Platform
