#pragma once

#include <boost/json/fwd.hpp>
#include <cstdint>
#include <limits>
#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "core/time/DateTime.h"
#include "platform/data/Fields.h"

namespace Utils {

// Settings of the rewarded videos in one section of the shop.
struct StoreCurrencyAds {
    bool Enabled = false;
    int64_t AdsIntervalSeconds = 0;  // the period for which AdsLimit applies; it begins with the first video
    int32_t AdsLimit = 0;            // how many videos a player can watch in this period
    std::map<std::string, int32_t> Rewards;

    // The next two functions return the video's reward in soft or hard currency, or 0 if it gives none.
    int32_t SoftReward() const { return RewardOf("SoftCurrency"); }
    int32_t HardReward() const { return RewardOf("HardCurrency"); }

    FIELDS(Enabled, AdsIntervalSeconds, AdsLimit, Rewards)

private:
    int32_t RewardOf(const std::string& currency) const {
        const auto reward = Rewards.find(currency);
        return reward == Rewards.end() ? 0 : reward->second;
    }
};

// Settings of the rewarded video that players can watch after a lost match.
struct LoseMatchAds {
    bool Enabled = false;
    int32_t AdsLimit = 0;
    float RewardMultiplier = 0.0f;  // the part of the tour's entry fee that the video refunds

    FIELDS(Enabled, AdsLimit, RewardMultiplier)
};

// An announcement that pops up in the hub, the game's main screen: only once, once a day, or every time.
struct InboxPopupConfiguration {
    bool Enabled = false;
    std::string MessageId;  // identifies the announcement, so that the device remembers whether it was shown
    std::string MinTourId;  // shown only to players who have unlocked this tour
    std::string Starts;     // a date such as 2024-05-01T10:00:00Z; empty means no limit
    std::string Ends;
    std::string TitleKey = "inbox_popup_new_update";
    std::string MessageKey = "build_popup_update_description";
    std::string ButtonKey = "button_got_it";
    bool TriggerNews = false;       // the button opens the inbox
    std::string LinkUrl;            // the button opens this address
    std::string ShowType = "Once";  // "Once", "Daily" or "EveryTime"
    bool JumpByClose = false;       // closing the popup has the same effect as its button
    bool ForceShow = false;
    std::map<std::string, std::string> CustomMessage;  // texts by language, shown instead of the message
    bool UseCustomMessage = false;

    bool HasMessage() const { return Enabled && !MessageId.empty(); }
    // Returns true if the time is between Starts and Ends. If one of these dates can't be read, logs an error and
    // returns false.
    bool IsOpenAt(Marrowvale::DateTime now) const;

    FIELDS(Enabled, MessageId, MinTourId, Starts, Ends, TitleKey, MessageKey, ButtonKey, TriggerNews, LinkUrl, ShowType,
           JumpByClose, ForceShow, CustomMessage, UseCustomMessage)
};

// Settings that operators can change without a new build. The back-end sends them in its login reply, as
// "remoteConfigs". Settings that aren't in the reply keep their defaults.
struct RemoteConfigurationUtil {
    // Flags that enable or disable whole features.
    bool EnableTournaments = true;
    bool EnableBullseye = true;
    bool EnableSkins = true;  // has no effect
    bool EnableFriendMatch = true;
    bool EnableMailbox = true;
    bool EnableInboxNews = true;  // has no effect
    bool EnableInboxClaims = true;
    bool EnableCustomRegions = false;     // players can choose the region for their matches
    bool EnableCDKeyPopup = false;        // the settings screen has a button for redemption codes
    bool EnableCDKeyPopupInIOS = false;   // has no effect
    bool EnableCustomRatingPopup = true;  // shows the game's own rating popup, not the platform's
    bool EnableSignIn = true;             // enable it only if the back-end can verify platform accounts

    // Options for the tutorial, and for choosing the first character.
    bool EnableCharacterSelection = false;
    bool CharacterSelectionBeforeFirstTutorial = false;
    bool ShowDescriptionsInCharacterSelection = false;
    bool DisableStrongShotTutorial = false;  // has no effect
    bool EnableSequencedTargetHitPractice = true;

