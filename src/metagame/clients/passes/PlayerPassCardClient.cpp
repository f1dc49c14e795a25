#include "metagame/clients/passes/PlayerPassCardClient.h"

#include "core/util/SimpleJson.h"
#include "metagame/caches/CacheCollection.h"
#include "metagame/caches/passes/PassCardCache.h"
#include "metagame/clients/ContinueIfRefused.h"
#include "metagame/clients/shop/Rewards.h"
#include "platform/loop/Engine.h"

namespace Metagame {

using boost::json::object;

object PlayerPassCardClient::BodyFor(PassCardType category) const {
    return {{"category", static_cast<int32_t>(category)}, {"version", services->engine.application.version}};
}

void PlayerPassCardClient::Get(const std::string& accessToken, PassCardType category, Success<const object&> success,
                               Failure failure) {
    object body = BodyFor(category);
    body["accessToken"] = accessToken;
    Ask("metagame.playerPassCardHandler.get", body, Payload, std::move(success), std::move(failure));
}

void PlayerPassCardClient::Claim(PassCardType category, const std::string& tourId, int32_t target,
                                 const std::string& rewardType, Success<const PackRewardInfo&, bool> success,
                                 Failure failure) {
    object body = BodyFor(category);
    body["tourID"] = tourId;
    body["target"] = target;
    body["rewardType"] = rewardType;
    Send(
        "metagame.playerPassCardHandler.claim", std::move(body),
        [=](ClientServices& at, const object& payload) {
            at.analytics->ClaimPassCardReward(category, target, rewardType);
            if (const auto* card = Utils::FindObject(payload, "playerPassCard"))
                at.caches->PassCardCache.UpdateCache(*card);
            if (!Utils::FindObject(payload, "reward"))
                throw Platform::DataError("Claim error, reward in resp is null.");
            const auto reward = Utils::Get<PackRewardInfo>(payload, "reward");
            const bool hadSkin = reward.HasSkins() && at.caches->PlayerInventoryCache.HasSkin(reward.SkinReward());
            HandlePurchaseReward(*at.caches, reward);
            return std::tuple(reward, hadSkin);
        },
        std::move(success), std::move(failure), ContinueIfRefused());
}

void PlayerPassCardClient::Refresh(PassCardType category) {
    Send("metagame.playerPassCardHandler.get", BodyFor(category),
         [](ClientServices& at, const object& payload) { at.caches->PassCardCache.UpdateCache(payload); }, Success<>(),
         {}, {.ErrorHandlingStrategy = ErrorHandlingStrategy::None});
}

void PlayerPassCardClient::BuyVip(PassCardType category, Success<> success, Failure failure) {
    Send(
        "metagame.playerPassCardHandler.buyVip", BodyFor(category),
        [category](ClientServices& at, const object& payload) {
            at.analytics->BuyPassCardVip(category);
            at.caches->PassCardCache.UpdateCache(payload);
        },
        std::move(success), IgnoreConnectionLoss(ReconnectOnTimeout(std::move(failure))), RetryAfterReconnect());
}

void PlayerPassCardClient::Convert(PassCardType category, int32_t target, int32_t cost, Success<> success,
                                   Failure failure) {
    object body = BodyFor(category);
    body["target"] = target;
    body["price"] = Price(0, cost);
    Send(
        "metagame.playerPassCardHandler.convert", std::move(body),
        [=](ClientServices& at, const object& payload) {
            PassCardCache& passes = at.caches->PassCardCache;
            at.analytics->ConvertPassCardScore(category, passes.GetPassCardByType(category).TotalScore, target, cost);
            at.caches->PlayerCache.RemoveHardCurrency(cost);
            passes.UpdateCache(payload);
        },
        std::move(success), IgnoreConnectionLoss(std::move(failure)), ContinueIfRefused());
}

}  // namespace Metagame
