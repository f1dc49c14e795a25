#pragma once

#include "metagame/clients/BackendClient.h"
#include "model/people/UIRankingEntry.h"

namespace Metagame {

// Reads the list "players" of a reply and keeps its order.
std::vector<UIRankingEntry> ReadRankingRows(const ClientServices& at, const boost::json::object& payload);

}  // namespace Metagame
