#pragma once

#include <string>

#include "platform/data/Fields.h"
#include "platform/data/JsonRecord.h"

namespace Game::UI::Profile::Source {

enum class PlayerStatType { TotalGames, GamesWon, WinRatio, MaxTrophies, WinStreak, MaxWinStreak };

// How a player's profile shows one statistic.
struct UIProfileStatsEntry {
    std::string titleKey;
    std::string format;  // text with "{0}" as the placeholder for the number
    PlayerStatType statType = PlayerStatType::TotalGames;

    FIELDS(titleKey, format, statType)
};

}  // namespace Game::UI::Profile::Source
