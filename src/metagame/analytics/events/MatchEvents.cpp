#include <limits>
#include <numeric>

#include "metagame/analytics/AnalyticsText.h"
#include "metagame/analytics/AppAnalytics.h"

namespace Analytics {

namespace {

constexpr const char* TourMatchType = "BetMatch";
constexpr const char* TournamentMatchType = "TournamentMatch";
constexpr const char* FriendMatchType = "FriendMatch";

// Adds two amounts of gems. Wraps around on overflow, like the 32-bit numbers in the back-end.
int32_t Sum(int32_t a, int32_t b) { return static_cast<int32_t>(static_cast<uint32_t>(a) + static_cast<uint32_t>(b)); }

Marrowvale::AnalyticsParameters Trophies(const IMatchAnalytics::Profile& me, const IMatchAnalytics::Profile& opponent) {
    return {{"PlayerTrophies", me.Trophies}, {"OpponentTrophies", opponent.Trophies}};
}

Marrowvale::AnalyticsParameters RatingsBefore(const IMatchAnalytics::Profile& me,
                                              const IMatchAnalytics::Profile& opponent) {
    return {{"PlayerMuBefore", me.Mu},
            {"PlayerSigmaBefore", me.Sigma},
            {"OpponentMuBefore", opponent.Mu},
            {"OpponentSigmaBefore", opponent.Sigma}};
}

template <class Sample>
Sample Mean(Sample sum, size_t count) {
    return count ? sum / static_cast<Sample>(count) : Sample();
}

}  // namespace

void AppAnalytics::Remember(const char* matchType, int32_t tour, const std::string& matchId,
                            const std::string& matchRegion, const std::string& gameId, const std::string& opponentId) {
    if (!matchRegion.empty()) region = matchRegion;
    match = {matchId, opponentId, matchType, gameId, tour, Now()};
}
void AppAnalytics::SetMatchMemory(int32_t tourNumber, const std::string& matchId, const std::string& matchRegion,
                                  const std::string& playerGameId, const std::string& opponentPublicId) {
    Remember(TourMatchType, tourNumber, matchId, matchRegion, playerGameId, opponentPublicId);
}
void AppAnalytics::SetTournamentMatchMemory(const std::string& matchId, const std::string& matchRegion,
                                            const std::string& playerGameId, const std::string& opponentPublicId) {
    Remember(TournamentMatchType, 0, matchId, matchRegion, playerGameId, opponentPublicId);
}
void AppAnalytics::SetFriendMatchMemory(int32_t tourNumber, const std::string& matchId, const std::string& matchRegion,
                                        const std::string& playerGameId, const std::string& opponentPublicId) {
    Remember(FriendMatchType, tourNumber, matchId, matchRegion, playerGameId, opponentPublicId);
}
void AppAnalytics::ResetMatchMemory() { match = {}; }

AppAnalytics::Parameters AppAnalytics::RememberedMatch() const {
    return {{"MatchId", match.id}, {"MatchType", match.type}};
}

AppAnalytics::Parameters AppAnalytics::GetMatchParameters(const std::string& matchId, const Profile& me,
                                                          const Profile& opponent) const {
    return Parameters({{"MatchId", matchId}, {"MatchCount", player.TotalMatches()}, {"MatchType", match.type}})
        .Add(Trophies(me, opponent))
        .Add({{"OpponentId", opponent.PlayerId}, {"HighestUnlockedTour", HighestTour().TourNumber}})
        .Add(PlayerLeague())
        .Add({{"Region", Region()}});
}

void AppAnalytics::StartMatchEvent(int32_t tourNumber, const std::string& matchId, const Profile& me,
                                   const Profile& opponent) {
    SendEvent("StartMatch", GetMatchParameters(matchId, me, opponent).Add({{"Tour", tourNumber}}));
}

void AppAnalytics::StartTournamentMatchEvent(const Metagame::PlayerTournamentInfo& tournament,
                                             const std::string& matchId, const Profile& me, const Profile& opponent) {
    SendEvent("StartMatch", GetMatchParameters(matchId, me, opponent).Add(TournamentTerms(tournament)));
}

void AppAnalytics::StartFriendMatchEvent(int32_t tourNumber, const std::string& matchId, const Profile& me,
                                         const Profile& opponent) {
    const Parameters parameters =
        Parameters({{"MatchId", matchId},
                    {"MatchCount", player.TotalMatches()},
                    {"Tour", tourNumber},
                    {"MatchType", match.type}})
            .Add(Trophies(me, opponent))
            .Add({{"OpponentId", opponent.PlayerId}, {"HighestUnlockedTour", HighestTour().TourNumber}});
    SendEvent("StartMatch", parameters);
    if (player.TotalMatches() == 0) SendEvent("StartMatchFirst", parameters);
}

AppAnalytics::Parameters AppAnalytics::MatchProgress() const {
    return Parameters({{"ElapsedTime", Now() - match.start},
                       {"MatchCount", player.TotalMatches()},
                       {"Tour", match.tour},
                       {"HighestUnlockedTour", HighestTour().TourNumber}})
        .Add(PlayerLeague());
}

void AppAnalytics::WonMatch(const Profile& me, const Profile& opponent, const MatchOutcome& outcome, int32_t opponentMu,
                            int32_t opponentSigma) {
    SendEvent("WonMatch", RememberedMatch()
                              .Add({{"OpponentScore", outcome.score}, {"OpponentAbandoned", outcome.forfeited}})
                              .Add(MatchProgress())
                              .Add({{"Region", Region()}})
                              .Add(Trophies(me, opponent))
                              .Add({{"PlayerMu", player.EloMu()}, {"PlayerSigma", player.EloSigma()}})
                              .Add(RatingsBefore(me, opponent))
                              .Add({{"OpponentMu", opponentMu}, {"OpponentSigma", opponentSigma}}));
    CoinsVariation(outcome.softCurrency, "MatchWon");
    if (outcome.hardCurrency != 0) GemsVariation(outcome.hardCurrency, "MatchCost");
}

void AppAnalytics::LostMatch(const Profile& me, const Profile& opponent, const MatchOutcome& outcome,
                             int32_t opponentMu, int32_t opponentSigma) {
    const Parameters parameters = RememberedMatch()
                                      .Add({{"PlayerScore", outcome.score}})
                                      .Add(MatchProgress())
                                      .Add({{"Region", Region()}})
                                      .Add(Trophies(me, opponent))
                                      .Add({{"PlayerMu", player.EloMu()},
                                            {"PlayerSigma", player.EloSigma()},
                                            {"OpponentMu", opponentMu},
                                            {"OpponentSigma", opponentSigma}})
                                      .Add(RatingsBefore(me, opponent));
    if (outcome.forfeited) SendEvent("AbandonedMatch", parameters);
    SendEvent("LostMatch", parameters);
    CoinsVariation(outcome.softCurrency, "MatchLost");
    if (outcome.hardCurrency != 0) GemsVariation(outcome.hardCurrency, "MatchCost");
}

void AppAnalytics::WonTournamentMatch(const Metagame::PlayerTournamentInfo& tournament, const Profile& me,
                                      const Profile& opponent, const MatchOutcome& outcome) {
    SendEvent("WonMatch", RememberedMatch()
                              .Add(TournamentTerms(tournament))
                              .Add({{"OpponentScore", outcome.score}, {"OpponentAbandoned", outcome.forfeited}})
                              .Add(MatchProgress())
                              .Add(Trophies(me, opponent))
                              .Add({{"Region", Region()}}));
    CoinsVariation(outcome.softCurrency, "MatchWon");
    if (outcome.hardCurrency != 0) GemsVariation(outcome.hardCurrency, "MatchCost");
}

void AppAnalytics::LostTournamentMatch(const Metagame::PlayerTournamentInfo& tournament, const Profile& me,
                                       const Profile& opponent, const MatchOutcome& outcome) {
    const Parameters parameters = TournamentTerms(tournament)
                                      .Add(RememberedMatch())
                                      .Add({{"PlayerScore", outcome.score}})
                                      .Add(MatchProgress())
                                      .Add(Trophies(me, opponent))
                                      .Add({{"Region", Region()}});
    if (outcome.forfeited) SendEvent("AbandonedMatch", parameters);
    SendEvent("LostMatch", parameters);
    CoinsVariation(outcome.softCurrency, "MatchLost");
    if (outcome.hardCurrency != 0) GemsVariation(outcome.hardCurrency, "MatchCost");
}

void AppAnalytics::MatchCancelled() {
    SendEvent("MatchCancelled", RememberedMatch().Add({{"Region", Region()}}));
    ResetMatchMemory();
}

// Doesn't subtract the entry fee, because `changes` already contains it.
AppAnalytics::ExpectedBalance AppAnalytics::GetExpectedCurrencyVariationForMatchType(const Balance& changes) const {
    if (!match.type) return {};
    return {player.SoftCurrency() + changes.softCurrency, Sum(player.HardCurrency(), changes.hardCurrency)};
}

void AppAnalytics::CurrencyReSyncEvent(const Balance& changes, const Balance& now, bool) {
    if (match.type == FriendMatchType) return;
    const ExpectedBalance expected = GetExpectedCurrencyVariationForMatchType(changes);
    SendEvent("CurrencyResync", Parameters({{"LocalSoft", player.SoftCurrency()},
                                            {"LocalHard", player.HardCurrency()},
                                            {"LocalTrophies", player.Trophies()},
                                            {"RemoteSoft", now.softCurrency},
                                            {"RemoteHard", now.hardCurrency},
                                            {"RemoteTrophies", now.trophies},
                                            {"RemoteDiffSoft", changes.softCurrency},
                                            {"RemoteDiffHard", changes.hardCurrency},
                                            {"RemoteDiffTrophies", changes.trophies}})
                                    .Add(RememberedMatch())
                                    .Add({{"ExpectedLocalSoft", expected.soft},
                                          {"ExpectedLocalHard", expected.hard},
                                          {"TourId", changes.tourId}}));
}

void AppAnalytics::ConsumedItem(const Metagame::PlayerItemInfo&, const std::string& location) {
    SendCard("Consumption", location);
}

AppAnalytics::Parameters AppAnalytics::InMatch() const {
    return RememberedMatch()
        .Add({{"MatchCount", player.TotalMatches()}, {"Tour", match.tour}})
        .Add(PlayerLeague())
        .Add({{"Region", Region()}});
}
void AppAnalytics::UserMinimizedMatch() { SendEvent("UserLeftMatch", InMatch()); }
void AppAnalytics::UserReconnectedToMatch() { SendEvent("UserReconnectedToMatch", InMatch()); }
void AppAnalytics::UserDisconnectedFromMatch() { SendEvent("UserLostConnectionToMatch", InMatch()); }
void AppAnalytics::GameplayNeedRestart() { SendEvent("GameplayNeedRestart", InMatch()); }

void AppAnalytics::ClickedRematch(const std::string& tourId, bool wonMatch, int32_t myPoints, int32_t theirPoints) {
    SendEvent(
        "ClickedRematch",
        Parameters({{"TourId", tourId},
                    {"WonMatch", wonMatch},
                    {"PlayerPoints", myPoints},
                    {"OpponentPoints", theirPoints},
                    {"MatchId", match.id}})
            .Add(PlayerLeague())
            .Add({{"Mu", player.EloMu()}, {"Sigma", player.EloSigma()}, {"Region", Region()}, {"Ping", Pings()}}));
}

void AppAnalytics::SendEmoji(const std::string& location, const std::string& emojiName, int32_t playerScore,
                             int32_t opponentScore) {
    SendEvent("SendEmoji", Parameters({{"Location", location},
                                       {"EmojiName", emojiName},
                                       {"MatchId", match.id},
                                       {"PlayerScore", playerScore},
                                       {"OpponentScore", opponentScore},
                                       {"MatchCount", player.TotalMatches()},
                                       {"HighestUnlockedTour", HighestTour().TourId}})
                               .Add(PlayerLeague()));
}

void AppAnalytics::MissedStroke(float fpsAverage, bool validTrajectory, bool isVolley) {
    SendEvent(
        "MissedStroke",
        {{"MatchId", match.id}, {"FPSAvg", fpsAverage}, {"ValidTrajectory", validTrajectory}, {"IsVolley", isVolley}});
}

void AppAnalytics::GameplayLatency(const std::vector<int16_t>& samples, int32_t period) {
    SendEvent(
        "GameplayLatency",
        {{"MatchId", match.id}, {"SamplingPeriodMs", period}, {"Region", Region()}, {"Sample", SampleText(samples)}});
    const int64_t total = std::accumulate(samples.begin(), samples.end(), int64_t{0});
    SendEvent("GameplayLatencyAvg",
              {{"MatchId", match.id}, {"Latency", Mean(total, samples.size())}, {"Region", Region()}});
}

void AppAnalytics::ReceivePositionWaitTime(const std::vector<int32_t>& samples) {
    const int64_t total = std::accumulate(samples.begin(), samples.end(), int64_t{0});
    SendEvent("ReceivePositionWaitTime", {{"MatchId", match.id},
                                          {"WaitSamples", SampleText(samples)},
                                          {"WaitTimeAvg", Mean(total, samples.size())},
                                          {"TotalWaitTime", total},
                                          {"Region", Region()}});
}

void AppAnalytics::GameplayFramerate(const std::vector<float>& samples) {
    float least = std::numeric_limits<float>::max();
    for (const float sample : samples) least = std::min(least, sample);
    const float total = std::accumulate(samples.begin(), samples.end(), 0.0f);
    SendEvent("GameplayFramerate", {{"MatchId", match.id},
                                    {"FixedDeltaTime", FixedStep()},
                                    {"FPSAvg", Mean(total, samples.size())},
                                    {"FPSMin", least},
                                    {"FPSSamples", SampleText(samples)},
                                    {"Tour", match.tour},
                                    {"Quality", qualityName()}});
}

void AppAnalytics::DebugBallState(const std::string& serializedState) {
    SendEvent("DebugBallState", {{"SerializedState", serializedState}});
}
void AppAnalytics::DebugPlayerState(int32_t playerIndex, const std::string& serializedState) {
    SendEvent("DebugPlayerState", {{"SerializedState", serializedState}, {"Player", std::to_string(playerIndex)}});
}
void AppAnalytics::DebugGameState(const std::string& serializedState) {
    SendEvent("DebugGameState", {{"SerializedState", serializedState}});
}

}  // namespace Analytics
