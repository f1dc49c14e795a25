#pragma once

#include <functional>

#include "stage/ui/drawing/Picture.h"
#include "ui/views/CanvasView.h"

namespace Metagame {

// Covers the screen with a picture while a new scene loads.
class BackgroundCanvasView final : public Marrowvale::UI::CanvasView {
public:
    Platform::Ref<Platform::Picture> imageBackground;

    // Calls completion once the picture is on the screen, or when the view is dismissed or destroyed before that.
    void Present(std::function<void()> completion);
    void Dismiss();
    // Fades the picture out.
    void ForceDismiss();
    // Changes the picture, either at once or by fading the new one in.
    void SetupImage(std::shared_ptr<const Platform::Sprite> picture, bool fades);
    // True from the first call of Present on.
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
