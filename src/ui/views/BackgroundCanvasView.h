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
    // Fades it out.
    void ForceDismiss();
    // Another picture, at once or fading in.
    void SetupImage(std::shared_ptr<const Platform::Sprite> picture, bool fades);
    // Since it was first presented.
    bool IsPresenting() const { return isPresenting; }

    void OnDestroyed() override { Dismiss(); }

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        CanvasView::Describe(self, visit);
        visit("picture", self.imageBackground);
    }

private:
    void Fade(float from, float to);

    bool isPresenting = false;
};

}  // namespace Metagame
