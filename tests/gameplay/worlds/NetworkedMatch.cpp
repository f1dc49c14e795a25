/*
 * Runs a match server and two clients in lockstep within one process. In each step, the links move
 * datagrams, the server receives the inputs that have arrived and runs its systems, and then the
 * clients receive their messages and run theirs. Messages travel as function calls that wait in a
 * link until they are due: Session sends the server's states this way, and Client::Send returns
 * the inputs. Before a client applies a state of its own player, it compares it with its snapshot
 * of the same tick, and collects the results for the tests.
 */
#include "tests/gameplay/worlds/NetworkedMatch.h"

#include "ecs/generated/components/rules.h"
#include "gameplay/rules/rally/MatchCommentary.h"
#include "gameplay/simulation/inputs/ECSPlayerInputSystems.h"
#include "gameplay/sync/state/EntityNetworkSerializer.h"
#include "net/messages/InputMessage.h"
#include "net/messages/StateMessages.h"
#include "platform/wire/NetworkReader.h"

namespace Gameplay {

namespace {

// Runs a callback right after the client has compared the server's states with its predictions. RowSystems places
// systems by class name, so this class has the name of the system that usually runs at that point.
class ECSEarlyFixedSoundRequestSystems final : public Ecs::IExecuteSystem {
public:
    explicit ECSEarlyFixedSoundRequestSystems(std::function<void()> look) : look(std::move(look)) {}
    void Execute() override { look(); }

private:
    std::function<void()> look;
};

// The server and each client have worlds of their own, so this can already be true for the server
// while a client is still playing.
bool HasEnded(const MatchWorld& world) { return world.gameState->hasECSEndGame(); }

std::string ScoreOf(const MatchWorld& world) {
    const ECSScoreComponent& score = world.gameState->eCSScore();
    return std::to_string(score.ScoreTeamA) + ":" + std::to_string(score.ScoreTeamB);
}

}  // namespace

// The match server's session. It sends its messages over the clients' simulated connections.
struct NetworkedMatch::Session final : Server::IMatchServer {
    explicit Session(NetworkedMatch& match) : match(match) {}

    void SendStartGame() override { match.StartClients(); }
    void SendBallStateChange(const Server::StateChangeBallMessage& message, Server::GameIds recipients) override {
        Send(message, recipients);
    }
    // While a rally starts or a serve is retried, states place the players. Both players' ticks
    // are noted then, whoever the recipients are, so that each client can leave these states out
    // of its statistics. This has to happen before the client's step, which looks the ticks up.
    void SendPlayerStateChange(const Server::StateChangePlayerMessage& message, Server::GameIds recipients) override {
        const GameStateEntity& rules = *match.server.gameState;
        if (rules.hasECSStartRally() || rules.hasECSRetryServe()) {
            for (const GameEntity* player : match.server.players) {
                match.ClientOf(player->eCSPlayer().Id).placedAt.insert(player->eCSClock().Tick);
            }
        }
        Send(message, recipients);
    }
    void SendGameStateChange(const ECSGameStateRemoteStateComponent& record, Server::GameIds recipients) override {
        Send(record, recipients);
    }
    // Each function holds its own copy of the message, because the client may call it many steps
    // later.
    template <class Message>
    void Send(const Message& message, Server::GameIds recipients) {
        for (const int32_t id : recipients) {
            Client& client = match.ClientOf(id);
            client.link.server.Send([&client, message] { client.Receive(message); });
        }
    }

    // The clients make no use of the remaining messages, so these do nothing. Play recognizes the
    // end of the match by the ECSEndGame component, not by SendMatchEnd.
    bool HasStatsOverride() const override { return false; }
    std::map<int32_t, std::string> GetStatsOverride() const override { return {}; }
    void SendLatencyLevel(const Server::LatencyLevelMessage&) override {}
    void SendMatchEnd(std::map<Team, int32_t>, const std::map<int32_t, Server::IndividualMatchStats>&,
                      const std::vector<int32_t>&, std::vector<ReplayInput>, const ECSTimeoutsHealth&,
                      const std::map<int32_t, std::string>&, const std::map<int32_t, std::string>&) override {}
    void SendReplayMatchEnd(const std::map<Team, int32_t>&, const std::map<Team, bool>&) override {}
    void SendEmoji(const ECSEmojiInputComponent&, Server::GameIds) override {}

