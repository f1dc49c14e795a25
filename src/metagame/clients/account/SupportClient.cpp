#include "metagame/clients/account/SupportClient.h"

#include "core/net/PitayaCodes.h"
#include "core/util/SimpleJson.h"
#include "metagame/caches/CacheCollection.h"
#include "metagame/clients/ItemsReward.h"

namespace Metagame {

using boost::json::object;
using Utils::GetWithDefault;

void SupportClient::ClaimRewards(const std::string& claimId, Success<const CSReward&> success, Success<> failure,
                                 Success<> alreadyClaimed) {
    Send("metagame.claimsHandler.claimReward", {{"claimId", claimId}},
         [](ClientServices& at, const object& payload) {
             CSReward reward{GetWithDefault(payload, "hardCurrencyDelta", 0),
                             GetWithDefault(payload, "softCurrencyDelta", 0), ReadItemsReward(payload)};
             at.caches->PlayerCache.AddHardCurrency(reward.hardCurrencyDelta);
             at.caches->PlayerCache.AddSoftCurrency(reward.softCurrencyDelta);
             at.caches->PlayerInventoryCache.EarnItems(reward.itemsReward);
             return reward;
         },
         std::move(success), IgnoreConnectionLoss([=](const std::string& code, const object&) {
             const Success<>& callback = code == Server::PitayaCodes::AlreadyClaimed ? alreadyClaimed : failure;
             if (callback) callback();
         }),
         {.ErrorHandlingStrategy = ErrorHandlingStrategy::Recover});
}

void SupportClient::Save(const std::string& route, object body, Success<Marrowvale::DateTime> success,
                         Failure failure) {
    Send(route, std::move(body),
         [](ClientServices&, const object& payload) {
             return GetWithDefault(payload, "lastSaveTime", Marrowvale::DateTime());
         },
         std::move(success), std::move(failure), {.ErrorHandlingStrategy = ErrorHandlingStrategy::Recover});
}

void SupportClient::SaveFeedback(const std::string& type, const std::string& content,
                                 Success<Marrowvale::DateTime> success, Failure failure) {
    Save("metagame.feedbackHandler.saveFeedback", {{"type", type}, {"content", content}}, std::move(success),
         std::move(failure));
}

void SupportClient::SaveReport(const std::string& targetPublicId, const std::string& type, const std::string& content,
                               Success<Marrowvale::DateTime> success, Failure failure) {
    Save("metagame.reportHandler.saveReport",
         {{"targetPublicId", targetPublicId}, {"type", type}, {"content", content}}, std::move(success),
         std::move(failure));
}

}  // namespace Metagame
