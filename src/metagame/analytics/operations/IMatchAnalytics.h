#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "ecs/components/Team.h"
#include "match/data/PlayerProfile.h"

namespace Metagame {
struct PlayerItemInfo;
class PlayerTournamentInfo;
}  // namespace Metagame

namespace Analytics {

// The result of a match, and how it changed the player's balance.
struct MatchOutcome {
    float score = 0.0f;  // the points of the player who lost
    bool forfeited = false;
    int32_t softCurrency = 0;
    int32_t hardCurrency = 0;
};

struct Balance {
    std::string tourId;
    int32_t trophies = 0;
    int64_t softCurrency = 0;
    int32_t hardCurrency = 0;
};

// The result of one point. "Player" means the player of this device.
struct PointResult {
    Gameplay::Team winnerTeam = Gameplay::Team::None;
    Gameplay::Team playerTeam = Gameplay::Team::None;
    bool winnerPoint = false;  // whether the point was a winner: the last ball landed in bounds
    int32_t playerPoints = 0;
    int32_t opponentPoints = 0;
    int32_t ballScore = 0;
    int32_t rallyLength = 0;
};

// Analytics events about matches.
class IMatchAnalytics {
public:
    using Profile = Gameplay::PlayerMatchmakingProfile;

    virtual ~IMatchAnalytics() = default;

    // The next three functions store the data of the current match, which is added to later events. If `region` is
    // empty, the region of the previous match is kept.
    virtual void SetMatchMemory(int32_t tourNumber, const std::string& matchId, const std::string& region,
                                const std::string& playerGameId, const std::string& opponentPublicId) {}
    virtual void SetTournamentMatchMemory(const std::string& matchId, const std::string& region,
                                          const std::string& playerGameId, const std::string& opponentPublicId) {}
    virtual void SetFriendMatchMemory(int32_t tourNumber, const std::string& matchId, const std::string& region,
                                      const std::string& playerGameId, const std::string& opponentPublicId) {}
    virtual void ResetMatchMemory() {}

    virtual void StartMatchEvent(int32_t tourNumber, const std::string& matchId, const Profile& player,
                                 const Profile& opponent) {}
    virtual void StartTournamentMatchEvent(const Metagame::PlayerTournamentInfo& tournament, const std::string& matchId,
                                           const Profile& player, const Profile& opponent) {}
    virtual void StartFriendMatchEvent(int32_t tourNumber, const std::string& matchId, const Profile& player,
                                       const Profile& opponent) {}

    // Call the next four functions after the caches have been updated with the match's result. `opponentMu` and
    // `opponentSigma` are the mean and the standard deviation of the opponent's skill rating after the match.
    virtual void WonMatch(const Profile& player, const Profile& opponent, const MatchOutcome& outcome,
                          int32_t opponentMu, int32_t opponentSigma) {}
    virtual void LostMatch(const Profile& player, const Profile& opponent, const MatchOutcome& outcome,
                           int32_t opponentMu, int32_t opponentSigma) {}
    virtual void WonTournamentMatch(const Metagame::PlayerTournamentInfo& tournament, const Profile& player,
                                    const Profile& opponent, const MatchOutcome& outcome) {}
    virtual void LostTournamentMatch(const Metagame::PlayerTournamentInfo& tournament, const Profile& player,
                                     const Profile& opponent, const MatchOutcome& outcome) {}
    virtual void MatchCancelled() {}
    // Reports the player's balance according to the caches and according to the back-end, so that differences can be
    // found. `changes` is the effect of the match, and `now` is the back-end's balance after it. Call this before the
    // caches are updated with the match's result.
    virtual void CurrencyReSyncEvent(const Balance& changes, const Balance& now, bool won) {}
    virtual void ConsumedItem(const Metagame::PlayerItemInfo& item, const std::string& location) {}

    virtual void UserMinimizedMatch() {}
    virtual void UserReconnectedToMatch() {}
    virtual void UserDisconnectedFromMatch() {}
    virtual void GameplayNeedRestart() {}

    virtual void ClickedRematch(const std::string& tourId, bool wonMatch, int32_t myPoints, int32_t theirPoints) {}
    // `location` is "gameplay" or "endScreen".
    virtual void SendEmoji(const std::string& location, const std::string& emojiName, int32_t playerScore,
                           int32_t opponentScore) {}

    virtual void PointHappenedEvent(const PointResult& point) {}
    virtual void TapToMoveEvent(Platform::Vector3 position, Platform::Vector3 target,
                                const std::vector<Platform::Vector3>& opponents) {}
    virtual void MissedStroke(float fpsAverage, bool validTrajectory, bool isVolley) {}

    // All times are in milliseconds. Latency is the round-trip time to the match server, measured once per `period`.
    // ReceivePositionWaitTime is the time from the player's stroke until the match server reports that the opponent is
    // receiving the ball.
    virtual void GameplayLatency(const std::vector<int16_t>& samples, int32_t period) {}
    virtual void ReceivePositionWaitTime(const std::vector<int32_t>& samples) {}
    virtual void GameplayFramerate(const std::vector<float>& samples) {}

    // For a ball or a player, `serializedState` is the entity's state in Base64. For a game state, it only lists the
    // indices of the entity's components.
    virtual void DebugBallState(const std::string& serializedState) {}
    virtual void DebugPlayerState(int32_t playerIndex, const std::string& serializedState) {}
    virtual void DebugGameState(const std::string& serializedState) {}
};

}  // namespace Analytics
