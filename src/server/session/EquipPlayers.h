#pragma once

#include "match/GameMatch.h"
#include "net/messages/SessionMessages.h"
#include "server/session/Participants.h"

namespace Server {

// Equips each player with the racket string that they chose, both in the match data and in the match world. Bots keep
// the string that they have.
void EquipPlayers(const Participants& participants, Metagame::ServerMatchData& match, const GameMatch& world);
// Creates a message that lists each player's racket string.
EquippedMessage DescribeStrings(const Participants& participants);

}  // namespace Server
