#include "metagame/clients/people/RankingClient.h"

#include "metagame/clients/people/RankingRows.h"

namespace Metagame {

int RankingClient::Get(const std::string& route, boost::json::object body, Success<const Rows&> success,
                       Failure failure) const {
    return SendOffQueue(route, std::move(body), ReadRankingRows, std::move(success),
                        IgnoreConnectionLoss(std::move(failure)), RetryAfterReconnect());
}

}  // namespace Metagame
