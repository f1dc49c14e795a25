#pragma once

#include "screens/hub/UIMainHubViewController.h"
#include "ui/tabs/PagesViewController.h"

namespace Marrowvale {

class UIProfileHubView final : public UI::PagesView {};

// A player: his profile, and of the player himself his matches too.
class UIProfileHubViewController final : public UI::PagesViewController {
public:
    using ViewType = UIProfileHubView;

    UIProfileHubViewController(UIProfileHubView& view, UIMainHubViewController& mainHub, int initialTab)
        : PagesViewController(view, initialTab), mainHub(&mainHub) {}

    // None once that has gone.
    UIMainHubViewController* MainHubVc() const { return mainHub.Get(); }

private:
    const Platform::Ref<UIMainHubViewController> mainHub;
};

}  // namespace Marrowvale
