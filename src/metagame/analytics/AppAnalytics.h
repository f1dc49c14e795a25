#pragma once

#include <functional>
#include <memory>
#include <optional>

#include "core/reports/AnalyticsParameters.h"
#include "metagame/analytics/IAppAnalytics.h"
#include "metagame/caches/CacheCollection.h"

namespace Analytics {

// Sends analytics events to the AnalyticsManager, together with data about the player from the caches. Each source file
// in `events/` implements one group of events.
class AppAnalytics final : public IAppAnalytics {
public:
    using PlayerTournament = Metagame::PlayerTournamentInfo;

    // Adds the player's id to all later events. The caches may still be empty, because the id comes from the player's
    // account. `qualityName` returns the name of the current graphics quality.
    AppAnalytics(
        Platform::Engine& engine, std::shared_ptr<const Metagame::CacheCollection> caches,
        std::function<std::string()> qualityName = [] { return std::string(); });

    // Implements IMatchAnalytics.
    void SetMatchMemory(int32_t tourNumber, const std::string& matchId, const std::string& region,
                        const std::string& playerGameId, const std::string& opponentPublicId) override;
    void SetTournamentMatchMemory(const std::string& matchId, const std::string& region,
                                  const std::string& playerGameId, const std::string& opponentPublicId) override;
    void SetFriendMatchMemory(int32_t tourNumber, const std::string& matchId, const std::string& region,
                              const std::string& playerGameId, const std::string& opponentPublicId) override;
    void ResetMatchMemory() override;
    void StartMatchEvent(int32_t tourNumber, const std::string& matchId, const Profile& player,
                         const Profile& opponent) override;
    void StartTournamentMatchEvent(const Metagame::PlayerTournamentInfo& tournament, const std::string& matchId,
                                   const Profile& player, const Profile& opponent) override;
    void StartFriendMatchEvent(int32_t tourNumber, const std::string& matchId, const Profile& player,
                               const Profile& opponent) override;
    void WonMatch(const Profile& player, const Profile& opponent, const MatchOutcome& outcome, int32_t opponentMu,
                  int32_t opponentSigma) override;
    void LostMatch(const Profile& player, const Profile& opponent, const MatchOutcome& outcome, int32_t opponentMu,
                   int32_t opponentSigma) override;
    void WonTournamentMatch(const Metagame::PlayerTournamentInfo& tournament, const Profile& player,
                            const Profile& opponent, const MatchOutcome& outcome) override;
    void LostTournamentMatch(const Metagame::PlayerTournamentInfo& tournament, const Profile& player,
                             const Profile& opponent, const MatchOutcome& outcome) override;
    void MatchCancelled() override;
    void CurrencyReSyncEvent(const Balance& changes, const Balance& now, bool won) override;
    void ConsumedItem(const Metagame::PlayerItemInfo& item, const std::string& location) override;
    void UserMinimizedMatch() override;
    void UserReconnectedToMatch() override;
    void UserDisconnectedFromMatch() override;
    void GameplayNeedRestart() override;
    void ClickedRematch(const std::string& tourId, bool wonMatch, int32_t myPoints, int32_t theirPoints) override;
    void SendEmoji(const std::string& location, const std::string& emojiName, int32_t playerScore,
                   int32_t opponentScore) override;
    void MissedStroke(float fpsAverage, bool validTrajectory, bool isVolley) override;
    void GameplayLatency(const std::vector<int16_t>& samples, int32_t period) override;
    void ReceivePositionWaitTime(const std::vector<int32_t>& samples) override;
    void GameplayFramerate(const std::vector<float>& samples) override;
    void DebugBallState(const std::string& serializedState) override;
    void DebugPlayerState(int32_t playerIndex, const std::string& serializedState) override;
    void DebugGameState(const std::string& serializedState) override;

