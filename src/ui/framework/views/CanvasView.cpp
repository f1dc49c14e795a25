/*
 * Looks up a view's camera on first use and keeps it, and places a subview's camera one above its
 * parent's depth.
 */
#include "ui/framework/views/CanvasView.h"

#include <stdexcept>

namespace Marrowvale::UI {

Platform::Camera& CanvasView::Camera() const {
    if (!camera) camera = Object().GetInChildren<Platform::Camera>(true);
    if (!camera) throw std::logic_error(Object().name + " has no camera");
    return *camera;
}

void CanvasView::AddAsSubview(View* newParent) {
    parent = newParent;
    if (newParent) Camera().depth = newParent->GetDepth() + 1.0f;
}

}  // namespace Marrowvale::UI
