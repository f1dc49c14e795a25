#pragma once

#include "stage/ui/drawing/Graphic.h"

namespace Platform {

// An invisible graphic that can be touched.
class TouchArea final : public Graphic {
protected:
    void Fill(UiMesh&, const Canvas&) override {}
};

}  // namespace Platform
