#pragma once

#include "metagame/clients/BackendClient.h"
#include "model/people/UIRankingEntry.h"

namespace Metagame {

// Reads the rows of a ranking from the "players" list in a reply, in the same order.
std::vector<UIRankingEntry> ReadRankingRows(const ClientServices& at, const boost::json::object& payload);

}  // namespace Metagame
