#include "court/presentation/characters/assembly/GameplayCharacter.h"

#include "court/presentation/CourtTemplates.h"
#include "court/presentation/characters/CharacterAnimator.h"
#include "court/presentation/characters/FigurePlacement.h"
#include "court/presentation/characters/LegDirection.h"
#include "court/presentation/characters/racket/StringLook.h"
#include "court/presentation/characters/rig/CharacterDominantHandIK.h"
#include "court/presentation/characters/rig/CharacterNonDominantHandIK.h"
#include "stage/Stage.h"

namespace Gameplay {

using Platform::SceneObject;
using Platform::Vector3;
namespace Definition = Skeleton::CharacterDefinition;

namespace {

// Characters are drawn slightly larger than life, because they would otherwise be hard to see on the court.
constexpr float FigureSize = 1.12f;

Platform::StageAssets& AssetsOf(const SceneObject& object) { return Platform::Stage::Of(object.GetEngine())->assets; }

// Changes a model for a left-handed player, because all models are made for right-handed players. Moves the racket to
// the left hand, and mirrors the point where the right hand supports the racket.
void MoveRacketToLeftHand(SceneObject& figure) {
    const auto mirror = [](Platform::Transform& place) {
        place.localPosition.x *= -1.0f;
        place.localRotation = {place.localRotation.x, -place.localRotation.y, -place.localRotation.z,
                               place.localRotation.w};
    };
    figure.Find(Definition::Setup::RacketEngineOffset)->SetParent(*figure.Find(Definition::Arm::Left.Prop));
    mirror(figure.Find(Definition::Setup::NonDominantHandIKTarget)->transform);
}

SceneObject& Marker(SceneObject& figure, const char* name, float height) {
    SceneObject& marker = figure.CreateChild(name);
    marker.transform.localPosition = {0.0f, height, 0.0f};
    return marker;
}

}  // namespace

CharacterCustomizationController& AddRig(SceneObject& character, const std::string& model, const std::string& animator,
                                         bool leftHanded) {
    Platform::StageAssets& assets = AssetsOf(character);
    SceneObject& figure = assets.LoadModel(model)->Instantiate(character);
    if (leftHanded) MoveRacketToLeftHand(figure);

    const Definition::Arm::Side &racketArm = leftHanded ? Definition::Arm::Left : Definition::Arm::Right,
                                &freeArm = leftHanded ? Definition::Arm::Right : Definition::Arm::Left;
    // Keep the character inactive until the members below are set, because OnCreated reads them.
    character.SetActive(false);
    auto& rig = character.Add<CharacterCustomizationController>();
    rig.rigRoot = &figure;
    rig.leftHanded = leftHanded;
    rig.currentBodyMeshRenderer = figure.Find("Body")->Get<Platform::SkinnedMeshRenderer>();
    rig.currentShoeMeshRenderer = figure.Find("Shoes")->Get<Platform::SkinnedMeshRenderer>();
    rig.shadow = figure.Find("Shadow");
    rig.meshParent = &figure;
    rig.racketParent = figure.Find(racketArm.Prop);
    rig.wristParent = figure.Find((leftHanded ? Definition::Setup::Left : Definition::Setup::Right).WristBand);
    rig.ballSlotOnHand = rig.ballSlotOnLeaveHand = figure.Find(freeArm.Prop);
    rig.BallSlotOnHips = figure.Find(Definition::Torso::Hips);
    rig.headGizmo = &Marker(figure, "HeadGizmo", 1.7f);
    rig.footGizmo = &Marker(figure, "FootGizmo", 0.0f);
    rig.animator = &figure.Add<Platform::Animator>(assets.LoadAnimator(animator));
    character.SetActive(true);
    return rig;
}

RacketAssembler& CreateRacket(SceneObject& parent, const std::string& frame, const std::string& grip,
                              const std::string& strings) {
    Platform::StageAssets& assets = AssetsOf(parent);
    SceneObject& racket = parent.CreateChild(frame);
    SceneObject& frameModel = assets.LoadModel(frame)->Instantiate(racket);
    frameModel.Add<RacketFrameCustomization>();
    SceneObject& gripModel = assets.LoadModel(grip)->Instantiate(racket);
    gripModel.Add<RacketGripCustomization>();
    SceneObject& effects = CourtTemplates(parent.GetEngine()).Get(strings).Create(racket);
    const auto materialOf = [](const SceneObject& model, const char* part) {
        return model.Find(part)->Get<Platform::Renderer>()->materials.at(0);
    };
    return racket.Add<RacketAssembler>()
        .SetMeshes(frameModel, gripModel, &effects)
        .SetRacketMaterials(materialOf(frameModel, "Racket"), effects.Get<StringLook>()->material,
                            materialOf(gripModel, "Grip"));
}

void Equip(CharacterCustomizationController& rig, const CharacterOutfit& outfit) {
    Platform::StageAssets& assets = AssetsOf(rig.Object());
    rig.traits = outfit.traits;
    RacketAssembler& racket = CreateRacket(*rig.racketParent, outfit.racket, outfit.grip, outfit.strings);
    rig.SetRacketAssemble(racket);
    rig.SetRacketStringCustomization(racket.GetRacketVfxCustomization());
    if (!outfit.wristband.empty()) rig.SetWristband(assets.LoadModel(outfit.wristband)->Instantiate(*rig.wristParent));
    if (!outfit.armband.empty()) rig.SetArmbandTexture(assets.LoadTexture(outfit.armband));
    if (!outfit.shoes.empty()) rig.SetShoesMesh(assets.LoadModel(outfit.shoes)->Instantiate(*rig.rigRoot));
}

CharacterVisual& AddGameplayCharacter(SceneObject& character, const CharacterOutfit& outfit, bool leftHanded,
                                      const AnimationMetadata& animations) {
    CharacterCustomizationController& rig = AddRig(character, outfit.character, "Player", leftHanded);
    rig.rigRoot->transform.localScale = Vector3::One * FigureSize;
    Equip(rig, outfit);

    auto& visual = character.Add<CharacterVisual>();
    visual.SetAnimationMetadata(animations);
    visual.SetAnimator(*rig.animator);
    visual.SetLeftHanded(leftHanded);
    rig.animator->Update(0.0f);
    visual.SetBallSlotOnHand(*rig.ballSlotOnHand);
    visual.SetStringTrail(rig.currentRacketVfxCustomization);
    visual.SetBounceLeaveContact(*rig.ballSlotOnLeaveHand);
    visual.SetHeadSpine(*rig.headGizmo);
    visual.SetFootSpine(*rig.footGizmo);
    visual.SetHeadJoint(rig.HeadJoint());
    visual.SetBallSlotOffset(rig.ballSlotOffset);
    visual.SetToes(rig.GetToes());

    SceneObject& figure = *rig.rigRoot;
    figure.Add<CharacterAnimator>().SetVisual(visual);
    figure.Add<FigurePlacement>();
    figure.Add<LegDirection>();

    // Add the IK for the racket arm first, so that it is solved first. The free hand then follows the racket's final
    // position.
    auto& racketHand = character.Add<CharacterDominantHandIK>();
    racketHand.SetArmIK(figure.Add<Platform::ArmIK>());
    racketHand.Setup(rig);
    auto& freeHand = character.Add<CharacterNonDominantHandIK>();
    freeHand.armIK = &figure.Add<Platform::ArmIK>();
    freeHand.Setup(rig);
    return visual;
}

}  // namespace Gameplay
