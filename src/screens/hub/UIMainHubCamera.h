#pragma once

#include <optional>

#include "model/cards/Deck.h"
#include "platform/tween/Tween.h"
#include "scene/effects/TiltShiftBlur.h"
#include "stage/cameras/CameraDirector.h"
#include "stage/rendering/Camera.h"

namespace Marrowvale {

// The camera behind the hub's screens. It shows the player's character in front of a blurred arena. Each page of the
// hub has its own camera position.
class UIMainHubCamera final : public Platform::Behaviour {
public:
    static UIMainHubCamera& Create(Platform::Scene& scene);

    void ShowMainMenuCamera();
    void ShowDeckCamera();
    void ShowShopCamera() { Show(Shop, true); }
    void ShowEventsCamera() { Show(Events, false); }
    void ShowInboxCamera() { Show(Inbox, false); }
    void ShowTourSelectionCamera() { Show(TourSelection, needShowCharacter); }

    // Plays the character's response to a tap. Call this when the player has tapped the character.
    void PlayTapReaction();
    // Turns the camera on or off. Turn it off while another screen fills the display.
    void SetCameraActive(bool active);
    // Sets whether a page of the hub covers everything that the camera shows. While it does, the camera stays off, even
    // if SetCameraActive() turns it on.
    void SetCovered(bool covered);
    // Replaces the character with one that wears and holds the items in the deck. The old character stays visible until
    // the new model has loaded.
    void SetupCharacter(const Metagame::Deck& deck);

    // Moves the camera to the view in which the player can try on outfits and turn the character around.
    // HideSkinsCamera() restores the previous view and outfit.
    void ShowSkinsCamera();
    void HideSkinsCamera();
    // Shows the character in another outfit. While the outfit is still being downloaded, the character is a dark
    // silhouette.
    void TryOn(const Metagame::Deck& deck) { ShowDeck(deck); }
    // Sets the area of the screen that the character fills while the player tries on outfits, as fractions of the
    // screen's size.
    void FrameCharacter(const Platform::Rect& place) { frame = place; }
    void TurnCharacter(float degrees);
    // Where the character stands on the screen, and the character's height there. Both are in pixels.
    struct Stand {
        Platform::Vector2 feet;
        float height;
    };
    Stand CharacterOnScreen() const;

    void OnCreated() override;
    void OnLateFrame() override;
    void OnDestroyed() override { SoftenShadows(0.0f); }
    int Order() const override { return 940; }  // runs before CameraDirector

private:
    enum View { MainMenu, Deck, Shop, Events, Skins, Inbox, TourSelection, ViewCount };
    void Show(View view, bool showsCharacter);
    void ShowDeck(const Metagame::Deck& deck);
    void AimAtFrame();
    void StandAboveButton();
    void AddBlur(Platform::SceneObject& eye);
    // Adds two more characters in the background, because wide windows show more of the court.
    void AddNeighbours();
    void UpdateBlurs();
    // Smoothly changes which part of the picture is blurred. The blur begins at the height `start` and reaches its full
    // strength at `start` + `range`. The bottom of the picture is 0, and its middle is 1.
    void AnimateTiltShiftBlur(float start, float range);
    // Sets whether shadows have sharp edges. They are soft while the player tries on outfits.
    void SetShadowEnabled(bool enabled);
    void SoftenShadows(float softness);
    void UpdateCharacter();

    Platform::Ref<Platform::Camera> camera, characterCamera;
    Platform::Ref<Platform::CameraShot> shots[ViewCount];
    Platform::Ref<Platform::SceneObject> character, company;
    std::optional<Metagame::Deck> worn;
    std::vector<std::string> itemIds;  // items of the visible character
    std::string skinId;
    int decksShown = 0;
    bool isShadow = false;
    float turn = 0.0f;  // how far the player has turned the character, in degrees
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
