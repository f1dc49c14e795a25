/*
 * Dresses a rigged character and controls the visibility, shadows and effects of what it wears.
 * OnCreated maps object names to objects, and both the bone getters and the shoes rely on this
 * map, so Refresh must be called again when the bones change. The setters attach equipment and
 * remember the body's racket, effects and shoes. Later calls such as SetVisible and ToggleShadow
 * pass their change on to those that are present.
 */
#include "court/presentation/characters/rig/CharacterCustomizationController.h"

#include <stdexcept>

#include "court/presentation/characters/AnimatorHash.h"
#include "stage/animation/SwingBones.h"

namespace Gameplay {

using Platform::SceneObject;
namespace Definition = Skeleton::CharacterDefinition;

namespace {

const Platform::ShaderProperty ElementTexture("_ElementTex");

// Visits an object before its children and keeps the first object for each name. If two objects
// share a name, the one visited later is ignored.
void CollectBones(SceneObject& object, SkinnedMeshUtil::BoneMap& bones) {
    bones.try_emplace(object.name, &object);
    for (const auto& child : object.Children()) CollectBones(*child, bones);
}

}  // namespace

void CharacterCustomizationController::OnCreated() {
    // Without a body renderer, the body has no shadow handler, and ToggleShadow skips it.
    if (currentBodyMeshRenderer) characterShadow.emplace(*currentBodyMeshRenderer);
    Refresh();
}

void CharacterCustomizationController::OnEnabled() {
    // DisableTaunt remembers its setting in a flag, so that the animator parameter is set again
    // whenever this behaviour is enabled.
    if (tauntDisabled) DisableTaunt();
}

void CharacterCustomizationController::Refresh() {
    // The map is emptied first, because CollectBones never replaces an existing entry and would
    // keep the old objects.
    bones.clear();
    CollectBones(Object(), bones);
}

SceneObject& CharacterCustomizationController::Bone(std::string_view name) const {
    const auto found = bones.find(name);
    // An unknown name and an empty entry both count as a missing bone. Callers get a valid
    // reference or an exception, never null.
    if (found == bones.end() || !found->second) {
        throw std::logic_error(Object().name + " has no bone " + std::string(name));
    }
    return *found->second;
}

void CharacterCustomizationController::SetRacketAssemble(RacketAssembler& racket) {
    racket.Object().SetParent(*racketParent);
    currentRacketAssembler = &racket;
}

void CharacterCustomizationController::SetRacketStringCustomization(RacketVfxCustomization* effects) {
    if (!effects) return;
    currentRacketVfxCustomization = effects;
    // The trail starts hidden and appears only when ToggleStringTrail is called with true.
    effects->ToggleStringTrail(false);
    if (GhostEffectDataAsset* data = effects->GhostEffectData()) {
        // An earlier ghost effect is removed before the new one is added, so that two of them
        // don't run on the same body. The string's effects then receive the new one, which lets
        // their RunGhostEffect reach this character.
        if (ghostEffectVisual) SceneObject::Destroy(*ghostEffectVisual);
        ghostEffectVisual = &currentBodyMeshRenderer->Object().Add<GhostEffectVisualController>();
        ghostEffectVisual->Setup(*data, *currentBodyMeshRenderer);
        effects->GhostEffectVisual = ghostEffectVisual;
    }
}

void CharacterCustomizationController::SetWristband(SceneObject& wristband) {
    wristband.SetParent(*wristParent);
    // Locked characters keep the wristband as a hidden child, whereas SetShoesMesh destroys their
    // shoes.
    if (traits.LockCustomizations) wristband.SetActive(false);
}

void CharacterCustomizationController::SetArmbandTexture(const std::shared_ptr<const Platform::Texture>& texture) {
    Platform::Material& body = currentBodyMeshRenderer->OwnMaterial();
    // A null texture only switches the keyword off. The texture value that is already in the
    // material isn't changed.
    body.SetKeyword("_ELEMENT_MAP_ON", texture != nullptr);
    if (texture) body.values.Set(ElementTexture, texture);
}

void CharacterCustomizationController::SetShoesMesh(SceneObject& shoes) {
    // This method takes over the shoes that it is given. For a locked character it destroys them
    // at once, so the caller must not use them afterwards.
    if (traits.LockCustomizations) return shoes.Destroy();
    if (currentShoeMeshRenderer) currentShoeMeshRenderer->Object().Destroy();
    // The shoes are attached to the character's own skeleton through the bone map, which must be
    // filled by now. Their bounds are then set from the body's renderer, and emplace replaces the
    // shadow handler of the previous shoes.
    SceneObject& holder = SkinnedMeshUtil::AttachSkinnedMeshesToSkeleton(shoes, bones, *meshParent);
    currentShoeMeshRenderer = holder.GetInChildren<Platform::SkinnedMeshRenderer>(true);
    SkinnedMeshUtil::SetSkinnedMeshBoundsFromReference(*currentShoeMeshRenderer, *currentBodyMeshRenderer);
    shoesShadow.emplace(*currentShoeMeshRenderer);
}

void CharacterCustomizationController::DisableTaunt() {
    tauntDisabled = true;
    animator->SetBool(AnimatorHash::Player::Neutral, true);
}

void CharacterCustomizationController::ForceAlphaOne() {
    currentBodyMeshRenderer->OwnMaterial().SetKeyword("_FORCE_ALPHA_ONE", true);
}

void CharacterCustomizationController::SetVisible(bool visible) {
    currentBodyMeshRenderer->SetEnabled(visible);
    // The body must exist, but the shoes, the shadow object and the racket are optional.
    if (currentShoeMeshRenderer) currentShoeMeshRenderer->SetEnabled(visible);
    if (shadow) shadow->SetActive(visible);
    if (currentRacketAssembler) currentRacketAssembler->SetVisible(visible);
}

void CharacterCustomizationController::ToggleShadow(bool enabled) {
    if (characterShadow) characterShadow->ToggleMaterials(enabled);
    if (shoesShadow) shoesShadow->ToggleMaterials(enabled);
    // SetVisible switches this object too, so the latest of the two calls decides whether it is
    // active.
    if (shadow) shadow->SetActive(enabled);
    if (currentRacketAssembler) currentRacketAssembler->ToggleShadow(enabled);
}

void CharacterCustomizationController::ToggleStringVFX(bool enabled) {
    if (currentRacketVfxCustomization) currentRacketVfxCustomization->Object().SetActive(enabled);
}

void CharacterCustomizationController::DisableSecondaryMotion() {
    std::vector<Platform::SwingBones*> swinging;
    Object().CollectOwn(swinging);
    // The components are only disabled, not removed, so they can be enabled again.
    for (Platform::SwingBones* hair : swinging) hair->SetEnabled(false);
}

std::array<SceneObject*, 6> CharacterCustomizationController::GetArmChain(bool dominantHand) const {
    // A right-handed character's dominant hand is the right one (true != false). For a left-handed
    // character, the dominant hand gives false and the other hand gives true, which is the right
    // arm.
    const bool isRight = dominantHand != leftHanded;
    const Definition::Arm::Side& arm = isRight ? Definition::Arm::Right : Definition::Arm::Left;
    const Definition::Setup::Side& setup = isRight ? Definition::Setup::Right : Definition::Setup::Left;
    // The order is part of the result: from the spine along the arm to the hand, and then the bend
    // goal. A missing bone throws, so no entry is null.
    return {&Bone(Definition::Torso::Spine2),
            &Bone(arm.Shoulder),
            &Bone(arm.Upper_Arm),
            &Bone(arm.Lower_Arm),
            &Bone(arm.Hand),
            &Bone(setup.ArmBendGoal)};
}

SceneObject& CharacterCustomizationController::GetStrokeIKTarget() const {
    return Bone(Definition::Setup::StrokeIKTarget);
}

SceneObject& CharacterCustomizationController::GetRacketStrokeTarget() const {
    return Bone(Definition::Setup::RacketStrokeIK);
}

SceneObject& CharacterCustomizationController::GetNonDominantHandDoubleHandedIKTarget() const {
    return Bone(Definition::Setup::NonDominantHandIKTarget);
}

SceneObject& CharacterCustomizationController::GetNonDominantHand() const {
    // This is the hand opposite to the dominant one, so a left-handed character gives the right
    // hand.
    return Bone((leftHanded ? Definition::Arm::Right : Definition::Arm::Left).Hand);
}

SceneObject& CharacterCustomizationController::HeadJoint() const { return Bone(Definition::Face::Head); }

std::pair<SceneObject*, SceneObject*> CharacterCustomizationController::GetToes() const {
    // The right toe comes first, whichever hand is dominant.
    return {&Bone(Definition::Leg::Right.Toe), &Bone(Definition::Leg::Left.Toe)};
}

}  // namespace Gameplay
