#pragma once

#include "ui/views/View.h"

namespace Marrowvale::UI {

// A view that lives inside the canvas of its parent.
class RegularView : public View {
public:
    void AddAsSubview(View* newParent) override;
    float GetDepth() const override;
};

}  // namespace Marrowvale::UI
