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

// The options of development scenes. Some of them are also options of the whole game.
struct SceneOptions {
    std::optional<int32_t> seed = {};  // seed for the random numbers of a match
    Net::LinkConditions network = {};  // simulated network between the player and the match server
    bool isScripted = false;           // whether simulated touches play instead of the user
    std::optional<int32_t> pointsToWin = {};
    std::string tourId = {};                        // id of the tour whose arena and court are used
    std::string replay = {};                        // name of the replay to watch
    std::string download = {};                      // id of a match whose replay is downloaded from a back-end
    std::string link = {};                          // link with which the program was opened
    std::optional<Marrowvale::DateTime> date = {};  // date at which the back-end's clock starts
    const HomeServers* servers = nullptr;           // set if the caller runs the servers for the game
    Gameplay::OnboardingStart lesson = Gameplay::OnboardingStart::Strokes;  // lesson with which the tutorial starts
    bool knowsHowToPlay = false;                                            // whether new players skip the lessons
    bool isPlayerB = false;         // whether the player is on the far side of the net
    bool showsDrawings = false;     // whether to show debug drawings
    bool choosesStrengths = false;  // whether to open a menu for the player's strengths before an online match
    std::optional<float> secondsOfSearch = {};             // duration of the simulated search for an opponent, if set
    std::optional<Gameplay::BotSkillLevel> botSkill = {};  // skill of the online opponent, who is a bot
    std::optional<bool> closeToOpponent = {};  // if set, puts the camera beside the opponent (true) or the player
};

// A single kind of match or practice game that developers open directly in a window. The rest of the game and the
// back-end don't run.
class DevelopmentScene : public Platform::Behaviour {
public:
    explicit DevelopmentScene(const SceneOptions& options) : options(options) {}

    // Returns true after the scene has become visible.
    bool HasBegun() const { return device && !device->Wireframe.IsStarting(); }
    // Returns true if there is nothing more to see, for example because the match is over.
    virtual bool HasEnded() const { return false; }
    // Returns the world of the running match, or an empty one if there is none.
    virtual const Server::GameMatch& World() const = 0;

    void OnStart() override;

protected:
    // Starts the scene. Called after all assets have been loaded.
    virtual void Begin() = 0;

    DeviceServices& Device() { return *device; }
    const DeviceServices& Device() const { return *device; }
    // Returns `parts`. If the options ask for a close view, also adds a camera next to a player.
    Gameplay::PresentationParts WithView(Gameplay::PresentationParts parts) const;
    // Like WithView, but also lets simulated touches play the match if the options ask for it.
    Gameplay::PresentationParts WithOptions(Gameplay::PresentationParts parts) const;

    const SceneOptions options;

private:
    std::optional<DeviceServices> device;
};

}  // namespace App
