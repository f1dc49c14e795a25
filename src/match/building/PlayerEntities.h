#pragma once

#include "match/building/MatchBelongings.h"

namespace Gameplay {

// What a player's items make him capable of. The player must have his id.
void GiveAttributes(GameEntity& player, const Metagame::AttributesUtil& attributes, MatchBelongings& belongings,
                    int32_t seed);

// A player's entity as client and server share it, with the areas of the court that concern him.
GameEntity* CreateBasePlayer(const PlayerProfile& player, MatchBelongings& belongings, Contexts& contexts,
                             int32_t seed);

// The one whom this device controls, and his opponent; what is seen of them comes on top.
GameEntity* CreateLocalPlayer(const PlayerProfile& player, MatchBelongings& belongings, Contexts& contexts,
                              int32_t seed);
GameEntity* CreateRemotePlayer(const PlayerProfile& player, MatchBelongings& belongings, Contexts& contexts,
                               int32_t seed);

// The entities through which a bot plays one of the players.
struct BotEntities {
    GameEntity* serveReceiveMove;
    GameEntity* movement;
    GameEntity* stroke;
    GameEntity* emoji;
};
BotEntities AddBot(GameEntity& player, Metagame::BotProfile& bot, GameContext& game);

GameEntity* CreateBall(Contexts& contexts, const GameConfig& config);

}  // namespace Gameplay
