#pragma once

#include <unordered_map>

#include "platform/loop/Event.h"
#include "platform/scene/Behaviour.h"
#include "stage/animation/AnimatorController.h"

namespace Platform {

// Moves the skeleton, or the values of the objects, below its own object by the states of a controller. Parameters
// are told by AnimatorId of their names. It works after the frame callbacks and before all other late ones, so those
// can still correct the pose.
class Animator : public Behaviour {
public:
    explicit Animator(std::shared_ptr<const AnimatorController> controller = nullptr);

    float speed = 1.0f;  // 0 stops it

    // What clips tell at certain moments, by name, such as footsteps.
    Event<const std::string&> onClipEvent;
    // A state was left, by its id.
    Event<int32_t> onStateExit;

    // The new one begins at its defaults.
    void SetController(std::shared_ptr<const AnimatorController> newController);
    // Back to the first states and the parameters' defaults.
    void Rebind();
    // The states are left as their transitions tell.
    void ResetParameters();

    void SetBool(int32_t id, bool value) { parameters[id] = value ? 1.0f : 0.0f; }
    void SetInteger(int32_t id, int value) { parameters[id] = static_cast<float>(value); }
    void SetFloat(int32_t id, float value) { parameters[id] = value; }
    void SetTrigger(int32_t id) { SetBool(id, true); }
    void ResetTrigger(int32_t id) { SetBool(id, false); }
    // Of a parameter that a playing clip has a curve for, the curve's value after the latest update.
    float GetFloat(int32_t id) const;
    bool GetBool(int32_t id) const { return GetFloat(id) != 0.0f; }
    int GetInteger(int32_t id) const { return Mathf::RoundToInt(GetFloat(id)); }

    float GetLayerWeight(size_t layer) const { return layers.at(layer).weight; }
    void SetLayerWeight(size_t layer, float weight) { layers.at(layer).weight = weight; }

    // Goes to a state at once, at a share of its length.
    void Play(int32_t state, size_t layer = 0, float normalizedTime = 0.0f);
    // The clip that counts most in a layer's state; none for a state without one.
    const AnimationClip* CurrentClip(size_t layer = 0) const;
    // All that are mixed in that state, with their shares.
    std::vector<std::pair<const AnimationClip*, float>> CurrentClips(size_t layer) const;
    size_t LayerCount() const { return layers.size(); }
    int32_t CurrentState(size_t layer = 0) const;
    // Where a part of the figure is at a moment of a clip, as seen from this object.
    Vector3 PlaceAt(const SceneObject& part, const AnimationClip& clip, float time) const;

    // Moves on by some seconds, of 0 too, and poses the skeleton at once.
    void Update(float seconds);

    void OnCreated() override;
    void OnLateFrame() override;
    int Order() const override { return -1000; }

private:
    struct Playing {
        const AnimatorState* state = nullptr;
        float normalizedTime = 0.0f;
        float place = 0.0f;  // in its blend: follows the parameter, so that no limb jumps
    };
    struct Layer {
        const AnimatorLayer* told = nullptr;
        float weight = 1.0f;
        std::vector<bool> moves;  // by bone
        Playing current, previous;
        float faded = 0.0f, fadeSeconds = 0.0f;  // of the change from the previous state
        // An interrupted change goes on from where it was.
        SkeletonPose pose, frozen;
        bool fromFrozen = false;
        float shown = 1.0f, shownBefore = 1.0f;  // less while it changes to or from a state without a clip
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
    std::vector<size_t> partners;  // of each bone on the other side; the bone itself in the middle
    SkeletonPose result;
    PropertyWriter writer;
};

}  // namespace Platform