    // Options for the screens during and after matches.
    bool EnableStrokeTypeIndicator = true;
    // By default, the game shows the names of strokes only until the player unlocks this tour. Players can change this
    // in the settings.
    int32_t DisableDefaultStrokeTypeIndicatorAtTour = std::numeric_limits<int32_t>::max();
    bool EnableTournamentRankUpAnimation = false;
    bool DisableTaunt = true;
    bool HideHosting = true;
    std::string TournamentFaqSectionId = "265";  // has no effect
    std::string BullseyeFaqSectionId = "269";    // has no effect

    // Options for restarts and connections. Times are in seconds.
    bool EnableRestartOnErrors = true;
    bool EnableRestartOnForceDisconnect = true;
    bool EnableSilentMetagameReconnection = true;      // hides lost connections during a match
    int32_t MetagameForceDisconnectionThreshold = 90;  // background time after which the game disconnects or restarts
    int32_t MetagameHealthcheckThreshold = 5;          // background time after which the connection is checked
    int32_t PitayaConnectionTimeout = 30;              // for connecting to the metagame server
    int32_t PitayaConnectionRetries = 1;
    bool EnableMetagameHealthcheck = true;
    float MetagameHealthcheckPeriod = 10.0f;
    float MaxMetagameLagToleranceForWifiPopup = 3.0f;
    float GameplayHealthcheckPeriod = 3.0f;
    float MaxGameplayLagToleranceForWifiPopup = 0.6f;
    float BullseyeHealthcheckPeriod = 3.0f;
    float MaxBullseyeLagToleranceForWifiPopup = 1.0f;
    int32_t ConnectionDroppedTriggerCount = 3;
    int32_t GameplayLatencySamplingPeriod = 1000;  // in milliseconds

    // Options for matchmaking. Times are in seconds.
    float TimeToAllowCancelMatchmaking = 3.0f;
    int32_t VibrateOnMatchFoundAfterElapsedTime = 5;
    float PingTTL = 600.0f;  // time after which the pings to all regions are measured again
    float PingBackOffDelay = 0.5f;
    float PingBackOffMaxDelay = 5.0f;

    // Options for the shop, rewarded videos, guilds and mail.
    int32_t MinMatchesToShowAds = 1;
    int32_t NylonStringsThreshold = 10;  // the shop sells nylon racket strings only to players who have fewer
    int32_t TotalStringsThreshold = 10;
    StoreCurrencyAds StoreSoftAds;
    StoreCurrencyAds StoreHardAds;
    Utils::LoseMatchAds LoseMatchAds;
    int32_t JoinGuildWaitingSeconds = 180;
    bool EnableTranslation = true;                                  // offers to translate guild descriptions and chats
    std::optional<std::vector<std::string>> MailboxInboxMailTypes;  // if not set, the mailbox uses its default types
    InboxPopupConfiguration AndroidInboxPopup;
    InboxPopupConfiguration iOSInboxPopup;

    // Returns the announcement for this platform.
    const InboxPopupConfiguration& InboxPopup() const { return AndroidInboxPopup; }

