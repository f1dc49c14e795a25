#pragma once

#include <boost/asio/io_context.hpp>

#include "backend/ConfigFiles.h"
#include "backend/matches/Absences.h"
#include "backend/matches/MatchBook.h"
#include "backend/players/Sessions.h"
#include "cluster/Remotes.h"

namespace Backend {

// Adds the functions that match servers can call. They run on the back-end's thread. The other arguments must outlive
// `remotes`.
//
//     metagame.metagameRemote.get                   returns the configuration files that have changed
//     metagame.matchmakingRemote.matchEnded         reports a result; returns what the players have won
//     metagame.matchmakingRemote.friendMatchEnded
//     metagame.eventsRemote.tournamentMatchEnded
//     metagame.eventsRemote.bullseyeMatchEnded
//     metagame.matchmakingRemote.matchCancelled     reports that a match was cancelled
void AddClusterRoutes(Cluster::Remotes& remotes, boost::asio::io_context& io, const ConfigFiles& configs,
                      Database& database, MatchBook& book, Absences& absences, Sessions& sessions);

}  // namespace Backend
