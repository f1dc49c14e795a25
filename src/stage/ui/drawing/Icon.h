#pragma once

#include <string>

#include "stage/ui/drawing/Graphic.h"

namespace Platform {

// Shows a symbol of the icon font in a single colour. The symbol is as large as the rectangle allows, and sharp at any
// size.
class Icon final : public Graphic {
public:
    Icon() { SetTouchable(false); }

    const std::string& Name() const { return name; }
    void SetName(std::string value);

protected:
    void Fill(UiMesh& mesh, const Canvas& canvas) override;
    bool IsStale(const Canvas& canvas) const override;

private:
    std::string name;
    uint32_t glyph = 0;
    int atlasGeneration = 0;
};

}  // namespace Platform
