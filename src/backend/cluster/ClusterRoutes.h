#pragma once

#include <boost/asio/io_context.hpp>

#include "backend/ConfigFiles.h"
#include "backend/matches/Absences.h"
#include "backend/matches/MatchBook.h"
#include "backend/players/Sessions.h"
#include "cluster/Remotes.h"

namespace Backend {

// Lets match servers call the back-end; what is answered runs on its thread. What is given must outlive the
// remotes.
//
//     metagame.metagameRemote.get                   the configuration files that have changed
//     metagame.matchmakingRemote.matchEnded         a match is over: what its players have won
//     metagame.matchmakingRemote.friendMatchEnded
//     metagame.eventsRemote.tournamentMatchEnded
//     metagame.eventsRemote.bullseyeMatchEnded
//     metagame.matchmakingRemote.matchCancelled     a match was given up
void AddClusterRoutes(Cluster::Remotes& remotes, boost::asio::io_context& io, const ConfigFiles& configs,
                      Database& database, MatchBook& book, Absences& absences, Sessions& sessions);

}  // namespace Backend
