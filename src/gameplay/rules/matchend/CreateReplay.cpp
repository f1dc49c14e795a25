/*
 * Turns the history of a match into a list of replay inputs ordered by tick. CreateReplay sorts
 * pointers to the history entities, and Record converts each entity according to the input
 * component it has.
 */
#include "gameplay/rules/matchend/CreateReplay.h"

#include <algorithm>

#include "core/logging/Logger.h"
#include "ecs/generated/components/core.h"
#include "ecs/generated/components/input.h"

namespace Gameplay {

namespace {

// The entity needs a clock, which supplies the tick. The first component found decides the type,
// so an entity yields one input even if it has several components.
ReplayInput Record(const HistoryEntity& entity) {
    const int32_t tick = entity.eCSClock().Tick;
    const auto record = [tick](InputMessageType type, const auto& component) {
        return ReplayInput::Create(tick, type, component);
    };
    if (entity.hasECSMoveInput()) return record(InputMessageType::MoveInput, entity.eCSMoveInput());
    if (entity.hasECSReceiveBallInput()) {
        return record(InputMessageType::ECSReceiveBallInput, entity.eCSReceiveBallInput());
    }
    if (entity.hasECSStrokeInput()) return record(InputMessageType::StrokeInput, entity.eCSStrokeInput());
    if (entity.hasECSThrowInput()) return record(InputMessageType::ThrowInput, entity.eCSThrowInput());
    if (entity.hasECSTimeToOpponentStrikeInput()) {
        return record(InputMessageType::TimeToOpponentStrikeInput, entity.eCSTimeToOpponentStrikeInput());
    }
    if (entity.hasECSEmojiInput()) return record(InputMessageType::EmojiInput, entity.eCSEmojiInput());
    if (entity.hasECSForfeitInput()) return record(InputMessageType::ForfeitInput, entity.eCSForfeitInput());
    if (entity.hasECSNoStrokeInput()) return record(InputMessageType::NoStrokeInput, entity.eCSNoStrokeInput());
    Logger::LogError("[CreateReplay] InvalidInput in tick {tick}", tick);
    // An entity without a known input is logged and still yields a default ReplayInput, so the
    // result has as many elements as the history has entities.
    return {};
}

}  // namespace

std::vector<ReplayInput> CreateReplay(const HistoryContext& history) {
    std::vector<const HistoryEntity*> entities;
    entities.reserve(history.Count());
    for (const HistoryEntity* entity : history.GetEntities()) entities.push_back(entity);
    // Inputs of the same tick keep the order in which GetEntities returned them, thanks to the
    // stable sort. For example, ticks 5, 3, 5 become 3, 5, 5, with the two fives in their former
    // order.
    std::ranges::stable_sort(entities, {}, [](const HistoryEntity* entity) { return entity->eCSClock().Tick; });

    std::vector<ReplayInput> inputs;
    inputs.reserve(entities.size());
    for (const HistoryEntity* entity : entities) inputs.push_back(Record(*entity));
    return inputs;
}

}  // namespace Gameplay
