#pragma once

#include <deque>
#include <functional>
#include <memory>

#include "core/config/IRuntimeConfigurationUtil.h"
#include "gameplay/worlds/scripted/ScriptedSwiper.h"
#include "match/building/MatchManager.h"
#include "platform/loop/Engine.h"
#include "tests/gameplay/RecordingSession.h"

namespace Gameplay {

// The engine, the configuration and the other services that every match needs. Reads the data files that ship with the
// game.
struct Club {
    Club();

    Platform::ManualClock* clock = new Platform::ManualClock;
    Platform::Engine engine{std::unique_ptr<Platform::Clock>(clock)};
    GameplayParametersManager parameters;
    Utils::ReleaseRuntimeConfigurationUtil configuration;
    Metagame::ItemConfigCollection items;
    Metagame::TourConfig tours;
    MatchServices services{engine, parameters, configuration, items, tours};
};

struct SwipingPerson {
    int cardLevel = 4;
    SwipingSkill skill;
    int maxTrophies = 5000;
};

struct Arena {
    std::string tourId = "Tour1";
    float slowdownFactor = 1.15f;
};

// A bot opponent, which `systems` control on the match server.
struct Machine {
    std::shared_ptr<Metagame::BotProfile> bot;
    MatchManager::AddSystems systems;
};

// A match between two simulated players who swipe on their phones, or between one such player and a bot. The phones and
// the match server share one engine, but each has its own match world.
class SwipedMatch {
public:
    SwipedMatch(Club& club, int32_t seed, const SwipingPerson& a = {}, const SwipingPerson& b = {},
                const Arena& arena = {});
    SwipedMatch(Club& club, int32_t seed, const SwipingPerson& a, const Machine& b);
    // Plays the given match, as if the back-end had requested it.
    SwipedMatch(Club& club, Metagame::ServerMatchData match, const SwipingSkill& a, const Machine& b);
    ~SwipedMatch();

    // The latency of every message, in seconds.
    double delay = 0.0;
    double framesPerSecond = 60.0;

    void RunFrame();
    // Runs frames until the match ends. Returns false if it hasn't ended after the given number of seconds.
    bool Play(double seconds);

    const Metagame::ServerMatchData& Data() const { return data; }
    Server::GameMatch& Server() { return server; }
    Contexts& ServerWorld() { return server.Contexts(); }
    Contexts& ClientWorld(int playerId);

    RecordingSession session;

private:
    struct Client;
    void AddPerson(const PlayerServerProfile& player, const SwipingSkill& skill);
    void Send(std::function<void()> message);
    void SendStates();
    void Deliver();

    Club& club;
    const Metagame::ServerMatchData data;
    struct Message {
        double arrival;
        std::function<void()> read;
    };
    std::deque<Message> underWay;
    Server::GameMatch server;
    std::unique_ptr<Client> clients[2];
};

}  // namespace Gameplay
