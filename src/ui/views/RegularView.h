#pragma once

#include "ui/views/View.h"

namespace Marrowvale::UI {

// A view without its own canvas. It's drawn in its parent's canvas.
class RegularView : public View {
public:
    void AddAsSubview(View* newParent) override;
    float GetDepth() const override;
};

}  // namespace Marrowvale::UI
