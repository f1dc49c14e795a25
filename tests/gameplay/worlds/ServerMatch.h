#pragma once

#include <memory>
#include <string>
#include <vector>

#include "gameplay/rules/loop/ServerGameLoopController.h"
#include "gameplay/simulation/court/ECSRules.h"
#include "gameplay/simulation/receive/ReceiveStrategyWrapper.h"
#include "gameplay/simulation/tuning/GameplayParametersManager.h"
#include "gameplay/worlds/ServerRoots.h"
#include "model/cards/attributes/GameplayAttributes.h"
#include "net/messages/InputMessage.h"
#include "platform/random/SeededRandom.h"
#include "tests/gameplay/RecordingSession.h"

namespace Gameplay {

// A whole match in a server's match world. Two scripted players send inputs as clients do. They return most balls, and
// the seed decides when they make mistakes.
class ServerMatch {
public:
    explicit ServerMatch(int32_t pointsToWin, int32_t seed = 1);

    // Plays these recorded inputs instead of the scripted players' inputs.
    void Replay(std::vector<ReplayInput> inputs);

    void Step() {
        if (!isReplay) SendInputs();
        Simulate();
    }
    void SendInputs();
    void Simulate();
    bool IsOver() const { return !session.ends.empty() || !session.replayEnds.empty(); }
    // Returns whether a rally is running and the match's first few rallies are over. By then, nearly everything has
    // happened at least once, so later steps should rarely allocate memory.
    bool IsInSteadyRally();

    RecordingSession session;
    std::vector<std::string> commentary;
    std::unique_ptr<MatchAssets> assets = GameplayParametersManager().CreateMatchAssets();
    ECSTennisContexts contexts;
    GameEntity* globalClock;
    GameStateEntity* gameState;
    GameEntity* ball;
    GameEntity* players[2];
    std::unique_ptr<ECSServerFixedUpdateSystems> systems;

private:
    GameEntity* MakePlayer(int32_t id, Team team);
    void Play(GameEntity& player);
    void Strike(GameEntity& player);
    bool Chance(float probability) { return random.NextDouble() < probability; }
    template <class Component>
    void Send(InputMessageType type, const Component& component);

    bool isReplay = false;
    const Platform::Time time;
    Platform::SeededRandom random;
    std::vector<std::unique_ptr<Metagame::GameplayAttributes>> attributes;
    std::unique_ptr<ECSRules> rules;
    ReceiveStrategyWrapper lookAhead;
};

}  // namespace Gameplay
