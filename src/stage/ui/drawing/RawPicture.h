#pragma once

#include "stage/ui/drawing/Graphic.h"

namespace Platform {

// Shows a texture that isn't a sprite, such as a camera's picture or a scrolling pattern.
class RawPicture final : public Graphic {
public:
    void SetTexture(std::shared_ptr<const Texture> value) {
        texture = std::move(value);
        MarkMesh();
    }
    const std::shared_ptr<const Texture>& GetTexture() const override { return texture; }
    // The visible part of the texture, as fractions of its size. If the part extends beyond the texture, the texture is
    // repeated, provided that its settings allow this.
    const Rect& Part() const { return part; }
    void SetPart(const Rect& value) {
        part = value;
        MarkMesh();
    }

protected:
    void Fill(UiMesh& mesh, const Canvas&) override {
        const ColorFlow colors = Colors();
        mesh.AddQuad(GetRect().LocalRect(), part, colors.At(0.0f), colors.At(1.0f));
    }

private:
    std::shared_ptr<const Texture> texture;
    Rect part{0.0f, 0.0f, 1.0f, 1.0f};
};

}  // namespace Platform
