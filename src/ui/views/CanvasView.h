#pragma once

#include "platform/data/Fields.h"
#include "stage/ui/drawing/Canvas.h"
#include "stage/ui/templates/FieldReader.h"
#include "ui/views/View.h"

namespace Marrowvale::UI {

// A view with a canvas and a camera of its own: a full screen, a popup, a toast. Its template begins with a Canvas, or
// with something that does. A derived class that overrides OnCreated calls this one first.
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
