#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "match/data/PlayerProfile.h"

namespace Metagame {
struct PlayerItemInfo;
class PlayerTournamentInfo;
}  // namespace Metagame

namespace Analytics {

// What a match tells of itself to whoever wants to know how people play.
class IMatchAnalytics {
public:
    using Profile = Gameplay::PlayerMatchmakingProfile;

    struct Balance {
        std::string tourId;
        int32_t trophies = 0;
        int64_t softCurrency = 0;
        int32_t hardCurrency = 0;
    };
    // One side's result as the events have it.
    struct Outcome {
        float score = 0.0f;  // of who lost
        bool forfeited = false;
        int32_t softCurrency = 0;
        int32_t hardCurrency = 0;
    };

    virtual ~IMatchAnalytics() = default;

    virtual void WonMatch(const Profile& player, const Profile& opponent, const Outcome& outcome,
                          int32_t opponentMu, int32_t opponentSigma) = 0;
    virtual void LostMatch(const Profile& player, const Profile& opponent, const Outcome& outcome,
                           int32_t opponentMu, int32_t opponentSigma) = 0;
    virtual void WonTournamentMatch(const Metagame::PlayerTournamentInfo& tournament, const Profile& player,
                                    const Profile& opponent, const Outcome& outcome) = 0;
    virtual void LostTournamentMatch(const Metagame::PlayerTournamentInfo& tournament, const Profile& player,
                                     const Profile& opponent, const Outcome& outcome) = 0;
    virtual void TourUnlocked(int32_t tourNumber, int32_t minTrophies, int32_t trophies) = 0;
    virtual void ConsumedItem(const Metagame::PlayerItemInfo& item, const std::string& source) = 0;
    virtual void TrophiesVariation(int32_t trophies, int32_t change) = 0;
    virtual void CoinsVariation(int32_t change, const std::string& source) = 0;
    // What the result changes, and what the player had by his own account.
    virtual void CurrencyReSyncEvent(const Balance& changes, const Balance& now, bool won) = 0;

    virtual void TutorialStepCompleted(const std::string& step) = 0;
    virtual void TutorialWinScreen() = 0;
    virtual void TutorialWonMatch(int32_t opponentScore, int32_t coins) = 0;
    virtual void TutorialLostMatch(int32_t score, int32_t coins) = 0;

    virtual void MatchCancelled() = 0;
    virtual void UserDisconnectedFromMatch() = 0;
    virtual void UserReconnectedToMatch() = 0;
    virtual void UserMinimizedMatch() = 0;
    virtual void GameplayNeedRestart() = 0;
    // In milliseconds, one for each stroke that a client waited for.
    virtual void ReceivePositionWaitTime(const std::vector<int32_t>& samples) = 0;
    virtual void ResetMatchMemory() = 0;
};

}  // namespace Analytics
