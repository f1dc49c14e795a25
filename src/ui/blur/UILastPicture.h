#pragma once

#include "stage/ui/drawing/CanvasGroup.h"
#include "stage/ui/drawing/RawPicture.h"
#include "ui/views/CanvasView.h"

namespace Marrowvale::UI {

// Covers the change to another screen with a screenshot of the old one. Once the next screen has set up its camera and
// loaded its pictures, the screenshot fades out.
class UILastPicture final : public CanvasView {
public:
    // Takes a screenshot and shows it. Call this before you hide the old screen.
    static void Keep(Platform::Engine& engine);
    // Like Keep(), for use before a loading screen. The screenshot covers the loading screen for half a second, so that
    // a short loading screen never flashes up.
    static void KeepBeforeLoading(Platform::Engine& engine);
    // Call this when loading has finished. If the screenshot still covers the loading screen, returns true and keeps
    // the screenshot until the next screen is ready.
    static bool HidesLoading(Platform::Engine& engine);

    void OnCreated() override;
    void OnFrame() override;

    FIELDS_AFTER(CanvasView, picture, group)

private:
    Platform::Ref<Platform::RawPicture> picture;
    Platform::Ref<Platform::CanvasGroup> group;
    static constexpr int FramesToPrepare = 8;
    int frames = FramesToPrepare;  // frames until it fades; more if files are still loading
    int shown = 0;
};

}  // namespace Marrowvale::UI
