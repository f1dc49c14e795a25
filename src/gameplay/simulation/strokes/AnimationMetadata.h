#pragma once

#include <memory>
#include <string>
#include <unordered_map>
#include <vector>

#include "gameplay/simulation/strokes/AnimatorGraph.h"
#include "platform/data/Fields.h"
#include "platform/math/AnimationCurve.h"

namespace Gameplay {

// The pose in which a player waits for the ball.
struct PrepareAnimationInfo {
    std::string Name;
    float PrepareDuration = 0.0f;

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("name", self.Name);
        visit("prepareDuration", self.PrepareDuration);
    }
};

struct SwingAnimationInfo {
    std::string Name;
    float StrokeAnimationDuration = 0.0f;
    float StrokeContactTime = 0.0f;       // from the start of the swing
    Platform::AnimationCurve RootMotion;  // how the character drifts, in centimetres; may be empty

    // In metres.
    float RecoverDistance() const;

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("name", self.Name);
        visit("strokeAnimationDuration", self.StrokeAnimationDuration);
        visit("strokeContactTime", self.StrokeContactTime);
        visit("rootMotion", self.RootMotion);
    }
};

// An animator state and the animation that plays in it.
struct AnimationMapInfo {
    std::string Name;  // the path of the state
    std::string AnimationName;

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("name", self.Name);
        visit("animationName", self.AnimationName);
    }
};

// Which animation a character plays for a stroke, and its times. They decide when the racket meets the ball, so
// client and server read the same file.
class AnimationMetadata {
public:
    // None when the character has no animation for such a stroke.
    const PrepareAnimationInfo* FindPrepare(StrokeType type) const;
    const SwingAnimationInfo* FindSwing(StrokeType type) const;

    // The flags of the animator state that such a stroke ends in.
    StrokeType PrepareState(StrokeType type) const { return known->prepareMachine.graph.Traverse(type); }
    StrokeType SwingState(StrokeType type) const { return known->swingMachine.graph.Traverse(type); }

    // Throws a DataError when a state plays an animation that is not there.
    void OnLoaded();

    FIELDS(prepares, swings, prepareStates, swingStates)

private:
    // A tree of states with the place of the animation that plays in each.
    struct StateMachine {
        AnimatorGraph graph;
        std::unordered_map<StrokeType, size_t> animations;
    };
    template <class Animation>
    static StateMachine Build(const std::vector<AnimationMapInfo>& states, const std::vector<Animation>& animations);
    template <class Animation>
    static const Animation* Find(const StateMachine& machine, const std::vector<Animation>& animations,
                                 StrokeType type);

    struct Animations {
        std::vector<PrepareAnimationInfo> prepares;
        std::vector<SwingAnimationInfo> swings;
        StateMachine prepareMachine, swingMachine;
    };

    // As they are read; all copies share what is made of them.
    std::vector<PrepareAnimationInfo> prepares;
    std::vector<SwingAnimationInfo> swings;
    std::vector<AnimationMapInfo> prepareStates;
    std::vector<AnimationMapInfo> swingStates;
    std::shared_ptr<const Animations> known = std::make_shared<const Animations>();
};

}  // namespace Gameplay