    // Reads the configuration from JSON. Returns nothing and logs an error if a value is invalid.
    static std::optional<RemoteConfigurationUtil> FromJson(const boost::json::value& payload);
    // Returns the JSON that this configuration was read from, or an empty string for the defaults.
    const std::string& ToString() const { return rawPayload; }

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("EnableTournaments", self.EnableTournaments);
        visit("EnableBullseye", self.EnableBullseye);
        visit("EnableSkins", self.EnableSkins);
        visit("EnableFriendMatch", self.EnableFriendMatch);
        visit("EnableMailbox", self.EnableMailbox);
        visit("EnableInboxNews", self.EnableInboxNews);
        visit("EnableInboxClaims", self.EnableInboxClaims);
        visit("EnableCustomRegions", self.EnableCustomRegions);
        visit("EnableCDKeyPopup", self.EnableCDKeyPopup);
        visit("EnableCDKeyPopupInIOS", self.EnableCDKeyPopupInIOS);
        visit("EnableCustomRatingPopup", self.EnableCustomRatingPopup);
        visit("EnableSignIn", self.EnableSignIn);
        visit("EnableCharacterSelection", self.EnableCharacterSelection);
        visit("CharacterSelectionBeforeFirstTutorial", self.CharacterSelectionBeforeFirstTutorial);
        visit("ShowDescriptionsInCharacterSelection", self.ShowDescriptionsInCharacterSelection);
        visit("DisableStrongShotTutorial", self.DisableStrongShotTutorial);
        visit("EnableSequencedTargetHitPractice", self.EnableSequencedTargetHitPractice);
        visit("EnableStrokeTypeIndicator", self.EnableStrokeTypeIndicator);
        visit("DisableDefaultStrokeTypeIndicatorAtTour", self.DisableDefaultStrokeTypeIndicatorAtTour);
        visit("EnableTournamentRankUpAnimation", self.EnableTournamentRankUpAnimation);
        visit("DisableTaunt", self.DisableTaunt);
        visit("HideHosting", self.HideHosting);
        visit("TournamentFaqSectionId", self.TournamentFaqSectionId);
        visit("BullseyeFaqSectionId", self.BullseyeFaqSectionId);
        visit("EnableRestartOnErrors", self.EnableRestartOnErrors);
        visit("EnableRestartOnForceDisconnect", self.EnableRestartOnForceDisconnect);
        visit("EnableSilentMetagameReconnection", self.EnableSilentMetagameReconnection);
        visit("MetagameForceDisconnectionThreshold", self.MetagameForceDisconnectionThreshold);
        visit("MetagameHealthcheckThreshold", self.MetagameHealthcheckThreshold);
        visit("PitayaConnectionTimeout", self.PitayaConnectionTimeout);
        visit("PitayaConnectionRetries", self.PitayaConnectionRetries);
        visit("EnableMetagameHealthcheck", self.EnableMetagameHealthcheck);
        visit("MetagameHealthcheckPeriod", self.MetagameHealthcheckPeriod);
        visit("MaxMetagameLagToleranceForWifiPopup", self.MaxMetagameLagToleranceForWifiPopup);
        visit("GameplayHealthcheckPeriod", self.GameplayHealthcheckPeriod);
        visit("MaxGameplayLagToleranceForWifiPopup", self.MaxGameplayLagToleranceForWifiPopup);
        visit("BullseyeHealthcheckPeriod", self.BullseyeHealthcheckPeriod);
        visit("MaxBullseyeLagToleranceForWifiPopup", self.MaxBullseyeLagToleranceForWifiPopup);
        visit("ConnectionDroppedTriggerCount", self.ConnectionDroppedTriggerCount);
        visit("GameplayLatencySamplingPeriod", self.GameplayLatencySamplingPeriod);
        visit("TimeToAllowCancelMatchmaking", self.TimeToAllowCancelMatchmaking);
        visit("VibrateOnMatchFoundAfterElapsedTime", self.VibrateOnMatchFoundAfterElapsedTime);
        visit("PingTTL", self.PingTTL);
        visit("PingBackOffDelay", self.PingBackOffDelay);
        visit("PingBackOffMaxDelay", self.PingBackOffMaxDelay);
        visit("MinMatchesToShowAds", self.MinMatchesToShowAds);
        visit("NylonStringsThreshold", self.NylonStringsThreshold);
        visit("TotalStringsThreshold", self.TotalStringsThreshold);
        visit("StoreSoftAds", self.StoreSoftAds);
        visit("StoreHardAds", self.StoreHardAds);
        visit("LoseMatchAds", self.LoseMatchAds);
        visit("JoinGuildWaitingSeconds", self.JoinGuildWaitingSeconds);
        visit("EnableTranslation", self.EnableTranslation);
        visit("MailboxInboxMailTypes", self.MailboxInboxMailTypes);
        visit("AndroidInboxPopup", self.AndroidInboxPopup);
        visit("iOSInboxPopup", self.iOSInboxPopup);
    }

private:
    std::string rawPayload;
};

}  // namespace Utils
