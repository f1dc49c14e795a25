#pragma once

#include <string>

#include "platform/data/Fields.h"
#include "platform/data/JsonRecord.h"

namespace Game::UI::Profile::Source {

enum class PlayerStatType { TotalGames, GamesWon, WinRatio, MaxTrophies, WinStreak, MaxWinStreak };

// How a player's profile shows one number.
struct UIProfileStatsEntry {
    std::string titleKey;
    std::string format;  // "{0}" stands for the number
    PlayerStatType statType = PlayerStatType::TotalGames;

    FIELDS(titleKey, format, statType)
};

}  // namespace Game::UI::Profile::Source
