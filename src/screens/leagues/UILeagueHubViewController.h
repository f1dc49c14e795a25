#pragma once

#include "screens/hub/IUninterrupted.h"
#include "ui/tabs/PagesViewController.h"

namespace Marrowvale {

class UILeagueHubView final : public UI::PagesView {};

// The screen for rankings, with one page per ranking.
class UILeagueHubViewController final : public UI::PagesViewController, public IUninterrupted {
public:
    using ViewType = UILeagueHubView;
    using PagesViewController::PagesViewController;
};

}  // namespace Marrowvale
