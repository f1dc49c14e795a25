/*
 * Sets up a server's match world by hand, with its clocks, rules, two players and ball, and drives
 * it step by step. `SendInputs` lets each player look at the state and hand at most one input to
 * the session, then `Simulate` runs the systems. Inputs carry the tick after the global clock's,
 * so they have to be sent before that step is simulated. Both players draw from one seeded random
 * source, so the order of the draws is part of what a seed means.
 */
#include "tests/gameplay/worlds/ServerMatch.h"

#include "ecs/generated/components/core.h"
#include "ecs/generated/components/flight.h"
#include "ecs/generated/components/movement.h"
#include "ecs/generated/components/rules.h"
#include "gameplay/rules/rally/MatchCommentary.h"
#include "gameplay/simulation/ECSSimulationSystems.h"
#include "gameplay/simulation/aim/SwipeTarget.h"
#include "gameplay/simulation/players/PlayerAttributes.h"
#include "gameplay/sync/server/ECSServerReplayInputSystem.h"
#include "tests/gameplay/Rally.h"
#include "tests/gameplay/Rules.h"
#include "tests/gameplay/simulation/PlayerFixture.h"

namespace Gameplay {

// `rules` is built from `assets`, which works because the class declares `assets` earlier.
ServerMatch::ServerMatch(int32_t pointsToWin, int32_t seed)
    : contexts(1.0f, seed),
      random(seed),
      rules(std::make_unique<ECSRules>(BothServe(assets->SinglesCourtProperties, pointsToWin))) {
    session.keepsStates = false;
    globalClock = contexts.game().CreateEntity();
    globalClock->AddECSClock(0);
    globalClock->setECSGlobalClock(true);

    CourtTerrainPropertiesAsset& terrain = assets->TourCourtProperties.GetCourtTerrainProperties("Tour1");
    gameState = contexts.gameState().CreateEntity();
    gameState->setECSGameState(true);
    gameState->AddECSClock(0);
    gameState->AddECSRules(rules.get());
    gameState->AddECSCourtTerrain(&terrain, terrain.TerminalVelocity(), terrain.RecoverTimeMultiplier());
    gameState->AddECSRallyCounter(0);
    gameState->AddECSScore({});
    gameState->setECSStartGame(true);
    contexts.timeout().CreateEntity()->AddECSTimeoutsHealth({});

    players[0] = MakePlayer(1, Team::A);
    players[1] = MakePlayer(2, Team::B);
    ball = contexts.game().CreateEntity();
    ball->AddECSBall({.RadiusInFlight = assets->Config.Parameters.BallRadius()});
    ball->AddECSBallScore({});
    ball->AddECSClock(0);

    // The look-ahead gets contexts and simulation systems of its own, so its entities are separate
    // from those of the match.
    lookAhead.Contexts = std::make_unique<ECSTennisContexts>(1.0f);
    lookAhead.Systems = std::make_unique<ECSSimulationSystems>(assets->Config, *lookAhead.Contexts, lookAhead);
    RowSystems noBots;
    systems = std::make_unique<ECSServerFixedUpdateSystems>(
        ServerWorld{assets->Config, session, contexts, lookAhead, time, {}, "match", "local", "Tour1"}, noBots);
    // Each line starts with its tick and a space; the replay test cuts at that first space.
    systems->Add<MatchCommentary>(contexts.gameState(), [this](int32_t tick, const std::string& words) {
        commentary.push_back(std::to_string(tick) + " " + words);
    });
}

GameEntity* ServerMatch::MakePlayer(int32_t id, Team team) {
    // Held by pointer, so the first player's attributes keep their address when the second's are
    // added.
    attributes.push_back(std::make_unique<Metagame::GameplayAttributes>(OrdinaryAttributes(), OrdinaryCurves()));
    GameEntity* player = contexts.game().CreateEntity();
    player->AddECSClock(0);
    player->AddECSPosition({});
    player->AddECSPlayer({.Id = id});
    player->AddECSTeam(team);
    player->AddECSBias({.AngleWeight = 80, .InputWeight = 5, .PowerWeight = 50});
    player->AddECSStrokeSeed(id);
    player->AddECSPowerDump({.AbsoluteWhole = true});
    player->AddECSRandomPolarInputType({});
    player->setECSGaussianDistribution(true);
    ApplyAttributes(*player, *attributes.back());
    ApplyStringSkillsAttributes(*player, *attributes.back(), 1);
    player->AddECSReceivedInputServerTimestamp(0);
    player->AddECSLastBallSynchronization(0);
    player->AddECSConsumable({});
    GameStateEntity* stats = contexts.gameState().CreateEntity();
    stats->AddECSMatchStatsStringSkillsPoints({.OwnerId = id});
    stats->AddECSMatchStatsWinner({.OwnerId = id});
    AddAreas(contexts.gameState(), id);
    return player;
}

// Call this before the first step. From then on `Step` no longer asks the scripted players, and
// the added system supplies the inputs.
void ServerMatch::Replay(std::vector<ReplayInput> inputs) {
    isReplay = true;
    gameState->setECSReplay(true);
    systems->Add<ECSServerReplayInputSystem>(std::move(inputs), contexts.game(), contexts.input());
}

bool ServerMatch::IsInSteadyRally() {
    return gameState->eCSRallyCounter().Rally > 4 && !contexts.gameState().GetGroup(RallyMatcher).Empty();
}

void ServerMatch::SendInputs() {
    for (GameEntity* player : players) Play(*player);
}

// Recycling comes first, so what a step destroys is not recycled until the next call.
void ServerMatch::Simulate() {
    contexts.RecycleDestroyed();
    systems->Execute();
}

// Sends one component as a message of its own, marked with the current rally. The component must
// have an `OwnerId`, which goes to the handler beside the message.
template <class Component>
void ServerMatch::Send(InputMessageType type, const Component& component) {
    InputMessage message;
    message.Inputs.push_back(InputMessage::Serialize(type, gameState->eCSRallyCounter().Rally, component));
    session.OnInputsHandler(message, component.OwnerId);
}

// A server who isn't serving yet waits for one timer value: with a duration of 300, the toss goes
// out when `Ticks` is 280. Once they are serving, the later branches apply, so the same player can
// strike the tossed ball.
void ServerMatch::Play(GameEntity& player) {
    const int32_t id = player.eCSPlayer().Id;
    const int32_t now = globalClock->eCSClock().Tick + 1;
    const bool served = gameState->hasECSServe() && gameState->eCSServe().ServerId == id;
    if (served && !player.hasECSServing()) {
        if (gameState->hasECSFixedTimer() &&
            gameState->eCSFixedTimer().Ticks == gameState->eCSServe().TicksDuration - 20) {
            Send(InputMessageType::ThrowInput, ECSThrowInputComponent{now, id});
        }
    } else if (player.hasECSStrokeContact() && player.eCSStrokeContact().StrokeTick == now) {
        Strike(player);
    } else if (!contexts.timeout().GetEntitiesWithECSReceivePositionTimeout(player.eCSTeam().Team).Empty()) {
        Send(InputMessageType::ECSReceiveBallInput, ECSReceiveBallInputComponent{now, id, 0});
    }
}

void ServerMatch::Strike(GameEntity& player) {
    const int32_t id = player.eCSPlayer().Id;
    const int32_t now = globalClock->eCSClock().Tick + 1;
    // `Play` gets here just on the contact tick, so returning now gives up the stroke for that
    // contact.
    if (Chance(0.1f)) return;  // the player doesn't strike
    const Platform::Rect inbounds =
        contexts.gameState().GetEntitiesWithECSInboundsArea(id).SingleEntity()->eCSRect().Value;
    const auto between = [&](float from, float to) {
        return from + (to - from) * static_cast<float>(random.NextDouble());
    };
    // Depth is measured from the middle of the area, away from the net. In an area from 0 to 12
    // the middle is 6, and the target lies between 7.2 and 10.8. The overshoot stretches that to
    // 12.24 at most, so only the deepest of these targets are out.
    const float overshoot = Chance(0.2f) ? 1.3f : 1.0f;
    const Platform::Vector3 target{
        inbounds.Center().x + between(-0.4f, 0.4f) * inbounds.width, 0,
        inbounds.Center().y + (inbounds.y < 0 ? -1 : 1) * inbounds.height * between(0.1f, 0.4f) * overshoot};
    // Leave out the velocity and the target, because the match server calculates them from the swipe.
    const CourtSwipe swipe = SwipeTowards(target, player.eCSStrokeContact().StrokePoint, player.hasECSServing());
    Send(InputMessageType::StrokeInput,
         ECSStrokeInputComponent{now, id, 0, {}, {}, 0.5f, swipe.direction, swipe.length, 0.2f});
}

}  // namespace Gameplay
