#pragma once

#include <cstdint>

namespace Audio {

// The parts of the game, each of which can have its own music.
enum class MusicState : int32_t { None, DeckBuilding, MainMenu, SearchingForOpponent, SelectTour, Shop, Events, News };

}  // namespace Audio
