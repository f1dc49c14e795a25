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

// What all matches are built from, out of the game's own files.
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

// An opponent whom the match server plays itself, by the systems that are handed in.
struct Machine {
    std::shared_ptr<Metagame::BotProfile> bot;
    MatchManager::AddSystems systems;
};

// Two people who play each other on their phones, with the match server between them: three worlds in one
// engine. Or one of them, and a machine.
class SwipedMatch {
public:
    SwipedMatch(Club& club, int32_t seed, const SwipingPerson& a = {}, const SwipingPerson& b = {},
                const Arena& arena = {});
    SwipedMatch(Club& club, int32_t seed, const SwipingPerson& a, const Machine& b);
    // One that a match server was asked for.
    SwipedMatch(Club& club, Metagame::ServerMatchData match, const SwipingSkill& a, const Machine& b);
    ~SwipedMatch();

    // How long every message is under way, in seconds.
    double delay = 0.0;
    double framesPerSecond = 60.0;

    void RunFrame();
    // Until the match has ended, or so many seconds have gone by.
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
