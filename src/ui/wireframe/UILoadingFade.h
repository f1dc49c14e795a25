#pragma once

#include "stage/ui/drawing/CanvasGroup.h"
#include "ui/wireframe/UILoadingViewController.h"

namespace Marrowvale::UI {

// The end of a loading screen: its bar fills, and it fades from what has come behind it, which can be touched at once.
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
