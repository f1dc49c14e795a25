#pragma once

#include <map>

#include "screens/RequestWords.h"
#include "screens/UIViewControllerFactory.h"
#include "screens/hub/UIMainHubViewController.h"
#include "tests/app/GameWindow.h"

namespace App {

// Shows each page of the hub, and each screen that can be opened there by its name, one after the other.
template <class Look>
void VisitEveryScreen(GameWindow& window, Look look) {
    using Marrowvale::HubTab;
    // They lead away from the hub, are parts of other screens, or are about an event that has to be there.
    static constexpr const char* NoScreens[] = {"LoginPassShop", "MainHub",         "Matchmaking", "NewPlayer",
                                                "RematchVersus", "TimeTrial",       "Tutorial",    "TutorialOverlay",
                                                "Wallet",        "TournamentRules", "Tournament"};
    // What some screens are about has to be named.
    std::map<std::string, std::vector<std::string>> about{{"CardInfo", {"racket-club"}},
                                                          {"ConsumableInfo", {"string-spring"}},
                                                          {"ConsumableSimpleInfo", {"string-spring"}},
                                                          {"ItemCompare", {"racket-club", "1", "racket-cannon", "1"}},
                                                          {"TourUnlock", {"5"}},
                                                          {"UpgradeItem", {"racket-club", "1"}}};
    Marrowvale::UIMainHubViewController& hub = window.Hub();
    const auto closeAll = [&] {
        while (auto* presented = hub.PresentedViewController()) presented->Close();
    };
    for (const HubTab tab : {HubTab::Events, HubTab::LineUp, HubTab::Shop, HubTab::Guild, HubTab::Home}) {
        closeAll();
        hub.GoTo(tab);
        look("page " + std::to_string(static_cast<int>(tab)));
    }
    for (const auto& [name, create] : window.game->Initializer()->Screens()->ByName()) {
        if (name.empty() || std::ranges::find(NoScreens, name) != std::end(NoScreens)) continue;
        closeAll();
        Marrowvale::RequestWords words(hub, about[name]);
        hub.PresentViewController(create(words));
        look(name);
    }
}

}  // namespace App
