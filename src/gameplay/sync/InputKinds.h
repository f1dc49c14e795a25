#pragma once

#include <array>

#include "ecs/generated/HistoryContext.h"
#include "ecs/generated/InputContext.h"
#include "ecs/generated/components/input.h"
#include "net/messages/InputMessageType.h"

// The kinds of input that players send, such as strokes. Each kind has two components with the same fields, beginning
// with SimulationTick and OwnerId. On the match server, an input first waits as a pre-input component. When its tick is
// due, it's copied to an input component, which the simulation reads.
namespace Gameplay {

template <InputMessageType Message, class InputComponent, class PreInputComponent,
          Ecs::ComponentMatcher<InputEntity> InInput, Ecs::ComponentMatcher<InputEntity> AsPreInput,
          Ecs::ComponentMatcher<HistoryEntity> InHistory>
struct InputKind {
    using Input = InputComponent;
    using PreInput = PreInputComponent;

    static constexpr InputMessageType message = Message;
    static constexpr Ecs::ComponentMatcher<InputEntity> input = InInput;
    static constexpr Ecs::ComponentMatcher<InputEntity> preInput = AsPreInput;
    static constexpr Ecs::ComponentMatcher<HistoryEntity> recorded = InHistory;
};

using EmojiKind = InputKind<InputMessageType::EmojiInput, ECSEmojiInputComponent, ECSPreEmojiInputComponent,
                            InputMatcher::ECSEmojiInput, InputMatcher::ECSPreEmojiInput, HistoryMatcher::ECSEmojiInput>;
using ForfeitKind =
    InputKind<InputMessageType::ForfeitInput, ECSForfeitInputComponent, ECSPreForfeitInputComponent,
              InputMatcher::ECSForfeitInput, InputMatcher::ECSPreForfeitInput, HistoryMatcher::ECSForfeitInput>;
using StrokeKind =
    InputKind<InputMessageType::StrokeInput, ECSStrokeInputComponent, ECSPreStrokeInputComponent,
              InputMatcher::ECSStrokeInput, InputMatcher::ECSPreStrokeInput, HistoryMatcher::ECSStrokeInput>;
using MoveKind = InputKind<InputMessageType::MoveInput, ECSMoveInputComponent, ECSPreMoveInputComponent,
                           InputMatcher::ECSMoveInput, InputMatcher::ECSPreMoveInput, HistoryMatcher::ECSMoveInput>;
using ThrowKind = InputKind<InputMessageType::ThrowInput, ECSThrowInputComponent, ECSPreThrowInputComponent,
                            InputMatcher::ECSThrowInput, InputMatcher::ECSPreThrowInput, HistoryMatcher::ECSThrowInput>;
using ReceiveBallKind = InputKind<InputMessageType::ECSReceiveBallInput, ECSReceiveBallInputComponent,
                                  ECSPreReceiveBallInputComponent, InputMatcher::ECSReceiveBallInput,
                                  InputMatcher::ECSPreReceiveBallInput, HistoryMatcher::ECSReceiveBallInput>;
using TimeToOpponentStrikeKind =
    InputKind<InputMessageType::TimeToOpponentStrikeInput, ECSTimeToOpponentStrikeInputComponent,
              ECSPreTimeToOpponentStrikeInputComponent, InputMatcher::ECSTimeToOpponentStrikeInput,
              InputMatcher::ECSPreTimeToOpponentStrikeInput, HistoryMatcher::ECSTimeToOpponentStrikeInput>;
using NoStrokeKind =
    InputKind<InputMessageType::NoStrokeInput, ECSNoStrokeInputComponent, ECSPreNoStrokeInputComponent,
              InputMatcher::ECSNoStrokeInput, InputMatcher::ECSPreNoStrokeInput, HistoryMatcher::ECSNoStrokeInput>;

template <class... Kinds>
struct KindList {
    // Calls visit.operator()<Kind>() for each kind, in the order of the list.
    template <class Visitor>
    static void ForEach(Visitor&& visit) {
        (visit.template operator()<Kinds>(), ...);
    }
};

using AllInputKinds = KindList<EmojiKind, ForfeitKind, StrokeKind, MoveKind, ThrowKind, ReceiveBallKind,
                               TimeToOpponentStrikeKind, NoStrokeKind>;

// Contains one group of Input entities for each kind of input.
class InputGroups {
public:
    // makeMatcher.operator()<Kind>() must return the matcher for the group of this kind.
    template <class MakeMatcher>
    InputGroups(InputContext& input, const MakeMatcher& makeMatcher) {
        AllInputKinds::ForEach([&]<class Kind>() {
            groups[static_cast<int>(Kind::message)] = &input.GetGroup(makeMatcher.template operator()<Kind>());
        });
    }
    template <class Kind>
    const Ecs::Group<InputEntity>& Of() const {
        return *groups[static_cast<int>(Kind::message)];
    }

private:
    std::array<const Ecs::Group<InputEntity>*, 8> groups{};
};

template <class Component, class Entity>
Component& ComponentOf(const Entity& entity, Ecs::ComponentMatcher<Entity> matcher) {
    return *static_cast<Component*>(entity.GetComponent(matcher.index));
}

// Copies the fields from one component to another. The components must have the same type, or be the input and
// pre-input components of the same kind.
template <class To, class From>
void CopyFields(To& to, const From& from) {
    if constexpr (std::is_same_v<To, From>) {
        to = from;
    } else {
        std::array<const void*, 9> fields{};
        size_t count = 0;
        From::Describe(from, [&](const char*, const auto& field) { fields.at(count++) = &field; });
        count = 0;
        To::Describe(to, [&]<class Field>(const char*, Field& field) {
            field = *static_cast<const Field*>(fields.at(count++));
        });
    }
}

// Adds a component to the entity and copies its fields from another component.
template <class To, class Entity, class From>
void AddCopy(Entity& entity, Ecs::ComponentMatcher<Entity> matcher, const From& from) {
    void* component = entity.MakeComponent(matcher.index);
    CopyFields(*static_cast<To*>(component), from);
    entity.AddComponent(matcher.index, component);
}

}  // namespace Gameplay
