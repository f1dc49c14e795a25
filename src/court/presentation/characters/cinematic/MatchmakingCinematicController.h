#pragma once

#include "court/presentation/characters/cinematic/CharacterMatchmakingCinematicController.h"
#include "stage/ui/drawing/Graphic.h"

namespace Gameplay {

// Shows two opponents in a single image. Each opponent is filmed separately, and the image's material combines the two
// films.
class MatchmakingCinematicController {
public:
    explicit MatchmakingCinematicController(Platform::Graphic& image) : image(&image) {}

    using Cinematic = CharacterMatchmakingCinematicController;
    void SetupCharacterA(CharacterVisual& character, Platform::Vector3 screenPosition, Cinematic& cinematic);
    void SetupCharacterB(CharacterVisual& character, Platform::Vector3 screenPosition, Cinematic& cinematic);
    void SetupCharacter(CharacterVisual& character, Platform::Vector3 screenPosition, const char* propertyName,
                        Cinematic& cinematic);
    // Fades in the image and starts both films.
    void Play();

private:
    Platform::Ref<Platform::Graphic> image;
    Platform::Ref<Cinematic> controllerA, controllerB;
};

}  // namespace Gameplay
