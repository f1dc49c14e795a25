#pragma once

#include "match/building/MatchBelongings.h"

namespace Gameplay {

// Gives the player the abilities that come from their items. The player's entity must already have its id.
void GiveAttributes(GameEntity& player, const Metagame::AttributesUtil& attributes, MatchBelongings& belongings,
                    int32_t seed);

// Creates a player's entity with everything that both the client and the match server need. Also creates the areas that
// limit where the player can walk and aim.
GameEntity* CreateBasePlayer(const PlayerProfile& player, MatchBelongings& belongings, Contexts& contexts,
                             int32_t seed);

// The next two functions create the player whom this device controls, and the opponent. The presentation parts add
// everything visible.
GameEntity* CreateLocalPlayer(const PlayerProfile& player, MatchBelongings& belongings, Contexts& contexts,
                              int32_t seed);
GameEntity* CreateRemotePlayer(const PlayerProfile& player, MatchBelongings& belongings, Contexts& contexts,
                               int32_t seed);

// The entities that control a bot, one for each kind of decision.
struct BotEntities {
    GameEntity* serveReceiveMove;
    GameEntity* movement;
    GameEntity* stroke;
    GameEntity* emoji;
};
BotEntities AddBot(GameEntity& player, Metagame::BotProfile& bot, GameContext& game);

GameEntity* CreateBall(Contexts& contexts, const GameConfig& config);

}  // namespace Gameplay
