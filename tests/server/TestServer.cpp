#include "tests/server/TestServer.h"

#include "model/cards/attributes/PhysicsAggregator.h"
#include "net/transport/KcpTransport.h"
#include "platform/data/AssetsFolder.h"
#include "platform/data/DataAsset.h"
#include "server/tennis-protos/bullseye_match_ended_result.pb.h"
#include "tests/metagame/ShippedConfigs.h"

namespace Server {

void FakeRemote::MatchEnded(MatchKind kind, const MatchEndReport& report, MatchResultCallback success,
                            OnFailure failure) {
    ends.push_back({kind, report});
    if (!isThere) return failure(std::runtime_error("the back-end doesn't respond"));
    protos::MatchEndedResponse response;
    auto& players = *response.mutable_payload()->mutable_players();
    players[report.Winner.Player->PlayerId].set_trophiesdelta(5);
    players[report.Loser.Player->PlayerId].set_trophiesdelta(-5);
    if (isSlow) return answers.push_back([=] { success(response); });
    success(response);
}

void FakeRemote::BullseyeMatchEnded(const std::string& playerId, const std::string&, int32_t score,
                                    BullseyeResultCallback success, OnFailure failure) {
    bullseyeEnds.emplace_back(playerId, score);
    if (!isThere) return failure(std::runtime_error("the back-end doesn't respond"));
    protos::BullseyeMatchEndedResult result;
    result.set_score(static_cast<uint32_t>(score));
    result.set_rewardindex(2);
    success(result);
}

TestServer::TestServer() : items(ShippedConfigs::Items()) {
    tours.UpdateConfig(
        Platform::LoadDataAsset<boost::json::value>(Platform::AssetsFolder() / "metagame/Tours.json").as_object());
    Net::TransportSettings& transport = Net::KcpTransport::Instance(engine)->settings;
    transport.address = "127.0.0.1";
    transport.port = 0;
    settings.matchSeed = 11;
    server.Initialize(settings.maxConns);
}

void TestServer::Frame(double seconds) {
    clock->Advance(seconds);
    engine.RunFrame();
}

void TestServer::Pass(double seconds) {
    for (; seconds > 0.0; seconds -= 0.025) Frame();
}

bool TestServer::PassUntil(const std::function<bool()>& condition, double seconds) {
    for (; !condition() && seconds > 0.0; seconds -= 0.025) Frame();
    return condition();
}

std::shared_ptr<Gameplay::PlayerServerMatchmakingProfile> TestServer::MakePlayer(const std::string& name,
                                                                                 Gameplay::Team team) {
    static const auto items = ShippedConfigs::Items();
    auto player = std::make_shared<Gameplay::PlayerServerMatchmakingProfile>();
    player->Name = name;
    player->PlayerId = name + "-id";
    player->PlayerPrivateId = name + "-private";
    player->AccessToken = name + "-token";
    player->Team = team;
    player->EquippedItems = {{"character-alma", 0}, {"racket-club", 0}, {"string-spring", 0}};
    player->AttributesWrapper = Metagame::PhysicsAggregator(items).GetAttributes(player->EquippedItems);
    return player;
}

Metagame::ServerMatchmakingData TestServer::MakeMatchmaking(const std::string& matchId) {
    Metagame::ServerMatchmakingData matchmaking;
    matchmaking.MatchId = matchId;
    matchmaking.TourId = "Tour1";
    matchmaking.P1 = MakePlayer("ann", Gameplay::Team::A);
    matchmaking.P2 = MakePlayer("bob", Gameplay::Team::B);
    matchmaking.RoomIndex = 3;
    matchmaking.Points = 3;
    return matchmaking;
}

}  // namespace Server
