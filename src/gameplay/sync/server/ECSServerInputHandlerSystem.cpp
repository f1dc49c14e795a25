#include "gameplay/sync/server/ECSServerInputHandlerSystem.h"

#include <algorithm>
#include <limits>

#include "core/logging/Enrichers.h"
#include "ecs/generated/components/core.h"
#include "ecs/generated/components/rules.h"
#include "flight/FixedStep.h"
#include "gameplay/sync/InputKinds.h"
#include "gameplay/sync/server/SoundInput.h"
#include "gameplay/sync/server/SwipeBounds.h"
#include "platform/math/Mathf.h"

namespace Gameplay {

namespace {

// The maximum number of ticks by which an input may be ahead of the match server. Inputs for later ticks are ignored.
constexpr int32_t MaxTicksAhead = 600;
constexpr size_t MaxWaitingPerTick = 16;
constexpr size_t MaxWaitingPerPlayer = 256;
// A player who sends more than this many invalid inputs per second must be using a manipulated client, and is
// disconnected.
constexpr int32_t MaxUselessPerSecond = 1000;

// The names of the kinds of input, for warnings.
template <class Kind>
constexpr const char* Name = nullptr;
template <>
constexpr const char* Name<EmojiKind> = "emoji";
template <>
constexpr const char* Name<ForfeitKind> = "forfeit";
template <>
constexpr const char* Name<StrokeKind> = "stroke";
template <>
constexpr const char* Name<MoveKind> = "move";
template <>
constexpr const char* Name<ThrowKind> = "throw";
template <>
constexpr const char* Name<ReceiveBallKind> = "receive ball";
template <>
constexpr const char* Name<TimeToOpponentStrikeKind> = "time to opponent strike";
template <>
constexpr const char* Name<NoStrokeKind> = "no stroke";

template <class Kind>
constexpr bool BelongsToRally = !std::is_same_v<Kind, EmojiKind> && !std::is_same_v<Kind, ForfeitKind>;

}  // namespace

ECSServerInputHandlerSystem::ECSServerInputHandlerSystem(Server::IMatchServer& session, InputContext& input,
                                                         GameContext& game, GameStateContext& gameState,
                                                         const Platform::Time& time, const std::string& matchId)
    : input(input),
      game(game),
      players(game.GetGroup(GameMatcher::ECSPlayer)),
      waitingInputs(input.GetGroup(InputMatcher::ECSWaiting)),
      globalClock(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSClock, GameMatcher::ECSGlobalClock))),
      runningGame(
          gameState.GetGroup(GameStateMatcher::AllOf(GameStateMatcher::ECSGameState, GameStateMatcher::ECSRallyCounter)
                                 .NoneOf(GameStateMatcher::ECSEndGame))),
      time(time),
      warnings(Logger::ForContext(
          std::make_shared<Marrowvale::FieldEnricher>(Marrowvale::FieldEnricher::Fields{{"matchId", matchId}}))),
      inputs(session.OnInputsHandler.Add(
          [this](const InputMessage& message, int32_t senderId) { CreateInputs(message, senderId); })),
      resyncs(session.OnResyncHandler.Add([this](int32_t playerId) { CreatePlayerStateResync(playerId); })) {}

void ECSServerInputHandlerSystem::CreateInputs(const InputMessage& message, int32_t senderId) {
    if (game.GetEntitiesWithECSPlayer(senderId).Empty()) return;  // the sender might be a spectator
    const int32_t globalTick = globalClock.SingleEntity()->eCSClock().Tick;
    size_t count = message.Inputs.size();
    if (count > MaxWaitingPerPlayer) {
        warnings.Warn(senderId,
                      "Ignore all but {limit} of {count} inputs of player {playerId} at global tick {globalTick}",
                      MaxWaitingPerPlayer, count, senderId, globalTick);
        count = MaxWaitingPerPlayer;
    }
    for (size_t i = 0; i < count; ++i) {
        try {
            CreateInput(message.Inputs[i], senderId, globalTick);
        } catch (const Platform::WireError& error) {
            warnings.Warn(senderId, error, "Ignore unreadable input of player {playerId} at global tick {globalTick}",
                          senderId, globalTick);
        }
    }
    if (warnings.OfThisSecond(senderId) > MaxUselessPerSecond) {
        throw Platform::WireError("The player sent too many invalid inputs");
    }
}

void ECSServerInputHandlerSystem::CreateInput(std::span<const uint8_t> bytes, int32_t senderId, int32_t globalTick) {
    InputMessage::Record record = InputMessage::Deserialize(bytes);
    AllInputKinds::ForEach([&]<class Kind>() {
        if (record.type == Kind::message) CreatePreInput<Kind>(record, senderId, globalTick);
    });
}

