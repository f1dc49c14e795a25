#pragma once

#include "core/util/OrderedMap.h"
#include "metagame/clients/BackendClient.h"

namespace Metagame {

// The reward that was attached to a mail.
struct CSReward {
    int32_t hardCurrencyDelta = 0;
    int32_t softCurrencyDelta = 0;
    Utils::OrderedMap<std::string, int32_t> itemsReward;  // number of copies per card
};

// Sends feedback and reports to support, and claims the rewards that are attached to mails.
class SupportClient final : public BackendClient {
public:
    explicit SupportClient(Services services) : BackendClient(std::move(services)) {}

    void ClaimRewards(const std::string& claimId, Success<const CSReward&> success, Success<> failure = {},
                      Success<> alreadyClaimed = {});
    // On success, both functions pass the time at which the message was saved.
    void SaveFeedback(const std::string& type, const std::string& content, Success<Marrowvale::DateTime> success,
                      Failure failure = {});
    void SaveReport(const std::string& targetPublicId, const std::string& type, const std::string& content,
                    Success<Marrowvale::DateTime> success, Failure failure = {});

private:
    void Save(const std::string& route, boost::json::object body, Success<Marrowvale::DateTime> success,
              Failure failure);
};

}  // namespace Metagame
