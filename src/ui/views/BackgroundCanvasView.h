#pragma once

#include <functional>

#include "stage/ui/drawing/Picture.h"
#include "ui/views/CanvasView.h"

namespace Metagame {

// Stands between two scenes while the new one loads.
class BackgroundCanvasView final : public Marrowvale::UI::CanvasView {
public:
    Platform::Ref<Platform::Picture> imageBackground;

    // The completion runs once the picture is seen, at the latest when the view is dismissed or destroyed.
    void Present(std::function<void()> completion);
    void Dismiss();

    void OnDestroyed() override { Dismiss(); }

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        CanvasView::Describe(self, visit);
        visit("picture", self.imageBackground);
    }
};

}  // namespace Metagame
