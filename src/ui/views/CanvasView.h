#pragma once

#include "platform/data/Fields.h"
#include "stage/ui/drawing/Canvas.h"
#include "stage/ui/templates/FieldReader.h"
#include "ui/views/View.h"

namespace Marrowvale::UI {

// A view with its own canvas and camera, such as a full screen, a popup or a toast. The first element of its template
// must be a Canvas, or another template that begins with a Canvas. Derived classes that override OnCreated() must call
// CanvasView::OnCreated() first.
class CanvasView : public View {
public:
    Platform::Canvas& Canvas() const { return *Object().Get<Platform::Canvas>(); }

    void AddAsSubview(View* newParent) override;
    float GetDepth() const override { return depth; }
    void SetDepth(float value);

    void OnCreated() override { SetDepth(depth); }

    FIELDS(depth)

private:
    float depth = 3.0f;
};

}  // namespace Marrowvale::UI
