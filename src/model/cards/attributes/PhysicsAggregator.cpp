#include "model/cards/attributes/PhysicsAggregator.h"

#include <cmath>

namespace Metagame {

namespace {

void Add(PhysicsAttributes& total, const PhysicsItemInfo& item) {
    total.ServeAttributes.Power += item.PowerServe;
    total.BackhandAttributes.Power += item.PowerBackhand;
    total.ForehandAttributes.Power += item.PowerForehand;
    total.VolleyAttributes.Power += item.PowerVolley;
    total.ServeAttributes.Accuracy += item.AccuracyServe;
    total.BackhandAttributes.Accuracy += item.AccuracyBackhand;
    total.ForehandAttributes.Accuracy += item.AccuracyForehand;
    total.VolleyAttributes.Accuracy += item.AccuracyVolley;
    total.CharacterSpeed += item.Speed;
    total.Stamina += item.Stamina;
}

void TakeIfSet(int16_t type, int16_t& target) {
    if (type >= 0) target = type;
}
void TakeIfSet(float constant, float& target) {
    if (constant > 0.0f) target = constant;
}

void Add(PhysicsAttributes& total, const ConstantPhysicsItemInfo& character) {
    total.MaxShotSpeed += character.MaxShotSpeed;
    total.Height += character.Height;
    total.Reach += character.Reach;
    total.VerticalReachFactor += character.VerticalReachFactor;
    total.ForwardSpeedMultiplier += character.ForwardSpeedMultiplier;
    total.BackwardSpeedMultiplier += character.BackwardSpeedMultiplier;
    total.LeftHanded = character.LeftHanded;

    BallScoringAttributes& scoring = total.BallScoreAttributes;
    TakeIfSet(character.ScoreByBallSpeedCurveType, scoring.ScoreByBallSpeedCurveType);
    TakeIfSet(character.ScoreByBallHeightCurveType, scoring.ScoreByBallRelativeHeightCurveType);
    TakeIfSet(character.ScoreByBallDistanceCurveType, scoring.ScoreByBallDistanceCurveType);
    TakeIfSet(character.ScoreByHandicapTimeCurveType, scoring.NormalizedScoreByNormalizedHandicapTimeCurveType);
    TakeIfSet(character.ReceivingAngleScoreConstant, scoring.ReceivingAngleScoreConstant);
    TakeIfSet(character.ReceivingInputScoreConstant, scoring.ReceivingInputScoreConstant);
}

// Rounds a racket string's stamina factor to hundredths. A factor of 0 means that the string doesn't change the
// stamina, so returns 1.
float StaminaFactor(float factor) {
    return factor == 0.0f ? 1.0f : static_cast<float>(std::nearbyint(double{factor} * 100.0) / 100.0);
}

}  // namespace

AttributesUtil PhysicsAggregator::GetAttributes(std::span<const ServerItem> items,
                                                const boost::json::object* botPhysics) const {
    PhysicsAttributes physics = AggregateItems(items);
    if (botPhysics) physics.OverrideBotAttributes(*botPhysics);
    return {physics, GetDeckDependentAttributes(physics.CharacterSpeed, items), GetStringSkillsAttributes(items)};
}

PhysicsAttributes PhysicsAggregator::AggregateItems(std::span<const ServerItem> items) const {
    PhysicsAttributes total;
    const auto forEach = [&](auto isWanted, auto apply) {
        for (const ServerItem& item : items) {
            const ItemConfig& config = itemConfigs.GetItemConfig(item.Id);
            if ((config.*isWanted)()) apply(config, config.GetPhysics(item.Level));
        }
    };
    forEach(&ItemConfig::IsCharacter, [&](const ItemConfig& config, const PhysicsItemInfo& physics) {
        Add(total, physics);
        Add(total, config.GetConstantPhysics());
    });
    forEach(&ItemConfig::IsEquipment, [&](const ItemConfig&, const PhysicsItemInfo& physics) { Add(total, physics); });
    forEach(&ItemConfig::IsString, [&](const ItemConfig&, const PhysicsItemInfo& physics) {
        total.Stamina *= StaminaFactor(physics.Stamina);
    });
    return total;
}

DeckDependentAttributes PhysicsAggregator::GetDeckDependentAttributes(float speed,
                                                                      std::span<const ServerItem> items) const {
    for (const ServerItem& item : items) {
        const ItemConfig& config = itemConfigs.GetItemConfig(item.Id);
        if (!config.IsCharacter()) continue;
        return GetDeckDependentAttributes(speed, config.GetConstantPhysics());
    }
    return {};
}

DeckDependentAttributes PhysicsAggregator::GetDeckDependentAttributes(float speed,
                                                                      const ConstantPhysicsItemInfo& character) {
    return {
        .ResponseTime = character.ResponseTimeK / speed,
        .UnableToSwing = (character.ResponseTimeK + character.UnableToSwingQuotaK) / speed,
        .MinRecoverTime = character.MinRecoverTimeK / speed,
        .MaxRecoverTime = character.MaxRecoverTimeK / speed,
        .ReceiveTimeSurplusThreshold = character.ReceiveTimeSurplusThresholdK / speed,
        .MaxPenalizedHandicapTime = character.MaxPenalizedHandicapTimeK / speed,
        .MaxScoreHandicapScorePenalty = character.MaxScoreHandicapScorePenalty,
        .MinLongCatchScoreOverride = character.MinLongCatchScoreOverride,
        .MaxLongCatchScoreOverride = character.MaxLongCatchScoreOverride,
        .MinQuickCatchScoreOverride = character.MinQuickCatchScoreOverride,
        .MaxQuickCatchScoreOverride = character.MaxQuickCatchScoreOverride,
    };
}

StringSkillsAttributes PhysicsAggregator::GetStringSkillsAttributes(std::span<const ServerItem> items) const {
    for (const ServerItem& item : items) {
        const ItemConfig& config = itemConfigs.GetItemConfig(item.Id);
        if (config.IsString()) return config.SkillAttributes();
    }
    return {};
}

}  // namespace Metagame
