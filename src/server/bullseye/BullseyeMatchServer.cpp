#include "server/bullseye/BullseyeMatchServer.h"

#include "net/messages/InputMessage.h"
#include "net/messages/SessionMessages.h"
#include "platform/loop/Engine.h"
#include "platform/scene/WhileAlive.h"
#include "server/tennis-protos/bullseye_match_ended_result.pb.h"

namespace Server {

namespace {

constexpr int32_t Seed = 10;

}  // namespace

BullseyeMatchServer::BullseyeMatchServer(Platform::Engine& engine, IMatchRouter& router,
                                         const BullseyeCreateMatchArg& match, const Marrowvale::ServerDefines& settings)
    : MatchId(match.MatchId),
      PlayerId(match.PlayerID),
      engine(engine),
      router(router),
      settings(settings),
      publicId(match.PublicID),
      accessToken(match.AccessToken),
      roomIndex(match.RoomIndex),
      timeoutTimer(engine.tweens.Wait(settings.bullseyeMatchDisconnectedTimeout, [this] { OnDisconnectionTimeout(); })
                       .SetObject(*this)) {}

void BullseyeMatchServer::Cleanup() {
    engine.tweens.Kill(*this);
    World.Destroy();
}

void BullseyeMatchServer::TriggerMatchTimeout(std::function<void()> giveUp) {
    abortTimer = engine.tweens.Wait(settings.matchAbortTimeout, std::move(giveUp)).SetObject(*this);
}

void BullseyeMatchServer::StartDestroyTimer(float seconds, std::function<void()> giveUp) {
    if (!destroyTimer.IsActive()) destroyTimer = engine.tweens.Wait(seconds, std::move(giveUp)).SetObject(*this);
}

std::vector<std::string> BullseyeMatchServer::Absent() const {
    return hasCome ? std::vector<std::string>() : std::vector{publicId};
}

void BullseyeMatchServer::Send(const Net::AnyMessage& message) {
    if (connection) router.SendMessage(message, *connection);
}

void BullseyeMatchServer::CancelMatch() { Send(CancelMatchMessage()); }

void BullseyeMatchServer::AddConnection(const std::string&, ConnectionId newConnection, bool) {
    connection = newConnection;
    hasCome = true;
    knowsResult = false;
    abortTimer.Kill();
    destroyTimer.Kill();
    timeoutTimer.Pause();
    PrepareMatchMessage message;
    message.Seed = Seed;
    Send(message);
    if (OnJoinMatch) OnJoinMatch();
}

void BullseyeMatchServer::RemoveConnection(ConnectionId lost, bool receivedAll) {
    if (connection != lost) return;
    connection.reset();
    knowsResult = knowsResult && receivedAll;
    timeoutTimer.Play();
}

void BullseyeMatchServer::ReceivedReadyForMatch(ConnectionId sender) {
    if (connection != sender) return;
    if (ended) return SendResult();
    if (OnReadyForMatch) OnReadyForMatch();
    World.Start();
}

void BullseyeMatchServer::ReceivedInputs(const Gameplay::InputMessage& inputs, ConnectionId sender) {
    if (connection == sender && OnInput) OnInput(inputs);
}

void BullseyeMatchServer::SendJoined() { Send(JoinMatchMessage()); }

void BullseyeMatchServer::SendStateChangeGameState(int32_t turn, int32_t score, int32_t ballsLeft) {
    Send(BullseyeGameStateMessage{turn, score, ballsLeft});
}

void BullseyeMatchServer::SendGameEnd(int32_t score) {
    if (std::exchange(ended, true)) return;
    timeoutTimer.Kill();
    OnMatchEndResult(score, Platform::WhileAlive(this, [this](const protos::BullseyeMatchEndedResult& result) {
                         endMessage = {static_cast<int32_t>(result.score()), result.rewardindex(), MatchId};
                         SendResult();
                     }));
}

void BullseyeMatchServer::SendResult() {
    if (!endMessage || !connection) return;
    Send(*endMessage);
    knowsResult = true;
}

}  // namespace Server
