#pragma once

#include "metagame/clients/BackendClient.h"

namespace Metagame {

struct LeaguePlayerEntry;

// A row of a ranking, of a league's or a tour's. Throws a DataError for one that lacks something.
LeaguePlayerEntry ReadLeaguePlayer(const boost::json::object& json, const std::string& playersPublicId);

// Logs why there is none.
Failure LogRankingFailure(Success<> failure);

}  // namespace Metagame
