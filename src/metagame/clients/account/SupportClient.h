#pragma once

#include "core/util/OrderedMap.h"
#include "metagame/clients/BackendClient.h"

namespace Metagame {

// The reward in a message from the player's inbox.
struct CSReward {
    int32_t hardCurrencyDelta = 0;
    int32_t softCurrencyDelta = 0;
    Utils::OrderedMap<std::string, int32_t> itemsReward;  // number of copies by card id
};

// Sends the player's feedback to the support team, reports other players, and claims the rewards in inbox messages.
class SupportClient final : public BackendClient {
public:
    explicit SupportClient(Services services) : BackendClient(std::move(services)) {}

    void ClaimRewards(const std::string& claimId, Success<const CSReward&> success, Success<> failure = {},
                      Success<> alreadyClaimed = {});
    // The next two functions call `success` with the time at which the back-end saved the message.
    void SaveFeedback(const std::string& type, const std::string& content, Success<Marrowvale::DateTime> success,
                      Failure failure = {});
    void SaveReport(const std::string& targetPublicId, const std::string& type, const std::string& content,
                    Success<Marrowvale::DateTime> success, Failure failure = {});

private:
    void Save(const std::string& route, boost::json::object body, Success<Marrowvale::DateTime> success,
              Failure failure);
};

}  // namespace Metagame
