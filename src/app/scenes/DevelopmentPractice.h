#pragma once

#include "app/scenes/DevelopmentPlayer.h"
#include "court/match/practice/PracticeManager.h"
#include "metagame/analytics/IAppAnalytics.h"
#include "screens/tutorial/TutorialDialogs.h"

namespace App {

// Everything that a development scene needs to show a practice game, including a player.
class DevelopmentPractice {
public:
    // `parts` determines what players see and hear in every practice game of this scene. `engine` and `device` must
    // outlive this object.
    DevelopmentPractice(Platform::Engine& engine, DeviceServices& device, Gameplay::PresentationParts parts)
        : player(engine, device),
          screens(device.Texts()),
          Worlds({.match = device.Match(),
                  .practice = {analytics, device.Texts(), screens},
                  .player = player.Caches()->PlayerCache,
                  .inventory = player.Caches()->PlayerInventoryCache,
                  .tutorials = tutorials,
                  .parts = std::move(parts)}) {
        device.OpenArena("Practice");
    }

    const DevelopmentPlayer& Player() const { return player; }

private:
    const DevelopmentPlayer player;
    Marrowvale::TutorialDialogs screens;
    Analytics::NullAppAnalytics analytics;
    Metagame::NullGameplayTutorialClient tutorials;

public:
    const Gameplay::PracticeManager Worlds;
};

}  // namespace App
