#include "match/building/BullseyeEntities.h"

#include <algorithm>

#include "ecs/generated/components/bullseye.h"
#include "ecs/generated/components/core.h"
#include "ecs/generated/components/court_view.h"
#include "ecs/generated/components/movement.h"
#include "ecs/generated/components/rules.h"
#include "match/building/PracticeEntities.h"
#include "model/cards/attributes/PhysicsAggregator.h"

namespace Gameplay {

namespace {

// Returns the wanted cards without those that no longer exist, and limits their levels to the current maximum. If no
// character card is left, adds one, because every player needs a character.
std::vector<Metagame::ServerItem> KnownCards(const std::vector<Metagame::ServerItem>& wanted,
                                             const Metagame::ItemConfigCollection& items) {
    std::vector<Metagame::ServerItem> cards = wanted;
    std::erase_if(cards, [&](const Metagame::ServerItem& card) { return !items.Items().contains(card.Id); });
    const auto isCharacter = [&](const Metagame::ServerItem& card) {
        return items.GetItemConfig(card.Id).IsCharacter();
    };
    if (std::ranges::none_of(cards, isCharacter))
        cards.push_back({items.GetAllItemsOfType(Metagame::ItemType::Character).at(0)->Id(), wanted.at(0).Level});
    for (Metagame::ServerItem& card : cards)
        card.Level = std::min(card.Level, items.GetItemConfig(card.Id).GetMaxLevel());
    return cards;
}

}  // namespace

Metagame::AttributesUtil BullseyeAttributes(const MatchBelongings& belongings, std::optional<bool> leftHanded) {
    const Metagame::ItemConfigCollection& items = belongings.services.items;
    Metagame::AttributesUtil attributes = Metagame::PhysicsAggregator(items).GetAttributes(
        KnownCards(belongings.assets->BullseyeSetupNormal.CharacterItem(), items));
    attributes.Physics.LeftHanded = leftHanded.value_or(attributes.Physics.LeftHanded);
    return attributes;
}

void SetUpBullseyePlayer(GameEntity& player) {
    player.eCSPosition().Position = BullseyeStart;
    player.AddECSBallScoreOverride({.Id = player.eCSPlayer().Id, .Value = 85});
    player.setECSRandomPolarIntersectionError(true);
    player.setECSPracticePlayer(true);
}

std::vector<GameEntity*> CreateBullseyeTargets(int32_t count, GameContext& game) {
    std::vector<GameEntity*> targets;
    for (int32_t i = 0; i < count; ++i) {
        GameEntity* target = targets.emplace_back(game.CreateEntity());
        target->AddECSBullseyeTarget({});
        target->AddECSBullseyeTargetPosition({});
        target->AddECSBullseyeTargetAnim({});
    }
    return targets;
}

GameStateEntity* CreateBullseyeGameState(MatchBelongings& belongings, GameStateContext& context) {
    MatchAssets& assets = *belongings.assets;
    CourtTerrainPropertiesAsset& terrain = assets.TourCourtProperties.GetCourtTerrainProperties(PracticeTour);
    GameStateEntity* state = context.CreateEntity();
    state->AddECSRules(belongings.rules.get());
    state->AddECSClock(0);
    state->AddECSNonFixedClock(0.0f);
    state->AddECSCourtProperties(assets.SinglesCourtProperties.CourtLimitsRect());
    state->AddECSCourtTerrain(&terrain, terrain.TerminalVelocity(), terrain.RecoverTimeMultiplier());
    state->AddECSBullseyeMatchSetup(&assets.BullseyeSetupNormal);
    state->AddECSBullseyeScore(0);
    state->AddECSBullseyeTurn(0);
    state->AddECSBullseyeBallsLeft(assets.BullseyeSetupNormal.TotalBallsGet());
    return state;
}

}  // namespace Gameplay
