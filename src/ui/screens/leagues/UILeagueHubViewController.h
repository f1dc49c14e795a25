#pragma once

#include "ui/framework/tabs/PagesViewController.h"

namespace Marrowvale {

class UILeagueHubView final : public UI::PagesView {};

// The rankings: a page for each that there is.
class UILeagueHubViewController final : public UI::PagesViewController {
public:
    using ViewType = UILeagueHubView;
    using PagesViewController::PagesViewController;
};

}  // namespace Marrowvale
