#include "server/session/EquipPlayers.h"

#include "ecs/generated/components/core.h"
#include "ecs/generated/components/movement.h"
#include "match/building/PlayerEntities.h"
#include "match/data/Consumable.h"

namespace Server {

namespace {

void Equip(const MatchPlayer& player, Metagame::ServerMatchData& match, const GameMatch& world) {
    Gameplay::MatchBelongings& belongings = world.Belongings();
    Gameplay::PlayerServerProfile& profile = *match.FindProfile(player.id);
    profile = Metagame::WithConsumable(profile, player.itemId, player.packId, belongings.services.items);
    for (GameEntity* entity : world.Contexts().game().GetGroup(GameMatcher::ECSPlayer)) {
        if (entity->eCSPlayer().Id != player.id) continue;
        entity->ReplaceECSConsumable(player.itemId, player.packId);
        Gameplay::GiveAttributes(*entity, profile->AttributesWrapper, belongings, match.Seed);
    }
}

}  // namespace

void EquipPlayers(const Participants& participants, Metagame::ServerMatchData& match, const GameMatch& world) {
    for (const MatchPlayer& player : participants.players) {
        if (!player.isBot && !player.itemId.empty()) Equip(player, match, world);
    }
}

EquippedMessage DescribeStrings(const Participants& participants) {
    EquippedMessage equipped;
    for (const MatchPlayer& player : participants.players) {
        equipped.PlayerItemIds[player.id] = player.itemId;
        equipped.PlayerPackIds[player.id] = player.packId;
    }
    return equipped;
}

}  // namespace Server
