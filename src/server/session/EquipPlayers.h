#pragma once

#include "match/GameMatch.h"
#include "net/messages/SessionMessages.h"
#include "server/session/Participants.h"

namespace Server {

// Gives everybody the string that he chose, in the match's data and in its world. Bots keep theirs.
void EquipPlayers(const Participants& participants, Metagame::ServerMatchData& match, const GameMatch& world);
// Who plays with what.
EquippedMessage DescribeStrings(const Participants& participants);

}  // namespace Server
