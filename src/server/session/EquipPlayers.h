#pragma once

#include "match/GameMatch.h"
#include "net/messages/SessionMessages.h"
#include "server/session/Participants.h"

namespace Server {

// Gives everybody the string that he chose, in the match's data and in its world, and tells who plays with what. Bots
// keep theirs.
EquippedMessage EquipPlayers(const Participants& participants, Metagame::ServerMatchData& match,
                             const GameMatch& world);

}  // namespace Server
