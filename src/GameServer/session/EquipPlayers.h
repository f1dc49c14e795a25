#pragma once

#include "GameServer/session/Participants.h"
#include "match/GameMatch.h"
#include "net/messages/SessionMessages.h"

namespace Server {

// Gives everybody the string that he chose, in the match's data and in its world, and tells who plays with what. Bots
// keep theirs.
EquippedMessage EquipPlayers(const Participants& participants, Metagame::ServerMatchData& match,
                             const GameMatch& world);

}  // namespace Server