    NetworkedMatch& match;
};

// Session only stores the reference to the match here, so it can be created before the clients.
// The clients must exist before the first step, because Session looks them up by id when it sends.
NetworkedMatch::NetworkedMatch(int32_t pointsToWin, Net::LinkConditions conditions, int32_t seed)
    : server(pointsToWin), session(std::make_unique<Session>(*this)) {
    GameEntity* clock = server.contexts.game().CreateEntity();
    clock->AddECSClock(0);
    clock->setECSGlobalClock(true);
    server.gameState->setECSStartGame(true);
    server.contexts.timeout().CreateEntity()->AddECSTimeoutsHealth({});
    for (GameEntity* player : server.players) {
        const int32_t id = player->eCSPlayer().Id;
        player->AddECSReceivedInputServerTimestamp(0);
        player->AddECSLastBallSynchronization(0);
        GameStateEntity* stats = server.contexts.gameState().CreateEntity();
        stats->AddECSMatchStatsStringSkillsPoints({.OwnerId = id});
        stats->AddECSMatchStatsWinner({.OwnerId = id});
        // Gives each client different random numbers. For example, seed 3 leads to 31 and 32. A
        // link adds 1000 for its server end, so all four directions have different seeds. The
        // client's scripted player uses the same seed as its link.
        conditions.seed = seed * 10 + id;
        clients[id - 1] = std::make_unique<Client>(*this, id, pointsToWin, conditions);
    }

    RowSystems noBots;
    serverSteps = std::make_unique<ECSServerFixedUpdateSystems>(
        ServerWorld{
            server.assets->Config, *session, server.contexts, server.lookAhead, time, {}, "match", "local", "Tour1"},
        noBots);
    // Puts the tick in front of each line. Tests print the last line to show how far a failed
    // match got.
    serverSteps->Add<MatchCommentary>(server.contexts.gameState(), [this](int32_t tick, const std::string& words) {
        commentary.push_back(std::to_string(tick) + " " + words);
    });
}

NetworkedMatch::~NetworkedMatch() = default;

// The start signal takes the same way as the states, so a client starts later if its connection is
// slow. Until then, it receives messages but doesn't step.
void NetworkedMatch::StartClients() {
    for (const auto& client : clients) {
        client->link.server.Send([&client = *client] { client.started = true; });
    }
}

// The order decides how long messages take on a perfect connection: states reach the clients in
// the step that produced them, but the clients' inputs reach the server in the next step.
void NetworkedMatch::Step() {
    now += FixedStep::Seconds();
    time.unscaledTime = now;
    for (const auto& client : clients) {
        client->link.Pass(now);
        client->link.server.Deliver();
    }
    serverSteps->Execute();
    server.contexts.RecycleDestroyed();
    // The value is frozen when the match ends, so that the time afterwards can't count as a halt.
    if (!HasEnded(server)) {
        const auto& health = server.contexts.timeout().GetGroup(TimeoutMatcher::ECSTimeoutsHealth);
        longestHalt = health.SingleEntity()->eCSTimeoutsHealth().MaxTicksUnhealthy;
    }
    for (const auto& client : clients) {
        client->link.client.Deliver();
        if (client->started) client->Step();
    }
}

// A disconnected client can't learn about the end, so it isn't waited for. If the match is already
// over, this returns true without running a step.
bool NetworkedMatch::Play(int maxSteps) {
    const auto knows = [](const auto& client) { return !client->connected || HasEnded(client->world); };
    for (int i = 0; i < maxSteps; ++i) {
        if (HasEnded(server) && std::ranges::all_of(clients, knows)) return true;
        Step();
    }
    return false;
}

// The client keeps stepping on its own, but whatever it or the server sends over the link is
// dropped until Reconnect is called.
void NetworkedMatch::Disconnect(int32_t playerId) {
    Client& client = ClientOf(playerId);
    client.connected = false;
    client.link.Cut();
}

// The link must be mended before the resync, because it drops everything that is sent while it is
// cut.
void NetworkedMatch::Reconnect(int32_t playerId) {
    Client& client = ClientOf(playerId);
    client.connected = true;
    client.link.Mend();
    session->OnResyncHandler(playerId);
}

void NetworkedMatch::Receive(int32_t playerId, const InputMessage& message) {
    session->OnInputsHandler(message, playerId);
}

std::string NetworkedMatch::Score() const { return ScoreOf(server); }
std::string NetworkedMatch::Client::Score() const { return ScoreOf(world); }

// With playerId 1, the opponent is players[1]; with playerId 2, it is players[0]. The members
// depend on their order: me and opponent refer to entities in world, and camera needs the size of
// the finger in player.
NetworkedMatch::Client::Client(NetworkedMatch& match, int32_t playerId, int32_t pointsToWin,
                               const Net::LinkConditions& conditions)
    : match(match),
      world(pointsToWin),
      me(*world.players[playerId - 1]),
      opponent(*world.players[2 - playerId]),
      link(conditions),
      player(conditions.seed),
      camera(world.rules->GetHalfCourtSide(me.eCSTeam().Team), player.finger.Size()) {
    me.setECSLocal(true);
    me.setECSClockable(true);
    me.setECSLocalPlayer(true);
    me.setECSSwipeTime(true);
    opponent.setECSRemote(true);
    opponent.setECSCameraOpponent(true);
    // A new link has no sessions yet and would drop all messages, so it has to be opened once
    // here.
    link.Mend();
    world.contexts.gameState().CreateEntity()->setECSLocalGameState(true);
    world.contexts.game().CreateEntity()->AddECSRallyStrokeCounter(0);

    RowSystems handedIn;
    handedIn.Add<ECSPlayerInputSystems>(PlayerControls{gestures, camera, hosting}, world.assets->Config,
                                        world.contexts);
    player.Join(world.contexts, camera, world.assets->Config.SwipeTimeParameters);
    // At this point, the server's states have been applied, but the client hasn't advanced yet. So
    // a player who is more than 1 cm away from the position at the start of the step was moved by
    // a correction and didn't run there. Steps that place the player for a serve are left out, for
    // the opponent too.
    handedIn.Add<ECSEarlyFixedSoundRequestSystems>([this] {
        const float way = Distance(positionBefore, me.eCSPosition().Position);
        if (way > 0.01f && !isPlaced) jumps.push_back({me.eCSClock().Tick, way});
        const float opponentsWay = Distance(opponentBefore, opponent.eCSPosition().Position);
        if (opponentsWay > 0.01f && !isPlaced) opponentsJumps.push_back({me.eCSClock().Tick, opponentsWay});
        onReconciled();
    });
    steps = std::make_unique<ECSClientFixedUpdateSystems>(
        ClientWorld{*this, world.assets->Config, world.contexts, world.lookAhead, waitTimer}, handedIn);
}

// The inputs are copied, because the server handles them only after this call has returned. All
// messages from a client are taken to be inputs.
void NetworkedMatch::Client::Send(const Net::AnyMessage& message) {
    const int32_t playerId = me.eCSPlayer().Id;
    link.client.Send([this, playerId, inputs = *message.As<InputMessage>()] { match.Receive(playerId, inputs); });
}

// The comparison and the two positions must come first, because the systems apply the waiting
// state and move the players.
void NetworkedMatch::Client::Step() {
    CountReconciliation();
    positionBefore = me.eCSPosition().Position;
    opponentBefore = opponent.eCSPosition().Position;
    // Three rendered frames make up one fixed step, so the gesture recognizer sees the finger at
    // three moments before the systems run. Together, the frames advance the time by exactly one
    // step.
    for (int frame = 0; frame < 3; ++frame) {
        const float deltaTime = FixedStep::Seconds() / 3.0f;
        time.time += deltaTime;
        player.Play(deltaTime);
        gestures.OnFrame();
    }
    steps->Execute();
    world.contexts.RecycleDestroyed();
}

// Returns the oldest state of the local player that the client has received from the server, but hasn't applied yet.
// The next step will apply it.
const RemoteStateEntity* NetworkedMatch::Client::NextState() {
    const RemoteStateEntity* oldest = nullptr;
    // Compares the ticks, so the result doesn't depend on the order of the entities. Without a
    // waiting state, it stays null.
    for (const RemoteStateEntity* state : world.contexts.remoteState().GetEntitiesWithECSPlayer(me.eCSPlayer().Id)) {
        if (!oldest || state->eCSClock().Tick < oldest->eCSClock().Tick) oldest = state;
    }
    return oldest;
}

// Sorts the next state into one of three results. If the state is for tick 120, it is confirmed
// when the snapshot of tick 120 shows no differences, diverged when it does, and unpredicted when
// there is no such snapshot.
void NetworkedMatch::Client::CountReconciliation() {
    const RemoteStateEntity* state = NextState();
    // This is set in every step, even without a state, because the check for jumps reads it later
    // in the same step.
    isPlaced = state && placedAt.contains(state->eCSClock().Tick);
    if (!state || isPlaced) return;
    bool isPredicted = false;
    std::string report;
    for (const HistoryEntity* snapshot : world.contexts.history().GetEntitiesWithECSPlayer(me.eCSPlayer().Id)) {
        if (snapshot->eCSClock().Tick != state->eCSClock().Tick) continue;
        isPredicted = true;
        report += EntityNetworkSerializer::LogDiscrepancies(*snapshot, *state);
    }
    if (!isPredicted) {
        // Don't count strokes that missed the ball, because clients take no snapshots of them.
        if (!me.isECSMissedStroke()) ++unpredicted;
    } else if (report.empty()) {
        ++confirmed;
    } else {
        diverged.push_back("Tick " + std::to_string(state->eCSClock().Tick) + "\n" + report);
    }
}

}  // namespace Gameplay
