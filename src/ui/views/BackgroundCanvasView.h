#pragma once

#include <functional>

#include "stage/ui/drawing/Picture.h"
#include "ui/views/CanvasView.h"

namespace Metagame {

// Covers the screen with a picture while a new scene loads.
class BackgroundCanvasView final : public Marrowvale::UI::CanvasView {
public:
    Platform::Ref<Platform::Picture> imageBackground;

    // Shows the picture. Calls completion once the picture is on the screen, or earlier if the view is dismissed or
    // destroyed.
    void Present(std::function<void()> completion);
    void Dismiss();
    // Fades the picture out.
    void ForceDismiss();
    // Changes the picture. If `fades` is true, the new picture fades in.
    void SetupImage(std::shared_ptr<const Platform::Sprite> picture, bool fades);
    // Returns whether Present() has ever been called.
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
