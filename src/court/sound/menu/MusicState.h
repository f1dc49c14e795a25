#pragma once

#include <cstdint>

namespace Audio {

// What the player does, as far as the music cares.
enum class MusicState : int32_t { None, DeckBuilding, MainMenu, SearchingForOpponent, SelectTour, Shop, Events, News };

}  // namespace Audio
