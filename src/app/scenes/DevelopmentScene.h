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

// What all development scenes can be told.
struct SceneOptions {
    std::optional<int32_t> seed = {};  // of the match
    Net::LinkConditions network = {};  // between player and match server
    bool isScripted = false;           // a scripted finger plays for the player
    std::optional<int32_t> pointsToWin = {};
    std::string tourId = {};                        // whose arena and court it is
    std::string replay = {};                        // to be watched
    std::string download = {};                      // the match whose replay is to be had from a back-end
    std::string link = {};                          // that the program was opened with
    std::optional<Marrowvale::DateTime> date = {};  // at which the back-end's clock begins
    const HomeServers* servers = nullptr;           // that somebody else runs for this window
    Gameplay::OnboardingStart lesson = Gameplay::OnboardingStart::Strokes;  // the first of the tutorial
    bool knowsHowToPlay = false;                // who is new to the game goes to the hub at once
    bool isPlayerB = false;                     // who plays or is watched
    bool showsDrawings = false;                 // for debugging
    bool choosesStrengths = false;              // of the player, before he plays online
    std::optional<float> secondsOfSearch = {};  // how long he looks for his opponent there; none: he need not
    std::optional<Gameplay::BotSkillLevel> botSkill = {};  // of that opponent
    std::optional<bool> closeToOpponent = {};  // seen from beside him, or the player; none: as players see it
};

// One kind of match or practice that a developer opens in a window of its own, without a back-end and the way
// to it.
class DevelopmentScene : public Platform::Behaviour {
public:
    explicit DevelopmentScene(const SceneOptions& options) : options(options) {}

    // Whether there is something to see.
    bool HasBegun() const { return device && !device->Wireframe.IsStarting(); }
    // Whether all that it shows has been seen.
    virtual bool HasEnded() const { return false; }
    // None while nobody plays.
    virtual const Server::GameMatch& World() const = 0;

    void OnStart() override;

protected:
    // Everything is loaded.
    virtual void Begin() = 0;

    DeviceServices& Device() { return *device; }
    const DeviceServices& Device() const { return *device; }
    // Seen from where the options say,
    Gameplay::PresentationParts WithView(Gameplay::PresentationParts parts) const;
    // and with the finger, if one is wanted.
    Gameplay::PresentationParts WithOptions(Gameplay::PresentationParts parts) const;

    const SceneOptions options;

private:
    std::optional<DeviceServices> device;
};

}  // namespace App
