#pragma once

#include "metagame/clients/BackendClient.h"

namespace Metagame {

struct LeaguePlayerEntry;

// Reads one row from the ranking of a league or tour. Throws a DataError if the row is incomplete.
LeaguePlayerEntry ReadLeaguePlayer(const boost::json::object& json, const std::string& playersPublicId);

// Returns a failure callback that first logs the error and then calls `failure`.
Failure LogRankingFailure(Success<> failure);

}  // namespace Metagame
