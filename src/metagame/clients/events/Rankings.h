#pragma once

#include "metagame/clients/BackendClient.h"

namespace Metagame {

struct LeaguePlayerEntry;

// Reads one row of a league's or tour's ranking. Throws a DataError if the row is incomplete.
LeaguePlayerEntry ReadLeaguePlayer(const boost::json::object& json, const std::string& playersPublicId);

// Returns a failure callback that logs the error before it calls the given callback.
Failure LogRankingFailure(Success<> failure);

}  // namespace Metagame
