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

std::shared_ptr<PlayerServerMatchmakingProfile> MakePlayer(const char* id, Team team, const SwipingPerson& person,
                                                           const Metagame::ItemConfigCollection& items) {
    auto player = std::make_shared<PlayerServerMatchmakingProfile>();
    player->PlayerId = id;
    player->Team = team;
    player->MaxTrophies = person.maxTrophies;
    for (const char* card : {"character-alma", "racket-club", "shoes-canvas", "grip-cotton", "wristband-plain",
                             "trainer-school", "workout-jogging"}) {
        player->EquippedItems.push_back({card, person.cardLevel});
    }
    player->AttributesWrapper = Metagame::PhysicsAggregator(items).GetAttributes(player->EquippedItems);
    return player;
}

Metagame::ServerMatchData MakeMatch(const Club& club, int32_t seed, const SwipingPerson& a, const SwipingPerson& b,
                                    const Arena& arena, const char* idOfB = "b") {
    Metagame::ServerMatchmakingData matchmaking;
    matchmaking.TourId = arena.tourId;
    matchmaking.TimeScale = 1.0f / arena.slowdownFactor;
    matchmaking.P1 = MakePlayer("a", Team::A, a, club.items);
    matchmaking.P2 = MakePlayer(idOfB, Team::B, b, club.items);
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

SwipedMatch::SwipedMatch(Club& club, int32_t seed, const SwipingPerson& a, const SwipingPerson& b, const Arena& arena)
    : club(club),
      data(MakeMatch(club, seed, a, b, arena)),
      server(MatchManager(club.services).CreateServerMatch({}, data, {}, session)) {
    AddPerson(data.P1, a.skill);
    AddPerson(data.P2, b.skill);
    server.Start();
}

SwipedMatch::SwipedMatch(Club& club, int32_t seed, const SwipingPerson& a, const Machine& b)
    : SwipedMatch(club, MakeMatch(club, seed, a, a, {}, PlayerMatchmakingProfile::BOT_ID), a.skill, b) {}

SwipedMatch::SwipedMatch(Club& club, Metagame::ServerMatchData match, const SwipingSkill& a, const Machine& b)
    : club(club),
      data(std::move(match)),
      server(MatchManager(club.services).CreateServerMatch({}, data, {b.bot}, session, b.systems)) {
    AddPerson(data.P1, a);
    server.Start();
}

SwipedMatch::~SwipedMatch() {
    server.Destroy();
    for (auto& client : clients) client.reset();
    club.engine.RunFrame();
}

void SwipedMatch::AddPerson(const PlayerServerProfile& player, const SwipingSkill& skill) {
    clients[player.Id - 1] = std::make_unique<Client>(*this, data.MatchData(), player, skill);
}

void SwipedMatch::RunFrame() {
    club.clock->Advance(1.0 / framesPerSecond);
    club.engine.RunFrame();
    SendStates();
    Deliver();
}

bool SwipedMatch::Play(double seconds) {
    for (double i = 0; i < seconds * framesPerSecond && session.ends.empty(); ++i) RunFrame();
    return !session.ends.empty();
}

Contexts& SwipedMatch::ClientWorld(int playerId) { return clients[playerId - 1]->phone.World().Contexts(); }

void SwipedMatch::Send(std::function<void()> message) {
    underWay.push_back({club.clock->Now() + delay, std::move(message)});
}

void SwipedMatch::SendStates() {
    // Send no messages to bots, because they have no client.
    const auto tell = [this](int32_t recipient, auto message) {
        Client* client = clients[recipient - 1].get();
        if (client) Send([client, message = std::move(message)] { client->Receive(message); });
    };
    if (session.starts > 0) {
        for (const auto& client : clients) {
            if (client) Send([&client] { client->phone.Start(); });
        }
        session.starts = 0;
    }
    for (auto& [recipient, data] : session.balls) tell(recipient, Server::StateChangeBallMessage{std::move(data)});
    for (auto& [recipient, data] : session.players) tell(recipient, Server::StateChangePlayerMessage{std::move(data)});
    for (const auto& [recipient, state] : session.gameStates) tell(recipient, state);
    session.balls.clear();
    session.players.clear();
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