    // Implements IMatchmakingAnalytics.
    void PressedPlayOnMainMenu() override;
    void PressedEnterTour(int32_t entryFee, int32_t tourNumber, int32_t totalTrophies,
                          int32_t trophiesGainIfWin) override;
    void EnteredMatchmaking(int32_t tourNumber) override;
    void FoundMatch(int32_t tourNumber, const FoundOpponent& opponent, float maxTTL) override;
    void EnteredMatchFromMatchmaking(int32_t tourNumber, const std::string& matchId,
                                     const FoundOpponent& opponent) override;
    void PressedCancelMatchmaking(int32_t tourNumber) override;
    void MinimizedMatchmaking(int32_t tourNumber) override;
    void MatchmakingError(const std::string& error, const std::string& errorMessage, int32_t tourNumber) override;
    void PressedEnterTournamentMatch(const PlayerTournament& tournament) override;
    void EnteredTournamentMatchmaking(const PlayerTournament& tournament) override;
    void FoundMatchOnTournamentMatchmaking(const PlayerTournament& tournament, const std::string& matchId,
                                           const FoundOpponent& opponent, float maxTTL) override;
    void EnteredMatchFromTournamentMatchmaking(const PlayerTournament& tournament, const std::string& matchId,
                                               const FoundOpponent& opponent) override;
    void PressedCancelTournamentMatchmaking(const PlayerTournament& tournament) override;
    void MinimizedTournamentMatchmaking(const PlayerTournament& tournament) override;
    void TournamentMatchmakingError(const PlayerTournament& tournament, const std::string& error,
                                    const std::string& errorMessage) override;
    void EnteredMatchFromFriendsBattle(int32_t tourNumber, const std::string& matchId) override;
    void FriendMatchmakingError(const std::string& error, const std::string& errorMessage) override;
    void FriendMatchInvitationSent(const std::string& friendId) override;
    void FriendMatchInvitationReceived(const std::string& friendId) override;
    void FriendMatchInvitationAccepted(const std::string& friendId) override;
    void FriendMatchInvitationRejected(const std::string& friendId) override;
    void FriendMatchInvitationCancelled(const std::string& friendId) override;

    // Implements ITutorialAnalytics.
    void TutorialStepCompleted(const std::string& step) override;
    void SetPracticeMemory(const PracticeCounts& counts) override;
    void ResetPracticeMemory() override;
    void TrainingCampEnter() override;
    void TrainingCampHitBall(const PracticeHit& hit) override;
    void TrainingCampEnd(const PracticeCounts& counts) override;
    void TrainingCampInterruptedOnExit(const PracticeCounts& counts) override;
    void TrainingCampInterruptedOnApplicationPause() override;
    void SetOnboardMemory(int32_t stage) override;
    void SetOnboardingStartMemory() override;
    void TutorialLetsHitBallsScreen() override;
    void TutorialHitStrongShotsScreen() override;
    void TutorialFinalScreen() override;
    void TutorialWinScreen() override;
    void TutorialStartTrainingMatch() override;
    void TutorialTapScreen() override;
    void TutorialStartMatch(int32_t tourNumber, const std::string& matchId, const Gameplay::PlayerProfile& player,
                            const Gameplay::PlayerProfile& opponent) override;
    void TutorialHitBall(const TutorialHit& hit, const Gameplay::NewTennisBallTrajectory& trajectory) override;
    void TutorialPointHappenedEvent(const PointResult& point) override;
    void TutorialWonMatch(int32_t opponentScore, int32_t softCurrencyDelta) override;
    void TutorialLostMatch(int32_t playerScore, int32_t softCurrencyDelta) override;
    void TutorialPointsRoundChanged(int32_t round, const DrillCounts& counts) override;
    void TutorialStepChanged(int64_t elapsedTime, int32_t tutorialStep, const DrillCounts& counts) override;
    void TutorialUpgradeRacket(const std::string& itemId, int32_t softCurrencyCost, int32_t hardCurrencyCost) override;
    void TutorialChangeName(const std::string& newNick) override;
    void TutorialCompleted() override;

    // Implements IProgressAnalytics.
    void TourUnlocked(int32_t tourNumber, int32_t trophiesRequired, int32_t totalTrophies) override;
    void TourLocked(int32_t tourNumber, int32_t trophiesRequired, int32_t totalTrophies) override;
    void UpgradeCard(const std::string& itemId, int32_t softCurrencyCost, int32_t hardCurrencyCost) override;
    void CancelUpgradeCard(const std::string& itemId, int32_t softCurrencyCost, int32_t hardCurrencyCost,
                           const std::string& reason) override;
    void SendCardVar(const std::string& kind) override;
    void ShowCardInfo(const std::string& itemId) override;
    void ShowCompareCardInfo(const std::string& itemId, const std::string& currentItemId) override;
    void EquippedNewCard(const std::string& itemId, const std::string& oldItemId, const std::string& location,
                         bool isAutomatic) override;
    void SendDeckCopy(int32_t toIndex, const std::string& opponentId, bool success) override;
    void SelectedInitialCharacter(const std::string& characterId) override;
    void ChangeRegionFlag(const std::string& regionFlag) override;
    void ChangeAvatar(const std::string& avatarName) override;
    void JoinGuild(const std::string& guildId) override;
    void LeaveGuild(const std::string& guildId) override;
    void RankingChangeAfterMatch(int32_t oldPosition, int32_t newPosition) override;
    void ShowLeagueStandingWithPrize(int32_t playersInLeague, const std::string& oldLeagueType,
                                     const std::string& oldLeagueId, bool advanced) override;
    void ShowLeagueStandingWithoutPrize(int32_t playersInLeague, const std::string& oldLeagueType,
                                        const std::string& oldLeagueId, bool advanced) override;
    void ReplaySaw(const std::string& replayId) override;
    void ReplayShared(const std::string& replayId, const std::string& channel) override;
    void ShowRatingPopUp(const std::string& location, int32_t victories) override;
    void ClickedRatingPopUp(bool pressedYes) override;
    void ClickedInvite() override;

