/*
 * Connects two filmed characters with the two textures of one image's material. Each setup creates
 * a render texture of the screen's size, gives it to both the material and the cinematic, and
 * remembers the cinematic for later. Both sides must be set up before Play, which starts the two
 * controllers without checking them.
 */
#include "court/presentation/characters/cinematic/MatchmakingCinematicController.h"

#include "stage/Stage.h"

namespace Gameplay {

using Platform::Color;

void MatchmakingCinematicController::SetupCharacterA(CharacterVisual& character, Platform::Vector3 screenPosition,
                                                     Cinematic& cinematic) {
    SetupCharacter(character, screenPosition, "_TexA", cinematic);
    controllerA = &cinematic;
}

void MatchmakingCinematicController::SetupCharacterB(CharacterVisual& character, Platform::Vector3 screenPosition,
                                                     Cinematic& cinematic) {
    SetupCharacter(character, screenPosition, "_TexB", cinematic);
    controllerB = &cinematic;
}

void MatchmakingCinematicController::SetupCharacter(CharacterVisual& character, Platform::Vector3 screenPosition,
                                                    const char* propertyName, Cinematic& cinematic) {
    const Platform::Screen& screen = Platform::Stage::Of(image->GetEngine())->screen;
    // The material reads the same texture that the cinematic's camera draws into, so the two share
    // its ownership.
    const auto film = std::make_shared<Platform::RenderTexture>(propertyName, screen.Width(), screen.Height(),
                                                                Platform::RenderTexture::Depth::Buffer);
    image->GetMaterial()->values.Set(propertyName, std::shared_ptr<const Platform::Texture>(film));
    cinematic.SetCharacter(character);
    cinematic.SetRenderTexture(film);
    cinematic.SetScreenPosition(screenPosition);
}

void MatchmakingCinematicController::Play() {
    constexpr float AppearSeconds = 0.2f;
    // Only the alpha changes, from 0 to 1 within 0.2 seconds. The films start at once and don't
    // wait for the fade.
    image->GetEngine()
        .tweens
        .FromTo(0.0f, 1.0f, AppearSeconds,
                [material = image->GetMaterial()](float alpha) { material->SetColor(Color::White.WithAlpha(alpha)); })
        .SetObject(*image);
    // The first camera follows the normal track and the second one the flipped track.
    controllerA->Play();
    controllerB->PlayReversed();
}

}  // namespace Gameplay
