#pragma once

#include <boost/json/object.hpp>

#include "GameServer/matchmaking/ServerMatchmakingDataManager.h"

namespace App {

// The match that the back-end has found for a client, as the match server knows it, save for what is secret.
Metagame::ServerMatchmakingData ReadFoundMatch(const boost::json::object& match,
                                               const Server::ServerMatchmakingDataManager& matchmaking);

}  // namespace App
