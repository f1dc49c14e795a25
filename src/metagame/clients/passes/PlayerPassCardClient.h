#pragma once

#include "metagame/clients/BackendClient.h"
#include "model/passes/PassCardConfig.h"
#include "model/people/PlayerOnlineStatus.h"

namespace Metagame {

struct PackRewardInfo;

// Sends requests about passes to the back-end. In a pass, players collect points and unlock one reward after another.
class PlayerPassCardClient final : public BackendClient {
public:
    // Values for `rewardType` in Claim: the reward for all players, the extra reward for players who have bought the
    // pass, or both.
    static constexpr const char* PassCardRewardType_Base = "base";
    static constexpr const char* PassCardRewardType_Extra = "extra";
    static constexpr const char* PassCardRewardType_All = "all";

    explicit PlayerPassCardClient(Services services) : BackendClient(std::move(services)) {}

    // Loads a pass during the login, before the caches exist.
    void Get(const std::string& accessToken, PassCardType category, Success<const boost::json::object&> success,
             Failure failure);

    // Claims the reward for a step of the pass. Calls `success` with the reward, and with whether the player already
    // owned the outfit in it.
    void Claim(PassCardType category, const std::string& tourId, int32_t target, const std::string& rewardType,
               Success<const PackRewardInfo&, bool> success, Failure failure = {});
    // Reloads the pass and updates the caches.
    void Refresh(PassCardType category);
    // Activates the extra rewards. Call this after the player has paid for the pass in the platform's store.
    void BuyVip(PassCardType category, Success<> success, Failure failure = {});
    // Buys the points that the player still needs to reach the step `target`. `cost` is in gems.
    void Convert(PassCardType category, int32_t target, int32_t cost, Success<> success, Failure failure = {});

private:
    boost::json::object BodyFor(PassCardType category) const;
};

}  // namespace Metagame
