#pragma once

#include "stage/ui/drawing/CanvasGroup.h"
#include "stage/ui/drawing/RawPicture.h"
#include "ui/views/CanvasView.h"

namespace Marrowvale::UI {

// Keeps on the screen what is seen now, until what comes next has its camera and its pictures, and then fades.
class UILastPicture final : public CanvasView {
public:
    // To be called before the old screen goes.
    static void Keep(Platform::Engine& engine);
    // The same before a loading screen, which may have little to do: then it had better not flash up.
    static void KeepBeforeLoading(Platform::Engine& engine);
    // That screen has done. True when nobody has seen it yet: then the picture stays for what comes instead.
    static bool HidesLoading(Platform::Engine& engine);

    void OnCreated() override;
    void OnFrame() override;

    FIELDS_AFTER(CanvasView, picture, group)

private:
    Platform::Ref<Platform::RawPicture> picture;
    Platform::Ref<Platform::CanvasGroup> group;
    static constexpr int FramesToPrepare = 8;
    int frames = FramesToPrepare;  // until it fades, if the files of the next screen are there
    int shown = 0;
};

}  // namespace Marrowvale::UI
