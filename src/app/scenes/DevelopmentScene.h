#pragma once

#include <optional>

#include "app/scenes/DeviceServices.h"
#include "core/time/DateTime.h"
#include "court/match/practice/Onboarding.h"
#include "match/GameMatch.h"
#include "match/building/MatchPresentation.h"
#include "model/bots/BotManager.h"
#include "net/transport/LinkConditions.h"

namespace App {

class HomeServers;

// The options that all development scenes have in common. The whole game uses some of them, too.
struct SceneOptions {
    std::optional<int32_t> seed = {};  // for the match's random numbers
    Net::LinkConditions network = {};  // the simulated network between the player and the match server
    bool isScripted = false;           // whether a scripted finger plays for the player
    std::optional<int32_t> pointsToWin = {};
    std::string tourId = {};                        // chooses the arena and the court
    std::string replay = {};                        // the name of the replay to watch
    std::string download = {};                      // the id of a match whose replay is downloaded from a back-end
    std::string link = {};                          // the link that opened the program
    std::optional<Marrowvale::DateTime> date = {};  // the date at which the back-end's clock starts
    const HomeServers* servers = nullptr;           // set if the caller runs the servers
    Gameplay::OnboardingStart lesson = Gameplay::OnboardingStart::Strokes;  // the lesson with which the tutorial starts
    bool knowsHowToPlay = false;                // whether new players skip the lessons and go to the hub
    bool isPlayerB = false;                     // whether to play or watch on the far side of the net
    bool showsDrawings = false;                 // whether to show debug drawings
    bool choosesStrengths = false;              // whether to choose the player's strengths before an online match
    std::optional<float> secondsOfSearch = {};  // how long to search for an online opponent; unset: no search
    std::optional<Gameplay::BotSkillLevel> botSkill = {};  // the skill of the online opponent
    std::optional<bool> closeToOpponent = {};  // camera next to the opponent (true) or the player (false), if set
};

// A single kind of match or practice that a developer opens directly in a window, without a back-end and the game's
// other screens.
class DevelopmentScene : public Platform::Behaviour {
public:
    explicit DevelopmentScene(const SceneOptions& options) : options(options) {}

    // Returns true once the scene is visible.
    bool HasBegun() const { return device && !device->Wireframe.IsStarting(); }
    // Returns true once the scene has shown everything, for example because the match is over.
    virtual bool HasEnded() const { return false; }
    // Returns an empty match while nobody plays.
    virtual const Server::GameMatch& World() const = 0;

    void OnStart() override;

protected:
    // Called when all assets are loaded.
    virtual void Begin() = 0;

    DeviceServices& Device() { return *device; }
    const DeviceServices& Device() const { return *device; }
    // Adds the camera next to a player, if the options ask for it.
    Gameplay::PresentationParts WithView(Gameplay::PresentationParts parts) const;
    // Adds the camera next to a player and the scripted finger, if the options ask for them.
    Gameplay::PresentationParts WithOptions(Gameplay::PresentationParts parts) const;

    const SceneOptions options;

private:
    std::optional<DeviceServices> device;
};

}  // namespace App