    // Implements IRewardAnalytics.
    void CoinsVariation(int64_t delta, const std::string& kind) override;
    void GemsVariation(int32_t delta, const std::string& kind) override;
    void TrophiesVariation(int32_t balanceAfter, int32_t delta) override;
    void ConvertedGemsToCoins(int32_t convertedSoftCurrency, int32_t missingSoftCurrency, int32_t hardCurrencyCost,
                              const std::string& location) override;
    void ReceivedRewards(const Reward& reward, const std::string& location) override;
    void ClickedGetFreeCoins() override;
    void ClickedGetFreeStrings() override;
    void WatchedStoreAds(const std::string& type, const Reward& reward) override;
    void ClaimedLoseMatchAds(const std::string& tourId, const Reward& reward) override;
    void ShowReturnReward() override;
    void ClaimedReturnReward() override;
    void ClaimPassCardReward(Metagame::PassCardType type, int32_t target, const std::string& rewardType) override;
    void ConvertPassCardScore(Metagame::PassCardType type, int32_t currentScore, int32_t targetScore,
                              int32_t cost) override;
    void BuyPassCardVip(Metagame::PassCardType type) override;
    void ClaimedRechargeReward(float target, const Reward& reward) override;
    void ClaimedCDKReward(const Reward& reward) override;
    void DoubleDefeatOfferPopUpShow(const DoubleDefeatOffer& offer) override;
    void DoubleDefeatOfferPopUpClickSuccess(const DoubleDefeatOffer& offer) override;
    void DoubleDefeatOfferPopUpClickFail(const DoubleDefeatOffer& offer, const std::string& reason) override;
    void CurrencyOfferPopUpShow(const CurrencyOffer& offer) override;
    void CurrencyOfferPopUpClick(const CurrencyOffer& offer, const std::vector<std::string>& offeredSkus,
                                 const std::string& clickedSku) override;
    void PurcahsedSoftPromotion(const std::string& packId, int32_t softCurrency) override;
    void PurchasedHardPormotion(const std::string& packId, int32_t hardCurrency) override;
    void ClickedPromotionActivityIconButton(const std::string& eventId, const std::string& activityName) override;
    void ClickedPromotionActivityPopupView(const std::string& eventId, const std::string& activityName) override;

    // Implements IShopAnalytics.
    void BuyUpgrade(const std::string& itemId, int32_t softCurrencyCost, int32_t hardCurrencyCost,
                    const std::string& location) override;
    void BuyCard(const std::string& itemId, int32_t hardCurrencyCost, const std::string& location,
                 bool isNewCard) override;
    void BuyConsumable(const std::string& itemId, int32_t softCurrencyCost, const std::string& location,
                       bool isNewCard) override;
    void BuyCoins(const std::string& itemId, int32_t hardCurrencyCost, const std::string& location) override;
    void ClaimFreeGift(int32_t softCurrency, int32_t hardCurrency, const std::string& itemId,
                       const std::string& chestKey) override;
    void GiftCardVar() override;
    void BuyGems(const std::string& itemId, const std::string& location) override;
    void CancelBuyUpgrade(const std::string& itemId, int32_t softCurrencyCost, int32_t hardCurrencyCost,
                          const std::string& reason, const std::string& location) override;
    void CancelBuyCard(const std::string& itemId, int32_t hardCurrencyCost, const std::string& reason,
                       const std::string& location) override;
    void CancelBuyConsumable(const std::string& itemId, int32_t hardCurrencyCost, const std::string& reason,
                             const std::string& location) override;
    void CancelBuyCoins(const std::string& itemId, int32_t hardCurrencyCost, const std::string& reason,
                        const std::string& location) override;
    void StoreContents() override;
    void EnteredStore(const std::string& location) override;
    void ForceRefreshStore(int32_t cost, int32_t count) override;
    void ClaimUnlockTourRewards(int32_t tourNumber, const Metagame::PurchaseReward& prize) override;
    void SendNoStringsPopUpShow(const std::string& location, const std::string& ranOutId,
                                const std::string& recommendedId) override;
    void SendNoStringsPopUpClick(const std::string& location, int32_t hardCurrencyCost, const std::string& ranOutId,
                                 const std::string& recommendedId) override;
    void SendNoStringsPopUpClose(const std::string& location, const std::string& ranOutId,
                                 const std::string& recommendedId) override;
    void SendFreeStringsBannerShow(const std::string& location, const std::string& itemId, int32_t quantity) override;
    void SendFreeStringsBannerClick(const std::string& location, const std::string& itemId, int32_t quantity) override;
    void SendNylonStringsThreshold() override;
    void SendTotalStringsThreshold() override;
    void SendPlayerHasNoStrings() override;

