#pragma once

#include "metagame/clients/BackendClient.h"
#include "model/people/UIRankingEntry.h"

namespace Metagame {

// Reads the "players" of a reply, in their order.
std::vector<UIRankingEntry> ReadRankingRows(const ClientServices& at, const boost::json::object& payload);

}  // namespace Metagame
