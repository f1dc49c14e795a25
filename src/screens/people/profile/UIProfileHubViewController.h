#pragma once

#include "screens/hub/UIMainHubViewController.h"
#include "ui/tabs/PagesViewController.h"

namespace Marrowvale {

class UIProfileHubView final : public UI::PagesView {};

// The tabbed screen about a player. It shows the player's profile and, if this is the user's own profile, also their
// past matches.
class UIProfileHubViewController final : public UI::PagesViewController {
public:
    using ViewType = UIProfileHubView;

    UIProfileHubViewController(UIProfileHubView& view, UIMainHubViewController& mainHub, int initialTab)
        : PagesViewController(view, initialTab), mainHub(&mainHub) {}

    // Returns null once the main hub has been destroyed.
    UIMainHubViewController* MainHubVc() const { return mainHub.Get(); }

private:
    const Platform::Ref<UIMainHubViewController> mainHub;
};

}  // namespace Marrowvale