template <class Kind>
void ECSServerInputHandlerSystem::CreatePreInput(InputMessage::Record& record, int32_t senderId, int32_t globalTick) {
    const GameStateEntity* running = runningGame.GetSingleEntity();
    if (!running && !std::is_same_v<Kind, EmojiKind>) return;

    auto component = ReadInputComponent<typename Kind::Input>(record.component);
    if (!component) throw Platform::WireError("The record contains no input");
    if (component->OwnerId != senderId) return;
    if (BelongsToRally<Kind> && record.rally != running->eCSRallyCounter().Rally) {
        warnings.Warn(senderId,
                      "Ignore wrong rally pre " + std::string(Name<Kind>) +
                          " input for player {playerId} at global tick {globalTick}, sim tick {simulationTick} and "
                          "rally {inputRally}. Server rally {serverRally}",
                      senderId, globalTick, component->SimulationTick, record.rally, running->eCSRallyCounter().Rally);
        return;
    }
    if (IsDuplicate<Kind>(*component)) {
        warnings.Warn(senderId,
                      "Ignore duplicated pre " + std::string(Name<Kind>) +
                          " input for player {playerId} at global tick {globalTick}, sim tick {simulationTick}",
                      senderId, globalTick, component->SimulationTick);
        return;
    }
    if (!IsAcceptable<Kind>(*component, globalTick)) {
        warnings.Warn(senderId,
                      "Ignore invalid pre " + std::string(Name<Kind>) +
                          " input for player {playerId} at global tick {globalTick}, sim tick {simulationTick}",
                      senderId, globalTick, component->SimulationTick);
        return;
    }
    if constexpr (std::is_same_v<Kind, StrokeKind>) BringIntoBounds(*component);

    InputEntity* entity = input.CreateEntity();
    AddCopy<typename Kind::PreInput>(*entity, Kind::preInput, *component);
    entity->AddECSReceivedInputServerTimestamp(globalTick);
    entity->AddECSClock(component->SimulationTick);
    entity->AddECSOwner(senderId);
    if (BelongsToRally<Kind>) entity->AddECSRallyIdentifier(record.rally);
    entity->setECSWaiting(true);
}

// Returns true if the new input must be ignored, because an input of the same kind is already waiting. Each player may
// have only one waiting stroke and one waiting report of a missed ball. Moves and emoji have no limit. For all other
// kinds, the limit is one waiting input per tick.
template <class Kind>
bool ECSServerInputHandlerSystem::IsDuplicate(const typename Kind::Input& component) const {
    if (std::is_same_v<Kind, MoveKind> || std::is_same_v<Kind, EmojiKind>) return false;
    const auto& waiting = input.GetEntitiesWith(Kind::preInput, component.OwnerId);
    if (std::is_same_v<Kind, StrokeKind> || std::is_same_v<Kind, NoStrokeKind>) return !waiting.Empty();
    for (const InputEntity* entity : waiting) {
        const auto& other = ComponentOf<typename Kind::PreInput>(*entity, Kind::preInput);
        if (other.SimulationTick == component.SimulationTick) return true;
    }
    return false;
}

template <class Kind>
bool ECSServerInputHandlerSystem::IsAcceptable(const typename Kind::Input& component, int32_t globalTick) const {
    // Compare with the real time, too. If the match server was too slow for a while, it has skipped ticks, so even
    // honest clients can be ahead of its clock.
    const int32_t now = std::max(globalTick, Platform::Mathf::TruncateToInt(SecondsOfPlay() / FixedStep::Seconds()));
    if (component.SimulationTick < 0 || component.SimulationTick > now + MaxTicksAhead) return false;
    if (!HasSoundValues(component)) return false;
    const auto& waiting = input.GetEntitiesWithECSOwner(component.OwnerId);
    size_t ofTick = 0;
    for (const InputEntity* entity : waiting) ofTick += entity->eCSClock().Tick == component.SimulationTick;
    return waiting.Size() < MaxWaitingPerPlayer && ofTick < MaxWaitingPerTick;
}

float ECSServerInputHandlerSystem::SecondsOfPlay() const {
    return beginning ? static_cast<float>(time.unscaledTime - *beginning) : 0.0f;
}

void ECSServerInputHandlerSystem::CreatePlayerStateResync(int32_t playerId) {
    InputEntity* request = input.CreateEntity();
    request->AddECSPreResyncInput(playerId);
    request->setECSApproved(true);
}

void ECSServerInputHandlerSystem::Execute() {
    if (!beginning) beginning = time.unscaledTime;
    warnings.EndStep();
    if (waitingInputs.Empty()) return;
    for (GameEntity* player : players) {
        const auto& waiting = input.GetEntitiesWithECSOwner(player->eCSPlayer().Id);
        int32_t earliest = std::numeric_limits<int32_t>::max();
        for (InputEntity* entity : waiting) earliest = std::min(earliest, entity->eCSClock().Tick);
        for (InputEntity* entity : waiting) {
            if (entity->eCSClock().Tick == earliest) entity->setECSWaiting(false);
        }
    }
}

}  // namespace Gameplay
