#pragma once

#include "model/matches/TourConfig.h"
#include "screens/UIViewControllerFactory.h"
#include "screens/services/TourArenas.h"

namespace Marrowvale::UITourLoader {

enum class TourDownloadReason { Match, Replay, Preview };

// Opens a tour's arena. One that has to be downloaded shows on a popup of the screen how far it has come, where the
// player may also try again or give up: then only the cancellation hears of it.
void Load(UIViewControllerFactory& screens, UI::ViewController& screen, const Metagame::UITourInfoHolder& tour,
          TourDownloadReason reason, TourArenas::OnOpened complete, std::function<void()> cancel = {});
// The same for a tour that may have been taken out of the game.
void Load(UIViewControllerFactory& screens, UI::ViewController& screen, const std::string& tourId,
          TourDownloadReason reason, TourArenas::OnOpened complete, std::function<void()> cancel = {});

}  // namespace Marrowvale::UITourLoader
