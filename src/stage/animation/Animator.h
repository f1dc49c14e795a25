#pragma once

#include <unordered_map>

#include "platform/loop/Event.h"
#include "platform/scene/Behaviour.h"
#include "stage/animation/AnimatorController.h"

namespace Platform {

// Animates the skeleton, or the properties of the objects, below its own object. A controller defines the states and
// the transitions between them. Parameters and states are identified by the AnimatorId of their name. The animator runs
// before other OnLateFrame callbacks, so that these can still correct the pose.
class Animator : public Behaviour {
public:
    explicit Animator(std::shared_ptr<const AnimatorController> controller = nullptr);

    float speed = 1.0f;  // 0 pauses the animation

    // Fired with the name of a clip's event, such as a footstep, when the clip reaches it.
    Event<const std::string&> onClipEvent;
    // Fired with a state's id when the animator leaves that state.
    Event<int32_t> onStateExit;

    // Replaces the controller. The states and parameters start at their defaults.
    void SetController(std::shared_ptr<const AnimatorController> newController);
    // Returns to the first states, and resets the parameters to their defaults.
    void Rebind();
    // Resets the parameters to their defaults, but keeps the current states. These end by their normal transitions.
    void ResetParameters();

    void SetBool(int32_t id, bool value) { parameters[id] = value ? 1.0f : 0.0f; }
    void SetInteger(int32_t id, int value) { parameters[id] = static_cast<float>(value); }
    void SetFloat(int32_t id, float value) { parameters[id] = value; }
    void SetTrigger(int32_t id) { SetBool(id, true); }
    void ResetTrigger(int32_t id) { SetBool(id, false); }
    // Returns a parameter's value. If a playing clip has a curve for the parameter, this is the curve's value after the
    // latest update.
    float GetFloat(int32_t id) const;
    bool GetBool(int32_t id) const { return GetFloat(id) != 0.0f; }
    int GetInteger(int32_t id) const { return Mathf::RoundToInt(GetFloat(id)); }

    float GetLayerWeight(size_t layer) const { return layers.at(layer).weight; }
    void SetLayerWeight(size_t layer, float weight) { layers.at(layer).weight = weight; }

    // Switches to a state at once. 0 starts at the beginning of its animation, 1 at the end.
    void Play(int32_t state, size_t layer = 0, float normalizedTime = 0.0f);
    // Returns the clip with the greatest weight in the layer's current state, or null if the state has no clip.
    const AnimationClip* CurrentClip(size_t layer = 0) const;
    // Returns all clips that are blended in the layer's current state, with their weights.
    std::vector<std::pair<const AnimationClip*, float>> CurrentClips(size_t layer) const;
    size_t LayerCount() const { return layers.size(); }
    int32_t CurrentState(size_t layer = 0) const;
    // Returns where a part of the character is at a certain time of a clip, relative to this object.
    Vector3 PlaceAt(const SceneObject& part, const AnimationClip& clip, float time) const;

    // Advances the animation by this many seconds, which may be 0, and applies the pose at once.
    void Update(float seconds);

    void OnCreated() override;
    void OnLateFrame() override;
    int Order() const override { return -1000; }

private:
    struct Playing {
        const AnimatorState* state = nullptr;
        float normalizedTime = 0.0f;
        float place = 0.0f;  // position in the blend; follows the parameter smoothly, so that limbs don't jump
    };
    struct Layer {
        const AnimatorLayer* told = nullptr;
        float weight = 1.0f;
        std::vector<bool> moves;  // for each bone: whether the layer moves it
        Playing current, previous;
        float faded = 0.0f, fadeSeconds = 0.0f;  // progress and length of the transition, in seconds
        // If a transition is interrupted, the next one starts from the pose of that moment, which is kept in `frozen`.
        SkeletonPose pose, frozen;
        bool fromFrozen = false;
        float shown = 1.0f, shownBefore = 1.0f;  // opacity: 0 in a state without a clip, fades in transitions
    };

    void BindSkeleton();
    void Enter(Layer& layer, const AnimatorState& state, float normalizedTime, float seconds);
    bool Fits(const AnimatorTransition& transition, const Playing& playing) const;
    void FollowTransitions(Layer& layer);
    float WantedPlace(const AnimatorState& state) const;
    float Length(const Playing& playing) const;
    float Speed(const Playing& playing) const;
    void Advance(Playing& playing, float seconds, bool tells);
    void Sample(const Playing& playing, SkeletonPose& pose) const;
    void EvaluateLayer(Layer& layer);
    void ReadCurves();
    bool IsMirrored() const { return controller->mirrorBy && GetBool(AnimatorId(*controller->mirrorBy)); }
    Quaternion TurnOf(size_t bone, const SkeletonPose& pose) const;
    Vector3 PlaceOfFirst(const SkeletonPose& pose) const;
    void Apply(const Layer& layer, SkeletonPose& pose) const;
    void Show(const SkeletonPose& pose);
    void WriteProperties();

    std::shared_ptr<const AnimatorController> controller;
    std::unordered_map<int32_t, float> parameters, curves;
    std::vector<Layer> layers;
    std::vector<Ref<SceneObject>> bones;
    std::vector<size_t> partners;  // each bone's counterpart on the other side, or the bone itself
    SkeletonPose result;
    PropertyWriter writer;
};

}  // namespace Platform
