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

// Gives access to a character's rig: the bones by their names, and the attachment points for everything that the
// character wears and holds.
class CharacterCustomizationController final : public Platform::Behaviour {
    using SceneObject = Platform::SceneObject;
    using Place = Platform::Ref<SceneObject>;

public:
    CharacterTraits traits;
    // The members from here to `animator` are set by the code that builds the rig.
    Place rigRoot;  // the object with the animator
    bool leftHanded = false;
    Platform::Ref<Platform::SkinnedMeshRenderer> currentBodyMeshRenderer, currentShoeMeshRenderer;
    Place meshParent, racketParent, wristParent, headGizmo, footGizmo;
    Place shadow;  // the shadow on the ground
    Place ballSlotOnHand, ballSlotOnLeaveHand, BallSlotOnHips;
    float ballSlotOffset = 0.07f;
    Platform::Ref<Platform::Animator> animator;

    // The racket that the character is holding, and the visual and sound effects of its racket string.
    Platform::Ref<RacketAssembler> currentRacketAssembler;
    Platform::Ref<RacketVfxCustomization> currentRacketVfxCustomization;

    void SetRacketAssemble(RacketAssembler& racket);
    // Adds the visual and sound effects of the racket's string. If `effects` is null, the previous effects stay.
    void SetRacketStringCustomization(RacketVfxCustomization* effects);
    void SetWristband(SceneObject& wristband);
    // Draws an armband with this texture on the character's body. Pass null to remove the armband.
    void SetArmbandTexture(const std::shared_ptr<const Platform::Texture>& texture);
    void SetShoesMesh(SceneObject& shoes);
    void DisableTaunt();

    void ForceAlphaOne();
    void SetVisible(bool visible);
    void ToggleShadow(bool enabled);
    void ToggleStringVFX(bool enabled);
    // Stops the character's hair and clothes from swinging.
    void DisableSecondaryMotion();

    // Returns the spine, shoulder, upper arm, lower arm, hand, and the object that the elbow points to, in this order.
    std::array<SceneObject*, 6> GetArmChain(bool dominantHand) const;
    SceneObject& GetStrokeIKTarget() const;
    SceneObject& GetRacketStrokeTarget() const;
    SceneObject& GetNonDominantHandDoubleHandedIKTarget() const;
    SceneObject& GetNonDominantHand() const;
    SceneObject& HeadJoint() const;
    // Returns the right toe, then the left one.
    std::pair<SceneObject*, SceneObject*> GetToes() const;
    // The next two functions return the head and the toes of the coach, whose bones have other names.
    SceneObject& HeadJoint_Coach() const { return Bone("Head"); }
    std::pair<SceneObject*, SceneObject*> GetToes_Coach() const { return {&Bone("Toe_R"), &Bone("Toe_L")}; }

    // Rebuilds the map from names to bones. Call this after the hierarchy has changed.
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
