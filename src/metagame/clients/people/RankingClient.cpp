#include "metagame/clients/people/RankingClient.h"

#include "metagame/clients/people/RankingRows.h"

namespace Metagame {

int RankingClient::Get(const std::string& route, Success<const Rows&> success, Failure failure) const {
    return SendOffQueue(route, boost::json::object(), ReadRankingRows, std::move(success), IfFinal(std::move(failure)),
                        UntilAnswered());
}

}  // namespace Metagame
