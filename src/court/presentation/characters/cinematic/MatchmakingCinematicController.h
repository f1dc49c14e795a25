#pragma once

#include "court/presentation/characters/cinematic/CharacterMatchmakingCinematicController.h"
#include "stage/ui/drawing/Graphic.h"

namespace Gameplay {

// Two players against each other on one picture of the screen, whose material mixes both films.
class MatchmakingCinematicController {
public:
    explicit MatchmakingCinematicController(Platform::Graphic& image) : image(&image) {}

    using Cinematic = CharacterMatchmakingCinematicController;
    void SetupCharacterA(CharacterVisual& character, Platform::Vector3 screenPosition, Cinematic& cinematic);
    void SetupCharacterB(CharacterVisual& character, Platform::Vector3 screenPosition, Cinematic& cinematic);
    void SetupCharacter(CharacterVisual& character, Platform::Vector3 screenPosition, const char* propertyName,
                        Cinematic& cinematic);
    // Both appear and begin.
    void Play();

private:
    Platform::Ref<Platform::Graphic> image;
    Platform::Ref<Cinematic> controllerA, controllerB;
};

}  // namespace Gameplay
