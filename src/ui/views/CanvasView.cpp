#include "ui/views/CanvasView.h"

namespace Marrowvale::UI {

void CanvasView::AddAsSubview(View* newParent) {
    parent = newParent;
    if (newParent) SetDepth(newParent->GetDepth() + 1.0f);
}

void CanvasView::SetDepth(float value) {
    depth = value;
    // The canvas has no camera before its object is activated for the first time.
    if (Canvas().camera) Canvas().camera->depth = value;
}

}  // namespace Marrowvale::UI
