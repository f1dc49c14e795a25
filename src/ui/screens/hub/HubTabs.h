#pragma once

#include "ui/framework/tabs/TabBarViewController.h"

namespace Marrowvale {

class UIMainHubViewController;

// The hub's tabs, from left to right.
enum class HubTab { Events, LineUp, Home, Shop, Guild };
inline constexpr int HubTabCount = 5;

// Asks for the page of a tab. A package that has one adds its creator; until then the tab is locked.
template <HubTab Tab>
struct HubPageRequest {
    using Screen = UI::TabBarItemViewController;
    UIMainHubViewController& hub;
};

}  // namespace Marrowvale