    // Implements IEventAnalytics.
    void ClickedEvents(const std::string& location) override;
    void ClickedTournamentRules(const Metagame::TournamentInfo& tournament) override;
    void ClickedTournamentLeague(const Metagame::TournamentInfo& tournament, const League& league,
                                 bool canEnroll) override;
    void ClickedTournamentReward(const Metagame::TournamentInfo* tournament,
                                 const Metagame::TournamentRewardInfo& reward, const std::string& location) override;
    void ClickedEnterTournament(const Metagame::TournamentInfo& tournament, const League& league) override;
    void EnteredTournament(const Metagame::TournamentInfo& tournament, const League& league, int32_t softCost,
                           int32_t hardCost) override;
    void CancelEnterTournament(const Metagame::TournamentInfo& tournament, const League& league,
                               const std::string& reason) override;
    void TournamentEventPopupSeen(const Metagame::TournamentInfo& tournament, const League& league) override;
    void TournamentEventPopupLetsGo(const Metagame::TournamentInfo& tournament, const League& league) override;
    void TournamentEventPopupClosed(const Metagame::TournamentInfo& tournament, const League& league) override;
    void ClickedTournamentPrizes(const PlayerTournament& tournament) override;
    void ClickedTournamentPlayer(const PlayerTournament& tournament,
                                 const Metagame::TournamentPlayerEntry& entry) override;
    void ClickedTryAgain(const PlayerTournament& tournament) override;
    void SeenTournamentRoundResult(const PlayerTournament& tournament, const Metagame::TournamentBracketInfo& bracket,
                                   bool disqualified) override;
    void CollectedTournamentRewards(const PlayerTournament& tournament, int32_t hardCurrency,
                                    int32_t softCurrency) override;
    void ClickedBullseyeButtonEvent(const std::string& eventId, int32_t matchCount) override;
    void StartBullseyeMatchEvent(const std::string& eventId, const std::string& matchId, int32_t matchCount,
                                 int32_t trophies) override;
    void FinishBullseyeMatchEvent(const std::string& eventId, const std::string& matchId, int32_t matchCount,
                                  int32_t score, int32_t prize, int32_t trophies) override;

    // Implements ISessionAnalytics.
    void StartSession() override;
    void AskedToUpdate() override;
    void SendBackButtonQuit() override;
    void AttemptToConnectToMetagame(const std::string& error) override;
    void ConnectedToMetagame() override;
    void DisconnectedFromMetagame(const Gameplay::NetworkError& error) override;
    void FailedToConnectToMetagame(const Gameplay::NetworkError& error) override;
    void KickedFromMetagame() override;
    void MaintenanceBreak() override;
    void ConnectionErrorOnInitialization() override;
    void RouteError(const std::string& route, const std::string& error, const std::string& code) override;
    void RouteUnrecoverableError(const std::string& route, const std::string& error, const std::string& code) override;
    void PingsByRegion(const Utils::OrderedMap<std::string, double>& pings) override;
    void FailedToPingRooms() override;
    void AssetBundleDownloaded(const Download& download) override;
    void AssetBundleDownloadError(const Download& download) override;
    void DownloadLanguageTimeoutError(int32_t timeoutNumber, int64_t timeSpent) override;
    void DownloadLanguageUnexpectedError(int64_t timeSpent) override;
    void ClickedInbox(const std::string& location) override;
    void ClickedNews(const std::string& path) override;
    void ClickedClaim(const std::string& path) override;
    void FramerateHistogram(const std::string& source, const FrameTimeHistogram& histogram) override;
    void OpenViewDuration(const std::string& source, float duration) override;

private:
    using Parameters = Marrowvale::AnalyticsParameters;
    using Text = std::optional<std::string>;

