#include "tests/match/SwipedMatch.h"

#include "match/scripted/ScriptedPhone.h"
#include "model/cards/attributes/PhysicsAggregator.h"
#include "net/messages/InputMessage.h"
#include "platform/data/AssetsFolder.h"
#include "platform/data/DataAsset.h"
#include "tests/gameplay/FakeClient.h"
#include "tests/metagame/ShippedConfigs.h"

namespace Gameplay {

namespace {

constexpr double FramesPerSecond = 60.0;

std::shared_ptr<PlayerServerMatchmakingProfile> MakePlayer(const char* id, Team team, int cardLevel,
                                                           const Metagame::ItemConfigCollection& items) {
    auto player = std::make_shared<PlayerServerMatchmakingProfile>();
    player->PlayerId = id;
    player->Team = team;
    player->MaxTrophies = 5000;
    for (const char* card : {"character-alma", "racket-club", "shoes-canvas", "grip-cotton", "wristband-plain",
                             "trainer-school", "workout-jogging"}) {
        player->EquippedItems.push_back({card, cardLevel});
    }
    player->AttributesWrapper = Metagame::PhysicsAggregator(items).GetAttributes(player->EquippedItems);
    return player;
}

Metagame::ServerMatchData MakeMatch(const Club& club, int32_t seed, int levelOfA, int levelOfB) {
    Metagame::ServerMatchmakingData matchmaking;
    matchmaking.TourId = "Tour1";
    matchmaking.P1 = MakePlayer("a", Team::A, levelOfA, club.items);
    matchmaking.P2 = MakePlayer("b", Team::B, levelOfB, club.items);
    return CreateServerMatchData(matchmaking, NumberPlayers(matchmaking), seed, 0, "local");
}

}  // namespace

Club::Club() : items(ShippedConfigs::Items()) {
    tours.UpdateConfig(
        Platform::LoadDataAsset<boost::json::value>(Platform::AssetsFolder() / "metagame/Tours.json").as_object());
}

struct SwipedMatch::Client final : FakeClient {
    Client(SwipedMatch& match, const Metagame::MatchData& data, const InMatchProfile<PlayerMatchmakingProfile>& me,
           const SwipingSkill& skill)
        : match(match), id(me.Id), phone(match.club.services, me->PlayerId, data.Seed * 2 + me.Id, *this, skill) {
        phone.BuildWorld(data);
    }

    void Send(const Net::AnyMessage& message) override {
        match.Send([this, inputs = *message.As<InputMessage>()] { match.session.OnInputsHandler(inputs, id); });
    }

    SwipedMatch& match;
    const int32_t id;
    ScriptedPhone phone;
};

SwipedMatch::SwipedMatch(Club& club, int32_t seed, const SwipingPerson& a, const SwipingPerson& b)
    : SwipedMatch(club, MakeMatch(club, seed, a.cardLevel, b.cardLevel), a.skill, b.skill) {}

SwipedMatch::SwipedMatch(Club& club, const Metagame::ServerMatchData& data, const SwipingSkill& a,
                         const SwipingSkill& b)
    : club(club), server(MatchManager(club.services).CreateServerMatch({}, data, {}, session)) {
    const Metagame::MatchData shared = data.MatchData();
    clients[0] = std::make_unique<Client>(*this, shared, shared.P1, a);
    clients[1] = std::make_unique<Client>(*this, shared, shared.P2, b);
    server.Start();
}

SwipedMatch::~SwipedMatch() {
    server.Destroy();
    for (auto& client : clients) client.reset();
    club.engine.RunFrame();
}

void SwipedMatch::RunFrame() {
    club.clock->Advance(1.0 / FramesPerSecond);
    club.engine.RunFrame();
    SendStates();
    Deliver();
}

bool SwipedMatch::Play(double seconds) {
    for (double i = 0; i < seconds * FramesPerSecond && session.ends.empty(); ++i) RunFrame();
    return !session.ends.empty();
}

Contexts& SwipedMatch::ClientWorld(int playerId) { return clients[playerId - 1]->phone.World().Contexts(); }

void SwipedMatch::Send(std::function<void()> message) {
    underWay.push_back({club.clock->Now() + delay, std::move(message)});
}

void SwipedMatch::SendStates() {
    if (session.starts > 0) {
        for (const auto& client : clients) Send([&client] { client->phone.Start(); });
        session.starts = 0;
    }
    const auto send = [&]<class Message>(std::vector<RecordingSession::State>& states, Message) {
        for (RecordingSession::State& state : states) {
            Send([this, recipient = state.recipient, message = Message{std::move(state.data)}] {
                clients[recipient - 1]->Receive(message);
            });
        }
        states.clear();
    };
    send(session.balls, Server::StateChangeBallMessage());
    send(session.players, Server::StateChangePlayerMessage());
    for (const auto& [recipient, state] : session.gameStates)
        Send([this, recipient = recipient, state = state] { clients[recipient - 1]->Receive(state); });
    session.gameStates.clear();
}

void SwipedMatch::Deliver() {
    while (!underWay.empty() && underWay.front().arrival <= club.clock->Now()) {
        const Message message = std::move(underWay.front());
        underWay.pop_front();
        message.read();
    }
}

}  // namespace Gameplay
