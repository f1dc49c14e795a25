#pragma once

#include "stage/ui/drawing/CanvasGroup.h"
#include "ui/wireframe/UILoadingViewController.h"

namespace Marrowvale::UI {

// Closes a loading screen: first fills the progress bar, then fades the loading screen out. Meanwhile, the player can
// already use the screen behind it.
class UILoadingFade final : public Platform::Behaviour {
public:
    void OnCreated() override;
    void OnFrame() override;

private:
    struct Progress;

    Platform::Ref<Platform::CanvasGroup> group;
    std::shared_ptr<Progress> progress;
    int frames = 0;
};

}  // namespace Marrowvale::UI
