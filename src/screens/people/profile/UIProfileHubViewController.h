#pragma once

#include "screens/hub/UIMainHubViewController.h"
#include "ui/tabs/PagesViewController.h"

namespace Marrowvale {

class UIProfileHubView final : public UI::PagesView {};

// The pages about a player: their profile and, for the user's own profile, their past matches.
class UIProfileHubViewController final : public UI::PagesViewController {
public:
    using ViewType = UIProfileHubView;

    UIProfileHubViewController(UIProfileHubView& view, UIMainHubViewController& mainHub, int initialTab)
        : PagesViewController(view, initialTab), mainHub(&mainHub) {}

    // Returns null once the hub has been destroyed.
    UIMainHubViewController* MainHubVc() const { return mainHub.Get(); }

private:
    const Platform::Ref<UIMainHubViewController> mainHub;
};

}  // namespace Marrowvale
