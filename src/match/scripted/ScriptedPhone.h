#pragma once

#include <string>

#include "gameplay/simulation/receive/NullReceivePositionWaitTimerUtil.h"
#include "gameplay/worlds/scripted/BaselineCamera.h"
#include "gameplay/worlds/scripted/ScriptedSwiper.h"
#include "match/building/MatchManager.h"

namespace Gameplay {

// Simulates a phone on which a ScriptedSwiper plays one match.
class ScriptedPhone {
public:
    // The services and the connection must outlive this object.
    ScriptedPhone(const MatchServices& services, std::string playerId, int32_t seed, IMatchStateClient& connection,
                  const SwipingSkill& skill = {});
    ScriptedPhone(const ScriptedPhone&) = delete;
    ~ScriptedPhone();

    void BuildWorld(const Metagame::MatchData& match, const GameRemoteConfig& remoteConfig = {});
    // Empty until BuildWorld has been called.
    const Server::GameMatch& World() const { return world; }
    void Start() { world.Start(); }

private:
    const MatchServices services;
    const std::string playerId;
    IMatchStateClient& connection;

    ScriptedSwiper& player;
    std::unique_ptr<BaselineCamera> camera;
    Utils::NullReceivePositionWaitTimerUtil waitTimer;
    Server::GameMatch world;
};

}  // namespace Gameplay
