#pragma once

#include "screens/hub/IUninterrupted.h"
#include "ui/tabs/PagesViewController.h"

namespace Marrowvale {

class UILeagueHubView final : public UI::PagesView {};

// The rankings: a page for each that there is.
class UILeagueHubViewController final : public UI::PagesViewController, public IUninterrupted {
public:
    using ViewType = UILeagueHubView;
    using PagesViewController::PagesViewController;
};

}  // namespace Marrowvale
