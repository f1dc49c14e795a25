#pragma once

#include "app/client/AppManager.h"
#include "app/scenes/SceneSettings.h"
#include "stage/pictures/Photographer.h"

namespace Marrowvale {
class UIMainHubViewController;
}

namespace App {

// Somebody who goes to a screen of the game and touches what he sees there, so that pictures can be taken of it.
class GameVisitor {
public:
    // Both must outlive him.
    GameVisitor(Platform::Photographer& photographer, Marrowvale::AppManager& game)
        : photographer(photographer), game(game) {}

    // Throws a DataError for what there is not.
    void Visit(const GameVisit& visit);

private:
    Marrowvale::UIMainHubViewController& EnterHub();
    void Change(const GameVisit& visit);
    void Open(const std::string& screen);
    void Touch(const std::string& element);
    void CloseNews();
    // Until the screen has settled.
    void Wait();

    Platform::Photographer& photographer;
    Marrowvale::AppManager& game;
};

}  // namespace App
