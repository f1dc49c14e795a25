#pragma once

#include <optional>

#include "model/cards/Deck.h"
#include "platform/tween/Tween.h"
#include "scene/effects/TiltShiftBlur.h"
#include "stage/cameras/CameraDirector.h"
#include "stage/rendering/Camera.h"

namespace Marrowvale {

// Films what stands behind the hub's screens: the player's character, sharp, and the arena, blurred. Goes from one view
// to another when the screens change.
class UIMainHubCamera final : public Platform::Behaviour {
public:
    static UIMainHubCamera& Create(Platform::Scene& scene);

    void ShowMainMenuCamera();
    void ShowDeckCamera();
    void ShowShopCamera() { Show(Shop, true); }
    void ShowEventsCamera() { Show(Events, false); }
    void ShowInboxCamera() { Show(Inbox, false); }
    void ShowTourSelectionCamera() { Show(TourSelection, needShowCharacter); }

    // He answers who touches him.
    void GreetBack();
    // Off while something else fills the screen.
    void SetCameraActive(bool active);
    // Nor does it film anything while pages lie over all of it.
    void SetCovered(bool covered);
    // The player with all that the deck has, in place of the one before. It may take a moment until he is there.
    void SetupCharacter(const Metagame::Deck& deck);

    // Shows from all sides how he would look, until it is hidden again and everything is as before.
    void ShowSkinsCamera();
    void HideSkinsCamera();
    // An outfit that is still on its way is a shadow.
    void TryOn(const Metagame::Deck& deck) { ShowDeck(deck); }
    // Where on the screen he stands, in shares of it.
    void FrameCharacter(const Platform::Rect& place) { frame = place; }
    void TurnCharacter(float degrees);
    // His feet, and the height of his body, in pixels.
    struct Stand {
        Platform::Vector2 feet;
        float height;
    };
    Stand CharacterOnScreen() const;

    void OnCreated() override;
    void OnLateFrame() override;
    void OnDestroyed() override { SoftenShadows(0.0f); }
    int Order() const override { return 940; }  // before the director

private:
    enum View { MainMenu, Deck, Shop, Events, Skins, Inbox, TourSelection, ViewCount };
    void Show(View view, bool showsCharacter);
    void ShowDeck(const Metagame::Deck& deck);
    void AimAtFrame();
    void StandAboveButton();
    void AddBlur(Platform::SceneObject& eye);
    // Wide windows show more of the court than the player.
    void AddNeighbours();
    void UpdateBlurs();
    // Lets the arena grow blurred elsewhere: shares of half the picture's height, from its foot up.
    void AnimateTiltShiftBlur(float start, float range);
    // Where the player is all that counts his shadow is soft.
    void SetShadowEnabled(bool enabled);
    void SoftenShadows(float softness);
    void UpdateCharacter();

    Platform::Ref<Platform::Camera> camera, characterCamera;
    Platform::Ref<Platform::CameraShot> shots[ViewCount];
    Platform::Ref<Platform::SceneObject> character, company;
    std::optional<Metagame::Deck> worn;
    std::vector<std::string> itemIds;  // of the deck that is shown
    std::string skinId;
    int decksShown = 0;
    bool isShadow = false;
    float turn = 0.0f;  // degrees
    float shadowSoftness = 0.0f;
    Platform::Rect frame{0.0f, 0.3f, 1.0f, 0.5f};
    struct {
        View view = MainMenu;
        bool isActive = true, showsCharacter = true;
    } beforeSkins;
    Platform::Ref<TiltShiftBlur> tiltShift;
    Platform::Subscription beforeDrawing, qualityChanged;
    View shownView = MainMenu;
    bool isActive = true, isCovered = false, needShowCharacter = true;
};

}  // namespace Marrowvale
