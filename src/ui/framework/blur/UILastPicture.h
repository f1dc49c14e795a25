#pragma once

#include "platform/stage/ui/drawing/CanvasGroup.h"
#include "platform/stage/ui/drawing/RawPicture.h"
#include "ui/framework/views/CanvasView.h"

namespace Marrowvale::UI {

// Keeps on the screen what is seen now, until what comes next has its camera and its pictures, and then fades.
class UILastPicture final : public CanvasView {
public:
    // To be called before the old screen goes.
    static void Keep(Platform::Engine& engine);

    void OnCreated() override;
    void OnFrame() override;

    FIELDS_AFTER(CanvasView, picture, group)

private:
    Platform::Ref<Platform::RawPicture> picture;
    Platform::Ref<Platform::CanvasGroup> group;
    int frames = 0;
};

}  // namespace Marrowvale::UI
