#pragma once

#include "model/matches/TourConfig.h"
#include "screens/UIViewControllerFactory.h"
#include "screens/services/TourArenas.h"

namespace Marrowvale::UITourLoader {

enum class TourDownloadReason { Match, Replay, Preview };

// Loads the arena in which the matches of `tour` take place, and passes it to `complete`. If the arena must be
// downloaded first, a popup over `screen` shows the progress and lets the player retry or cancel. If the player
// cancels, `cancel` is called instead of `complete`.
void Load(UIViewControllerFactory& screens, UI::ViewController& screen, const Metagame::UITourInfoHolder& tour,
          TourDownloadReason reason, TourArenas::OnOpened complete, std::function<void()> cancel = {});
// Loads the arena of the tour with this id. The tour may no longer exist, for example if the player opens the replay of
// an old match. If its arena no longer exists either, loads the arena of the last tour instead.
void Load(UIViewControllerFactory& screens, UI::ViewController& screen, const std::string& tourId,
          TourDownloadReason reason, TourArenas::OnOpened complete, std::function<void()> cancel = {});

}  // namespace Marrowvale::UITourLoader
