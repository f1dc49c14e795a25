#include "screens/tutorial/CharacterStage.h"

#include <algorithm>
#include <cmath>

#include "court/presentation/characters/assembly/MenuCharacter.h"
#include "court/presentation/characters/rig/CharacterCustomizationController.h"
#include "platform/scene/Layers.h"
#include "scene/behaviours/UIBiasUpdateBehaviour.h"
#include "scene/queries/Hierarchy.h"
#include "stage/Stage.h"
#include "stage/animation/AnimatorId.h"

namespace Marrowvale {

using Platform::Quaternion;
using Platform::SceneObject;
using Platform::Vector3;

CharacterStage& CharacterStage::Create(Platform::Scene& scene) {
    return scene.Create("CharacterStage").Add<CharacterStage>();
}

void CharacterStage::OnCreated() {
    camera = &UIMainHubCamera::Create(Object().GetScene());
    // Turn off the camera's slight movement, because the names below the characters wouldn't move with it.
    camera->Object().GetInChildren<UIBiasUpdateBehaviour>()->SetEnabled(false);
}

void CharacterStage::OnDestroyed() {
    if (camera) camera->Object().Destroy();
}

void CharacterStage::Add(const Metagame::Deck& deck) {
    const size_t index = characters.size();
    characters.emplace_back();
    Gameplay::CreateMenuCharacter(Object(), deck, [this, index](SceneObject& figure, bool) {
        if (characters[index]) characters[index]->Destroy();
        characters[index] = &figure;
        figure.transform.localPosition = PlaceOf(index);
        Utils::SetLayerRecursively(figure, Platform::Layers::Figures);
        // Start each character's animation at a different point, so that the characters don't move in step.
        constexpr const char* Begins[] = {"Idle", "StillHere"};
        constexpr float Apart = 0.3f;
        figure.Get<Gameplay::CharacterCustomizationController>()->animator->Play(
            Platform::AnimatorId(Begins[index % std::size(Begins)]), 0, Apart * static_cast<float>(index));
    });
}

void CharacterStage::Choose(std::optional<size_t> index) {
    chosen = index;
    if (!chosen || !characters.at(*chosen)) return;
    characters[*chosen]->Get<Gameplay::CharacterCustomizationController>()->animator->Play(
        Platform::AnimatorId("Swing"));
}

Vector3 CharacterStage::PlaceOf(size_t index) const {
    const float side =
        static_cast<float>(index) * 2.0f / static_cast<float>(std::max<size_t>(characters.size(), 2) - 1) - 1.0f;
    const Platform::Screen& screen = Platform::Stage::Of(GetEngine())->screen;
    const bool isWide = screen.Width() >= screen.Height();
    if (!chosen) return PlaceAboveName(side);
    if (index == *chosen) return {side * (isWide ? 0.5f : 0.1f), 0.0f, -8.7f};
    return {side * (isWide ? 1.4f : 0.75f), 0.0f, -5.0f};
}

// Returns the position at which a character stands directly above their name on the screen. In narrow windows, the
// characters stand farther from the camera, because their rackets would otherwise be cut off at the edges.
Vector3 CharacterStage::PlaceAboveName(float side) const {
    constexpr float Names = 276.0f;                   // distance from the screen's middle to the names, in canvas units
    constexpr float Eye = -15.4f, Nearest = 9.0f;     // camera's position and nearest distance, in metres
    constexpr float Reach = 0.75f, Farthest = 1.55f;  // racket's reach in metres; Farthest is a multiple of Nearest
    const Platform::Screen& screen = Platform::Stage::Of(GetEngine())->screen;
    const auto width = static_cast<float>(screen.Width()), height = static_cast<float>(screen.Height());
    const float aside = Names * std::min(width / 1125.0f, height / 2000.0f);
    const float angle = camera->Object().GetInChildren<Platform::Camera>()->fieldOfView * Platform::Mathf::Deg2Rad;
    const float metre = height / (2.0f * Nearest * std::tan(angle / 2.0f));
    const float distance = std::clamp(Reach * metre / (width / 2.0f - aside), 1.0f, Farthest);
    return {side * aside / metre * distance, 0.0f, Eye + Nearest * distance};
}

void CharacterStage::OnFrame() {
    // ToCamera is the direction in which the characters look, in degrees.
    constexpr float Speed = 7.0f, ToCamera = 190.0f;
    const float share = std::min(GetEngine().time.deltaTime * Speed, 1.0f);
    for (size_t i = 0; i < characters.size(); ++i) {
        if (!characters[i]) continue;
        auto& place = characters[i]->transform;
        place.localPosition = Lerp(place.localPosition, PlaceOf(i), share);
        place.localRotation = Quaternion::AngleAxis(ToCamera, Vector3::Up);
    }
}

}  // namespace Marrowvale
