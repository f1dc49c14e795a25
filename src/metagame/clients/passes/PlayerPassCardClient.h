#pragma once

#include "metagame/clients/BackendClient.h"
#include "model/passes/PassCardConfig.h"
#include "model/people/PlayerOnlineStatus.h"

namespace Metagame {

struct PackRewardInfo;

// The passes: tracks of rewards that fill with points.
class PlayerPassCardClient final : public BackendClient {
public:
    // What to claim of a step: the reward for everybody, the one for those who bought the pass, or both.
    static constexpr const char* PassCardRewardType_Base = "base";
    static constexpr const char* PassCardRewardType_Extra = "extra";
    static constexpr const char* PassCardRewardType_All = "all";

    explicit PlayerPassCardClient(Services services) : BackendClient(std::move(services)) {}

    // For the loader, before there are caches.
    void Get(const std::string& accessToken, PassCardType category, Success<const boost::json::object&> success,
             Failure failure);

    // With the reward, and whether the player had its outfit before.
    void Claim(PassCardType category, const std::string& tourId, int32_t target, const std::string& rewardType,
               Success<const PackRewardInfo&, bool> success, Failure failure = {});
    // As it stands by now.
    void Refresh(PassCardType category);
    // Once the pass has been paid in the store.
    void BuyVip(PassCardType category, Success<> success, Failure failure = {});
    // Buys points up to the target for so many gems.
    void Convert(PassCardType category, int32_t target, int32_t cost, Success<> success, Failure failure = {});

private:
    boost::json::object BodyFor(PassCardType category) const;
};

}  // namespace Metagame
