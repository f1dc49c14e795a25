#pragma once

#include <map>

#include "screens/RequestWords.h"
#include "screens/UIViewControllerFactory.h"
#include "screens/hub/UIMainHubViewController.h"
#include "tests/app/GameWindow.h"

namespace App {

// Calls `visit` for each screen that can be opened in the hub. The arguments are the screen's name and a function that
// creates the screen.
template <class Visit>
void ForEveryScreen(GameWindow& window, Visit visit) {
    // Skip these screens, because they leave the hub, are part of another screen, or need a running event.
    static constexpr const char* NoScreens[] = {"LoginPassShop", "MainHub",         "Matchmaking", "NewPlayer",
                                                "RematchVersus", "TimeTrial",       "Tutorial",    "TutorialOverlay",
                                                "Wallet",        "TournamentRules", "Tournament"};
    // Arguments for the screens that need them, such as the card to show.
    std::map<std::string, std::vector<std::string>> about{{"CardInfo", {"racket-club"}},
                                                          {"ConsumableInfo", {"string-spring"}},
                                                          {"ConsumableSimpleInfo", {"string-spring"}},
                                                          {"ItemCompare", {"racket-club", "1", "racket-cannon", "1"}},
                                                          {"TourUnlock", {"5"}},
                                                          {"UpgradeItem", {"racket-club", "1"}}};
    const auto screens = [&] { return window.game->Initializer()->Screens()->ByName(); };
    for (const auto& entry : screens()) {
        const std::string& name = entry.first;
        if (name.empty() || std::ranges::find(NoScreens, name) != std::end(NoScreens)) continue;
        visit(name, [&]() -> Marrowvale::UI::ViewController& {
            Marrowvale::RequestWords words(window.Hub(), about[name]);
            return screens().at(name)(words);
        });
    }
}

// Opens each page of the hub and each screen of ForEveryScreen, and calls `look` with its name. Opens the same page or
// screen again as long as `look` returns true.
template <class Look>
void VisitEveryScreen(GameWindow& window, Look look) {
    using Marrowvale::HubTab;
    const auto visit = [&](const std::string& name, const auto& open) {
        for (bool again = true; std::exchange(again, false);) {
            while (auto* presented = window.Hub().PresentedViewController()) presented->Close();
            open();
            if constexpr (std::is_void_v<decltype(look(name))>) {
                look(name);
            } else {
                again = look(name);
            }
        }
    };
    for (const HubTab tab : {HubTab::Events, HubTab::LineUp, HubTab::Shop, HubTab::Guild, HubTab::Home})
        visit("page " + std::to_string(static_cast<int>(tab)), [&] { window.Hub().GoTo(tab); });
    ForEveryScreen(window, [&](const std::string& name, const auto& create) {
        visit(name, [&] { window.Hub().PresentViewController(create()); });
    });
}

}  // namespace App
