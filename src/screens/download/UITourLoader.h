#pragma once

#include "model/matches/TourConfig.h"
#include "screens/UIViewControllerFactory.h"
#include "screens/services/TourArenas.h"

namespace Marrowvale::UITourLoader {

enum class TourDownloadReason { Match, Replay, Preview };

// Opens a tour's arena. If the arena must be downloaded first, a popup over the screen shows the progress and lets the
// player retry or cancel. After a cancellation, only cancel is called.
void Load(UIViewControllerFactory& screens, UI::ViewController& screen, const Metagame::UITourInfoHolder& tour,
          TourDownloadReason reason, TourArenas::OnOpened complete, std::function<void()> cancel = {});
// Opens a tour's arena by the tour's id, even if the tour has been removed from the game.
void Load(UIViewControllerFactory& screens, UI::ViewController& screen, const std::string& tourId,
          TourDownloadReason reason, TourArenas::OnOpened complete, std::function<void()> cancel = {});

}  // namespace Marrowvale::UITourLoader
