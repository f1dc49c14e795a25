#pragma once

#include "app/client/AppManager.h"
#include "app/scenes/SceneSettings.h"
#include "stage/pictures/Photographer.h"

namespace Marrowvale {
class UIMainHubViewController;
}

namespace App {

// Simulates a player who opens a screen of the game and touches elements there. Used to take pictures of the game.
class GameVisitor {
public:
    // `photographer` and `game` must outlive this object.
    GameVisitor(Platform::Photographer& photographer, Marrowvale::AppManager& game)
        : photographer(photographer), game(game) {}

    // Carries out the steps in `visit`: changes the player's data, opens the screen and touches the elements. Throws a
    // DataError if the screen or an element doesn't exist.
    void Visit(const GameVisit& visit);

private:
    Marrowvale::UIMainHubViewController& EnterHub();
    void Change(const GameVisit& visit);
    void Open(const std::string& screen);
    void Touch(const std::string& element);
    void CloseNews();
    // Runs the game until the current screen has finished its animations and loaded its pictures.
    void Wait();

    Platform::Photographer& photographer;
    Marrowvale::AppManager& game;
};

}  // namespace App
