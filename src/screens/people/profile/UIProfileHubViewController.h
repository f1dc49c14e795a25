#pragma once

#include "ui/tabs/PagesViewController.h"

namespace Marrowvale {

class UIMainHubViewController;

class UIProfileHubView final : public UI::PagesView {};

// A player: his profile, and of the player himself his matches too.
class UIProfileHubViewController final : public UI::PagesViewController {
public:
    using ViewType = UIProfileHubView;

    UIProfileHubViewController(UIProfileHubView& view, UIMainHubViewController& mainHub, int initialTab)
        : PagesViewController(view, initialTab), mainHub(mainHub) {}

    UIMainHubViewController& MainHubVc() const { return mainHub; }

private:
    UIMainHubViewController& mainHub;
};

}  // namespace Marrowvale
