/*
 * Resolves stroke types to animations through two trees of animator states, one for preparing and
 * one for swinging. OnLoaded builds the trees from the loaded lists and publishes everything as
 * one immutable object, which the Find functions then read.
 */
#include "gameplay/simulation/strokes/AnimationMetadata.h"

#include <algorithm>
#include <cmath>

#include "platform/data/DataError.h"

namespace Gameplay {

float SwingAnimationInfo::RecoverDistance() const {
    return RootMotion.Keys().empty() ? 0.0f : std::abs(RootMotion.Keys().back().value) / 100.0f;
}

template <class Animation>
AnimationMetadata::StateMachine AnimationMetadata::Build(const std::vector<AnimationMapInfo>& states,
                                                         const std::vector<Animation>& animations) {
    StateMachine machine;
    // All states are added before the first Traverse below, so that each lookup sees the complete
    // tree.
    for (const AnimationMapInfo& state : states) machine.graph.AddNode(state.Name);
    for (const AnimationMapInfo& state : states) {
        const auto animation = std::ranges::find(animations, state.AnimationName, &Animation::Name);
        if (animation == animations.end()) {
            throw Platform::DataError("the state " + state.Name +
                                      " refers to an unknown animation: " + state.AnimationName);
        }
        // The key is the result of Traverse, because Find looks up animations in the same way. The
        // value is an index, which stays valid when OnLoaded moves the vector.
        machine.animations[machine.graph.Traverse(ParseStrokeType(state.Name))] = animation - animations.begin();
    }
    return machine;
}

template <class Animation>
const Animation* AnimationMetadata::Find(const StateMachine& machine, const std::vector<Animation>& animations,
                                         StrokeType type) {
    const auto found = machine.animations.find(machine.graph.Traverse(type));
    // Null means that the state reached has no animation assigned.
    return found == machine.animations.end() ? nullptr : &animations[found->second];
}

void AnimationMetadata::OnLoaded() {
    // Both trees must be built before the next statement empties the lists that they are built
    // from.
    StateMachine prepareMachine = Build(prepareStates, prepares), swingMachine = Build(swingStates, swings);
    known = std::make_shared<const Animations>(Animations{std::exchange(prepares, {}), std::exchange(swings, {}),
                                                          std::move(prepareMachine), std::move(swingMachine)});
    prepareStates = {};
    swingStates = {};
}

const PrepareAnimationInfo* AnimationMetadata::FindPrepare(StrokeType type) const {
    return Find(known->prepareMachine, known->prepares, type);
}

const SwingAnimationInfo* AnimationMetadata::FindSwing(StrokeType type) const {
    return Find(known->swingMachine, known->swings, type);
}

}  // namespace Gameplay
