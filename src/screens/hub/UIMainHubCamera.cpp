#include "screens/hub/UIMainHubCamera.h"

#include "court/presentation/characters/assembly/MenuCharacter.h"
#include "court/presentation/characters/rig/CharacterCustomizationController.h"
#include "court/presentation/characters/rig/CharacterMenuVisualController.h"
#include "platform/loop/Engine.h"
#include "platform/scene/Layers.h"
#include "scene/behaviours/UIAnimatorRandomizer.h"
#include "scene/behaviours/UIBiasUpdateBehaviour.h"
#include "scene/quality/QualityUtil.h"
#include "stage/animation/Animator.h"

namespace Marrowvale {

using namespace Platform;

namespace {

constexpr float BlendSeconds = 0.6f;

constexpr float ArenaBlur = 5.0f, WideArenaBlur = 4.5f, SkinsBlur = 6.0f;  // blur radius in canvas units

// Where the camera stands and looks, and its field of view, for each value of View. The "wide" values are for wide
// windows, the others for phones.
struct Place {
    Vector3 eye, aim, wideAim;
    float angle, wideAngle;
};
constexpr Vector3 Character{0.0f, 0.0f, -9.4f};
constexpr Place Places[] = {
    {{0.0f, 1.36f, -15.4f}, {0.0f, 0.83f, -9.4f}, {0.0f, 0.62f, -9.4f}, 29.5f, 30.0f},
    {{0.9f, 1.3f, -14.6f}, {0.45f, 0.7f, -9.4f}, {1.6f, 0.62f, -9.4f}, 30.0f, 30.0f},
    {{-1.2f, 1.5f, -15.0f}, {0.5f, 0.2f, -9.4f}, {1.4f, 0.6f, -9.4f}, 30.0f, 30.0f},
    {{2.4f, 2.6f, -15.4f}, {0.4f, 1.0f, -4.0f}, {0.4f, 1.0f, -4.0f}, 34.0f, 32.0f},
    {{0.0f, 1.64f, -16.2f}, {0.0f, 0.7f, -9.4f}, {0.0f, 0.7f, -9.4f}, 34.0f, 29.0f},
    {{-2.4f, 2.6f, -15.4f}, {-0.4f, 1.0f, -4.0f}, {-0.4f, 1.0f, -4.0f}, 34.0f, 32.0f},
    {{0.0f, 3.4f, -16.2f}, {0.0f, 0.9f, -4.0f}, {0.0f, 0.9f, -4.0f}, 38.0f, 34.0f},
};
constexpr float CharacterHeight = 2.06f;  // in metres

// The characters that can appear in the background. The first two that differ from the player's own character are
// shown.
struct Neighbour {
    const char *itemId, *model;
};
constexpr Neighbour Neighbours[] = {
    {"character-bruno", "Bruno"}, {"character-chiara", "Chiara"}, {"character-dario", "Dario"}};
struct NeighbourPlace {
    Vector3 position;
    float turn;
};
constexpr NeighbourPlace NeighbourPlaces[] = {{{-3.8f, 0.0f, 3.3f}, 170.0f}, {{3.9f, 0.0f, 3.6f}, 200.0f}};

std::string CharacterOf(const std::optional<Metagame::Deck>& deck) {
    const auto character = deck ? deck->TryGetItemInfo(Metagame::ItemType::Character) : nullptr;
    return character ? character->ItemId : "";
}

// Turns the character model into a dark silhouette that doesn't move.
void MakeSilhouette(SceneObject& figure) {
    const Color shadow{0.05f, 0.07f, 0.2f};
    std::vector<Renderer*> renderers;
    figure.CollectInChildren(renderers);
    for (Renderer* renderer : renderers) renderer->values.Set("_Color", shadow);
    std::vector<Animator*> animators;
    figure.CollectInChildren(animators);
    for (Animator* animator : animators) {
        animator->Update(1.0f / 30.0f);
        animator->SetEnabled(false);
    }
    if (auto* rig = figure.Get<Gameplay::CharacterCustomizationController>()) {
        if (rig->currentRacketVfxCustomization) rig->currentRacketVfxCustomization->Object().SetActive(false);
    }
}

void SetLayer(SceneObject& object, int layer) {
    object.layer = layer;
    for (const auto& child : object.Children()) SetLayer(*child, layer);
}

}  // namespace

UIMainHubCamera& UIMainHubCamera::Create(Scene& scene) { return scene.Create("MainHubCamera").Add<UIMainHubCamera>(); }

void UIMainHubCamera::OnCreated() {
    constexpr uint32_t Figures = Layers::Mask(Layers::Figures);
    SceneObject& eye = Object().CreateChild("Camera");
    camera = &eye.Add<Camera>();
    camera->depth = -20.0f;
    camera->cullingMask = ~(Figures | Layers::Mask(Layers::UI));
    AddBlur(eye);
    eye.Add<CameraDirector>().blendSeconds = BlendSeconds;

    characterCamera = &eye.CreateChild("CharacterCamera").Add<Camera>();
    characterCamera->depth = -19.0f;
    characterCamera->cullingMask = Figures;
    characterCamera->clear = CameraClear::Depth;
    beforeDrawing = characterCamera->onPreCull.Add([this] { characterCamera->fieldOfView = camera->fieldOfView; });

    SceneObject& middle = Object().CreateChild("Middle");
    middle.transform.localPosition = Character;
    for (size_t i = 0; i < ViewCount; ++i) {
        CameraShot& shot = Object().CreateChild("Shot").Add<CameraShot>();
        shot.follow = &middle;
        shot.followOffset = Places[i].eye - Character;
        shot.followDamping = {};
        shot.lookAt = &Object().CreateChild("Aim");
        shots[i] = &shot;
    }
    shots[MainMenu]->Object().Add<UIBiasUpdateBehaviour>();
    ShowMainMenuCamera();
}

void UIMainHubCamera::AddNeighbours() {
    company = &Object().CreateChild("Company");
    std::vector<Ref<Animator>> animators;
    const std::string characterId = CharacterOf(worn);
    const auto* neighbour = std::begin(Neighbours);
    for (const NeighbourPlace& place : NeighbourPlaces) {
        if (neighbour->itemId == characterId) ++neighbour;
        StageAssets& assets = Stage::Of(GetEngine())->assets;
        SceneObject& figure = assets.LoadModel(neighbour++->model)->Instantiate(*company);
        assets.LoadModel("Racket")->Instantiate(*figure.Find("R_Prop_JNT"));
        figure.transform.localPosition = place.position;
        figure.transform.localRotation = Quaternion::AngleAxis(place.turn, Vector3::Up);
        animators.push_back(&figure.Add<Animator>(assets.LoadAnimator("PlayerMenu")));
    }
    company->Add<UIAnimatorRandomizer>(std::move(animators));
}

// Adds a blur that leaves the picture sharp around the character's feet and blurs the arena behind the character.
void UIMainHubCamera::AddBlur(SceneObject& eye) {
    tiltShift = &eye.Add<TiltShiftBlur>();
    tiltShift->angle = 90.0f;
    tiltShift->offset = -1.0f;
    tiltShift->smoothstep = true;
    tiltShift->resolution = TiltShiftBlur::Resolutions::Half;
    qualityChanged = Utils::QualityUtil::QualityChanged(GetEngine()).Add([this] { UpdateBlurs(); });
    UpdateBlurs();
}

void UIMainHubCamera::UpdateBlurs() { tiltShift->SetEnabled(Utils::BlurSettingsUtil::IsTiltShiftEnabled(GetEngine())); }

void UIMainHubCamera::AnimateTiltShiftBlur(float start, float range) {
    Tweens& tweens = GetEngine().tweens;
    tweens.Kill(*tiltShift);
    const auto go = [&](float TiltShiftBlur::* value, float to) {
        TiltShiftBlur& blur = *tiltShift;
        tweens.FromTo(blur.*value, to, BlendSeconds, [&blur, value](float now) { blur.*value = now; }).SetObject(blur);
    };
    go(&TiltShiftBlur::start, start);
    go(&TiltShiftBlur::range, range);
}

void UIMainHubCamera::SetShadowEnabled(bool enabled) {
    constexpr float Soft = 0.6f;
    Tweens& tweens = GetEngine().tweens;
    tweens.Kill(*characterCamera);
    tweens.FromTo(shadowSoftness, enabled ? 0.0f : Soft, BlendSeconds, [this](float now) { SoftenShadows(now); })
        .SetObject(*characterCamera);
}

void UIMainHubCamera::SoftenShadows(float softness) {
    shadowSoftness = softness;
    if (Stage* stage = Stage::Of(GetEngine())) stage->rendering.Globals().Set("_ShadowSoftness", softness);
}

void UIMainHubCamera::ShowMainMenuCamera() {
    Show(MainMenu, true);
    SetShadowEnabled(true);
    AnimateTiltShiftBlur(0.45f, 0.55f);
}

void UIMainHubCamera::ShowDeckCamera() {
    Show(Deck, true);
    SetShadowEnabled(true);
    AnimateTiltShiftBlur(0.2f, 0.5f);
}

void UIMainHubCamera::Show(View view, bool showsCharacter) {
    shownView = view;
    for (size_t i = 0; i < ViewCount; ++i) shots[i]->priority = i == view ? 20 : 10;
    needShowCharacter = showsCharacter;
    SetCameraActive(true);
}

void UIMainHubCamera::SetCameraActive(bool active) {
    isActive = active;
    camera->Object().SetActive(isActive && !isCovered);
    UpdateCharacter();
}

void UIMainHubCamera::SetCovered(bool covered) {
    isCovered = covered;
    SetCameraActive(isActive);
}

void UIMainHubCamera::UpdateCharacter() {
    if (character) character->SetActive(isActive && !isCovered && needShowCharacter);
}

void UIMainHubCamera::PlayTapReaction() {
    if (character) character->Get<Gameplay::CharacterMenuVisualController>()->TriggerTaunt(true);
}

void UIMainHubCamera::SetupCharacter(const Metagame::Deck& deck) {
    constexpr int32_t AnyLevel = 0;
    const std::string before = CharacterOf(worn);
    worn = deck.Cap(AnyLevel);  // a copy, because the player's deck may change
    if (company && CharacterOf(worn) != before) std::exchange(company, nullptr)->Destroy();
    if (shownView != Skins) ShowDeck(*worn);
}

void UIMainHubCamera::ShowDeck(const Metagame::Deck& deck) {
    if (deck.ItemIds() == itemIds && deck.Skin == skinId) return;
    itemIds = deck.ItemIds();
    skinId = deck.Skin;
    const auto place = [this, wanted = ++decksShown](SceneObject& figure, bool waitsForOutfit) {
        if (wanted != decksShown) return figure.Destroy();  // another deck was requested while this model was loading
        if (character) character->Destroy();
        character = &figure;
        figure.transform.localPosition = Character;
        TurnCharacter(0.0f);
        SetLayer(figure, Layers::Figures);
        isShadow = waitsForOutfit && shownView == Skins;
        if (isShadow) MakeSilhouette(figure);
        UpdateCharacter();
    };
    Gameplay::CreateMenuCharacter(Object(), deck, place);
}

void UIMainHubCamera::ShowSkinsCamera() {
    if (shownView != Skins) beforeSkins = {shownView, isActive, needShowCharacter};
    Show(Skins, true);
    SetShadowEnabled(false);
    AnimateTiltShiftBlur(0.0f, 0.2f);
}

void UIMainHubCamera::HideSkinsCamera() {
    if (shownView != Skins) return;
    turn = 0.0f;
    Show(beforeSkins.view, beforeSkins.showsCharacter);
    SetShadowEnabled(true);
    if (beforeSkins.view == Deck)
        AnimateTiltShiftBlur(0.2f, 0.5f);
    else
        AnimateTiltShiftBlur(0.45f, 0.55f);
    SetCameraActive(beforeSkins.isActive);
    TurnCharacter(0.0f);
    // If an outfit is still being downloaded, the character is a dark silhouette, which only the outfits screen may
    // show. Clear the ids, so that ShowDeck() creates the character again, even if it keeps the same cards and outfit.
    if (isShadow) itemIds.clear();
    if (worn) ShowDeck(*worn);
}

void UIMainHubCamera::TurnCharacter(float degrees) {
    // The character faces the camera but turns slightly aside, so that the racket doesn't hide the face. Both angles
    // are in degrees.
    constexpr float ToCamera = 180.0f, Aside = 16.0f;
    turn += degrees;
    if (!character) return;
    const bool leftHanded = character->Get<Gameplay::CharacterCustomizationController>()->leftHanded;
    const float angle = ToCamera + (leftHanded ? -Aside : Aside);
    character->transform.localRotation = Quaternion::AngleAxis(angle - turn, Vector3::Up);
}

UIMainHubCamera::Stand UIMainHubCamera::CharacterOnScreen() const {
    const Vector3 place = shots[Skins]->follow->transform.Position();
    const Vector3 feet = camera->WorldToScreenPoint(place);
    const Vector3 head = camera->WorldToScreenPoint(place + Vector3::Up * CharacterHeight);
    return {{feet.x, feet.y}, head.y - feet.y};
}

// Fits the character into the area that FrameCharacter() has set, by changing the camera's field of view instead of its
// distance.
void UIMainHubCamera::AimAtFrame() {
    CameraShot& shot = *shots[Skins];
    const float distance = -shot.followOffset.z;
    const float seen = CharacterHeight / frame.height;  // visible height at the character's distance, in metres
    shot.lens.fieldOfView = 2.0f * std::atan(seen / 2.0f / distance) * Mathf::Rad2Deg;
    shot.lookAt->transform.localPosition =
        Character +
        Vector3{(0.5f - frame.x - frame.width / 2.0f) * seen * camera->Aspect(), (0.5f - frame.y) * seen, 0.0f};
}

// Makes the character fill the space between the wallet at the top and the play button, for any screen height. Used on
// phones.
void UIMainHubCamera::StandAboveButton() {
    // In canvas units. The canvas is never lower than LeastHeight; see CanvasScaler.
    constexpr float Width = 1125.0f, LeastHeight = 2000.0f, Purses = 190.0f, Button = 575.0f;
    constexpr float Height = 2.25f;  // in metres, including the hair
    const float screenHeight = std::max(Width / camera->Aspect(), LeastHeight);
    const float seen = Height * screenHeight / (screenHeight - Purses - Button);
    CameraShot& shot = *shots[MainMenu];
    shot.lens.fieldOfView = 2.0f * std::atan(seen / 2.0f / -shot.followOffset.z) * Mathf::Rad2Deg;
    shot.lookAt->transform.localPosition = Character + Vector3::Up * ((0.5f - Button / screenHeight) * seen);
}

void UIMainHubCamera::OnLateFrame() {
    // Switch at once from a match's camera to the hub's camera. A smooth transition would fly across the court when the
    // player returns to the hub.
    auto& director = *camera->Object().Get<CameraDirector>();
    director.blendSeconds = std::ranges::find(shots, director.Live()) == std::end(shots) ? 0.0f : BlendSeconds;
    const Screen& screen = Stage::Of(GetEngine())->screen;
    const bool isWide = screen.IsWide();
    for (size_t i = 0; i < ViewCount; ++i) {
        const Place& place = Places[i];
        shots[i]->lookAt->transform.localPosition = isWide ? place.wideAim : place.aim;
        shots[i]->lens.fieldOfView = isWide ? place.wideAngle : place.angle;
    }
    if (!isWide) StandAboveButton();
    if (shownView == Skins) AimAtFrame();
    const float unit =
        std::min(static_cast<float>(screen.Width()) / 1125.0f, static_cast<float>(screen.Height()) / 2000.0f);
    constexpr float Reach = 3.4f;  // blur radius in pixels, at an intensity of 1
    const float blur = shownView == Skins ? SkinsBlur : isWide ? WideArenaBlur : ArenaBlur;
    tiltShift->intensity = blur * unit / Reach;
    // Use two passes for a wide blur, because the second pass reaches twice as far. With a single pass, each object
    // would appear as several separate copies.
    tiltShift->passes = isWide || shownView == Skins ? TiltShiftBlur::Passes::Double : TiltShiftBlur::Passes::Single;
    if (isWide && !company && worn) AddNeighbours();
    if (company) company->SetActive(isWide);
}

}  // namespace Marrowvale
