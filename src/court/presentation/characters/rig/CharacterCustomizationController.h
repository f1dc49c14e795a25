#pragma once

#include <array>
#include <optional>

#include "court/presentation/characters/CharacterDefinition.h"
#include "court/presentation/characters/racket/RacketAssembler.h"
#include "court/presentation/characters/rig/CharacterTraits.h"
#include "court/presentation/characters/rig/SkinnedMeshUtil.h"
#include "stage/animation/Animator.h"
#include "stage/rendering/Model.h"

namespace Gameplay {

// Stands on a character and knows his rig: the bones by their names, and the places for all that he can wear
// and hold.
class CharacterCustomizationController final : public Platform::Behaviour {
    using SceneObject = Platform::SceneObject;
    using Place = Platform::Ref<SceneObject>;

public:
    CharacterTraits traits;
    // Told by whoever builds the rig.
    Place rigRoot;  // with the animator
    bool leftHanded = false;
    Platform::Ref<Platform::SkinnedMeshRenderer> currentBodyMeshRenderer, currentShoeMeshRenderer;
    Place meshParent, racketParent, wristParent, headGizmo, footGizmo;
    Place shadow;  // on the ground
    Place ballSlotOnHand, ballSlotOnLeaveHand, BallSlotOnHips;
    float ballSlotOffset = 0.07f;
    Platform::Ref<Platform::Animator> animator;

    // What he wears and holds now.
    Platform::Ref<RacketAssembler> currentRacketAssembler;
    Platform::Ref<RacketVfxCustomization> currentRacketVfxCustomization;

    void SetRacketAssemble(RacketAssembler& racket);
    // Without effects the former ones stay.
    void SetRacketStringCustomization(RacketVfxCustomization* effects);
    void SetWristband(SceneObject& wristband);
    // Paints over his colours; none: shows them.
    void SetArmbandTexture(const std::shared_ptr<const Platform::Texture>& texture);
    void SetShoesMesh(SceneObject& shoes);
    void DisableTaunt();

    void ForceAlphaOne();
    void SetVisible(bool visible);
    void ToggleShadow(bool enabled);
    void ToggleStringVFX(bool enabled);
    // Hair and cloth that swing by themselves.
    void DisableSecondaryMotion();

    // Spine, shoulder, upper arm, lower arm, hand, and where the elbow points.
    std::array<SceneObject*, 6> GetArmChain(bool dominantHand) const;
    SceneObject& GetStrokeIKTarget() const;
    SceneObject& GetRacketStrokeTarget() const;
    SceneObject& GetNonDominantHandDoubleHandedIKTarget() const;
    SceneObject& GetNonDominantHand() const;
    SceneObject& HeadJoint() const;
    // The right one, then the left one.
    std::pair<SceneObject*, SceneObject*> GetToes() const;
    // The same of the coach, whose bones have other names.
    SceneObject& HeadJoint_Coach() const { return Bone("Head"); }
    std::pair<SceneObject*, SceneObject*> GetToes_Coach() const { return {&Bone("Toe_R"), &Bone("Toe_L")}; }

    // Finds all bones again.
    void Refresh();

    void OnCreated() override;
    void OnEnabled() override;

private:
    SceneObject& Bone(std::string_view name) const;

    std::optional<UIShadowMaterialHandler> characterShadow, shoesShadow;
    Platform::Ref<GhostEffectVisualController> ghostEffectVisual;
    SkinnedMeshUtil::BoneMap bones;
    bool tauntDisabled = false;
};

}  // namespace Gameplay
