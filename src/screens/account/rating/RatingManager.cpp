#include "screens/account/rating/RatingManager.h"

#include "core/config/BuildSettings.h"
#include "core/device/Preferences.h"
#include "core/logging/Logger.h"
#include "metagame/analytics/IAppAnalytics.h"
#include "metagame/caches/CacheCollection.h"
#include "metagame/clients/ClientFactory.h"
#include "ui/views/Framework.h"

namespace Metagame {

using Marrowvale::Preferences;

namespace {

constexpr const char* presentedFirstRatingKey = "presented_first_rating";
constexpr const char* presentedSecondRatingKey = "presented_second_rating";
constexpr const char* madeFirstReviewKey = "made_first_review";
constexpr const char* feedbackTimeKey = "feedback_last_save_time";
constexpr int32_t firstRatingWins = 2, secondRatingWins = 10;

}  // namespace

RatingManager::RatingManager(const Marrowvale::ScreenServices& services)
    : services(services), preferences(Preferences::Of(services.engine)) {}

bool RatingManager::ShouldPresentRating() const {
    const auto has = [this](const char* key) { return preferences.GetInt(key) > 0; };
    const int32_t wins = services.caches.PlayerCache.Wins();
    if (wins % firstRatingWins == 0 && !has(presentedFirstRatingKey)) return true;
    return wins % secondRatingWins == 0 && !has(presentedSecondRatingKey) && !has(madeFirstReviewKey);
}

void RatingManager::Mark(const char* key) {
    preferences.SetInt(key, 1);
    preferences.Save();
}

void RatingManager::PresentedRating() {
    services.analytics.ShowRatingPopUp("Main Menu", services.caches.PlayerCache.Wins());
    Mark(preferences.GetInt(presentedFirstRatingKey) > 0 ? presentedSecondRatingKey : presentedFirstRatingKey);
}

void RatingManager::ShowNativeRatingPopup() {
    GoToRealRating();
    PresentedRating();
}

void RatingManager::GoToRealRating() const {
    Marrowvale::UI::Framework::Of(services.engine).OpenAddress(Marrowvale::BuildSettings::Current().appUrl);
}

void RatingManager::Rate() {
    services.analytics.ClickedRatingPopUp(true);
    Mark(madeFirstReviewKey);
    GoToRealRating();
}

void RatingManager::SaveFeedback(const std::string& content) {
    services.analytics.ClickedRatingPopUp(false);
    if (content.empty()) return;
    services.clients.CreateMetagameSupportClient()->SaveFeedback(
        "rating", content,
        [&preferences = preferences](Marrowvale::DateTime time) {
            preferences.SetString(feedbackTimeKey, Marrowvale::FormatRoundTrip(time));
            preferences.Save();
        },
        [](const std::string& code, const auto&) { Logger::LogError("SaveFeedback {Code}", code); });
}

}  // namespace Metagame
