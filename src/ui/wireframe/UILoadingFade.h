#pragma once

#include "stage/ui/drawing/CanvasGroup.h"
#include "ui/wireframe/UILoadingViewController.h"

namespace Marrowvale::UI {

// Ends a loading screen: fills its bar, then fades the loading screen out. The player can already use the screen
// behind.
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
