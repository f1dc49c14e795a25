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

// The base class of everything that a canvas draws. An object can have only one graphic.
class Graphic : public UiBehaviour, public IAnimated {
public:
    Color GetColor() const { return color; }
    void SetColor(Color value);
    void SetAlpha(float alpha) { SetColor(color.WithAlpha(alpha)); }
    // The graphic's vertical colour gradient. It is multiplied by the graphic's colour.
    const ColorFlow& Flow() const { return flow; }
    void SetFlow(const ColorFlow& value);
    // If true, the graphic uses additive blending: it makes the background brighter instead of covering it.
    bool IsAdditive() const { return additive; }
    void SetAdditive(bool value);
    // If true, nothing behind the graphic is visible. While such a graphic fills its canvas, cameras with a smaller
    // depth don't draw.
    bool isOpaque = false;
    // If false, touches pass through the graphic, and hit what is behind it.
    bool IsTouchable() const { return touchable; }
    void SetTouchable(bool value) { touchable = value; }
    // The graphic's own material, or null if it uses the canvas's material. A graphic with its own material needs a
    // separate draw call. The material receives the graphic's picture as its main texture.
    const std::shared_ptr<Material>& GetMaterial() const { return material; }
    void SetMaterial(std::shared_ptr<Material> value);

    // Marks the mesh as outdated, so that it is rebuilt before the next frame is drawn. Call this after each change
    // that affects the mesh.
    void MarkMesh() { stale = true; }
    void OnResized() override { MarkMesh(); }
    bool SetAnimated(std::string_view property, float value) override;

    // Returns true if a touch at this point hits the graphic. The point is relative to the pivot.
    virtual bool IsHitBy(Vector2 point) const { return GetRect().LocalRect().Contains(point); }

    // The canvas uses the next three functions. Whenever the mesh changes, it gets a new version number, which is
    // unique among all graphics.
    const UiMesh& GetMesh(const Canvas& canvas);
    uint64_t MeshVersion() const { return version; }
    const Rect& MeshBounds() const { return bounds; }
    virtual const std::shared_ptr<const Texture>& GetTexture() const;

protected:
    // Adds the graphic's triangles to the mesh, which is empty. Ignores colours that are inherited from ancestors,
    // because the canvas applies them later.
    virtual void Fill(UiMesh& mesh, const Canvas& canvas) = 0;
    // Adds triangles that are drawn behind the graphic, such as its shadow.
    virtual void FillBehind(UiMesh&, const Canvas&) {}
    virtual bool IsStale(const Canvas&) const { return stale; }
    // Returns the colour gradient, multiplied by the graphic's colour.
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

// Changes the finished mesh of the graphic on the same object. For example, it can bend the mesh or add a colour
// gradient. Whenever the result would be different, call the graphic's MarkMesh.
class IMeshModifier {
public:
    virtual ~IMeshModifier() = default;
    virtual void ModifyMesh(UiMesh& mesh) = 0;
    // Returns true if ModifyMesh must also change the graphic's outline and shadow, which are in a separate mesh.
    virtual bool ChangesShape() const { return false; }
};

}  // namespace Platform