    // Data about the current match. It is stored when the match starts, and added to later events about the match.
    struct MatchMemory {
        Text id, opponentId, type, gameId;
        int32_t tour = 0;
        float start = 0.0f;  // when the match started, as returned by Now()
    };
    void Remember(const char* matchType, int32_t tour, const std::string& matchId, const std::string& matchRegion,
                  const std::string& gameId, const std::string& opponentId);

    void SendEvent(const std::string& name, Parameters parameters = {}, bool oneTime = false) const;

    float Now() const;  // in seconds since the start of the program
    Metagame::UITourInfoHolder HighestTour() const { return player.HighestUnlockedTour(tours); }
    std::string AffordableTourId() const;
    std::string Region() const;
    std::string Pings() const;
    std::string FixedStep() const;

    // Each function from here to Card returns parameters that several events have in common.
    Parameters PlayerLeague() const;
    Parameters Standing() const;
    Parameters GetCommonParameters() const;
    Parameters GetStoreParameters() const;
    Parameters GetMatchParameters(const std::string& matchId, const Profile& me, const Profile& opponent) const;
    Parameters GetUpgradeCardParameters(const std::string& itemId, int32_t softCurrencyCost, int32_t hardCurrencyCost,
                                        bool successful, int32_t oldLevel, int32_t newLevel,
                                        const std::string& reason) const;
    Parameters AddCurrencyChangeParameters(int32_t softCurrencyCost, int32_t hardCurrencyCost) const;
    Parameters CreateStringsBaseEventParameters(const std::string& location = {}) const;
    static Parameters GetDownloadStatsParams(const Download& download);

    static Parameters TournamentTerms(const PlayerTournament& tournament);
    Parameters RememberedMatch() const;
    Parameters MatchProgress() const;
    Parameters InMatch() const;
    Parameters Invitee(const std::string& senderId) const;
    Parameters SinceEnteringTour(int32_t tourNumber) const;
    Parameters SinceEnteringTournament(const PlayerTournament& tournament) const;
    Parameters FoundInTournament(const PlayerTournament& tournament, const std::string& matchId,
                                 const FoundOpponent& opponent) const;
    Parameters Progress() const;
    Parameters FreeReward() const;
    Parameters Offer(const DoubleDefeatOffer& offer) const;
    Parameters Offer(const CurrencyOffer& offer) const;
    Parameters LeagueStanding(int32_t playersInLeague, const std::string& oldLeagueType, const std::string& oldLeagueId,
                              bool advanced) const;
    Parameters Popup(const Metagame::TournamentInfo& tournament, const League& chosen) const;
    Parameters BullseyeMatch(const std::string& eventId, const std::string& matchId, int32_t matchCount,
                             int32_t trophies) const;
    // Returns three parameters about a card: its id, the number of copies that the player has, and its level. The first
    // parameter is called `name`, and the names of the other two begin with `prefix`.
    Parameters Card(const std::string& prefix, const std::string& name, const std::string& itemId) const;

    struct ExpectedBalance {
        int64_t soft = 0;
        int64_t hard = 0;
    };
    // Returns the balance that the player should have after a match. Call this before the caches are updated with the
    // match's result, because the new balance is calculated from the one in the caches.
    ExpectedBalance GetExpectedCurrencyVariationForMatchType(const Balance& changes) const;
    void BuyItem(Parameters parameters, const std::string& itemId, int32_t softPrice, int32_t hardPrice,
                 const std::string& location) const;
    void SendCard(const std::string& kind, const std::string& location) const;

    Platform::Engine& engine;
    const std::shared_ptr<const Metagame::CacheCollection> caches;
    const std::function<std::string()> qualityName;
    const Metagame::IPlayerCacheReadonly& player;
    const Metagame::IPlayerInventoryCacheReadonly& inventory;
    const Metagame::IMetagamePlayerLeagueCacheReadonly& league;
    const Metagame::TourConfig& tours;

    MatchMemory match;
    Text region;  // the region of the latest match, if known
    PracticeCounts practice;
    float enteredTour = 0.0f;
    float enteredTournament = 0.0f;
    int32_t tutorialStage = 0;
    float onboardingStart = 0.0f;
};

}  // namespace Analytics
