#include "court/match/matchmaking/LocalMatchmakingClient.h"

#include <algorithm>
#include <stdexcept>

#include "core/device/Preferences.h"
#include "core/net/PitayaCodes.h"
#include "net/client/GameplayClient.h"
#include "net/client/NetworkGameClient.h"
#include "platform/data/JsonRecord.h"
#include "platform/scene/WhileAlive.h"
#include "server/tennis-protos/create_match.pb.h"

namespace Metagame {

using Gameplay::PlayerMatchmakingProfile;

namespace {

void Write(protos::TeamPlayer& written, const MatchmakingResponse::Player& player, const std::string& accessToken) {
    written.set_publicid(player.publicId);
    written.set_tourid(player.tourId);
    written.set_name(player.name);
    written.set_botskill(player.botSkill);
    written.set_skinid(player.skinId);  // replays show the player with this skin
    written.set_accesstoken(accessToken);
    written.set_maxtrophies(player.maxTrophies);
    written.set_mu(1000);
    written.set_sigma(333);
    for (const ServerItem& item : player.items) {
        protos::TeamPlayerItem& card = *written.add_items();
        card.set_id(item.Id);
        card.set_level(item.Level);
    }
}

}  // namespace

LocalMatchmakingClient::LocalMatchmakingClient(Platform::Engine& engine, const Server::LocalMatchRemote& remote,
                                               const LocalGameplayMatchManager& matches,
                                               Platform::CoroutineUtil coroutines, float matchmakingTime, Player player,
                                               MatchmakingResponse response)
    : engine(engine),
      remote(remote),
      matches(matches),
      coroutines(std::move(coroutines)),
      matchmakingTime(matchmakingTime),
      player(std::move(player)),
      response(std::move(response)) {}

protos::CreateMatchArg LocalMatchmakingClient::MakeRequest() const {
    protos::CreateMatchArg match;
    match.set_roomindex(1);
    match.set_slowdownfactor(response.slowdownFactor);
    match.set_matchid(response.matchId);
    const bool playsForA = std::ranges::find(response.teamA, player.publicId, &MatchmakingResponse::Player::publicId) !=
                           response.teamA.end();
    const std::string& mine = player.accessToken;
    const std::string bots = PlayerMatchmakingProfile::BOT_ID;
    Write(*match.add_teama(), response.teamA.at(0), playsForA ? mine : bots);
    Write(*match.add_teamb(), response.teamB.at(0), playsForA ? bots : mine);
    return match;
}

void LocalMatchmakingClient::RequestMatch(OnMatchFound onMatchFound, AfterRequest afterRequest, OnFailure,
                                          const std::string& tourId, bool suggestConsumable) {
    if (afterRequest) afterRequest(0.0f);
    const auto answer = remote.ForceCreateMatch(MakeRequest(), pointsToWin);
    if (!answer || answer->code() != Server::PitayaCodes::OK) {
        throw std::runtime_error("The match server didn't create a match: " +
                                 (answer ? answer->code() : "not running"));
    }
    MatchmakingData match = matches.CreateMatchmakingData(tourId, Platform::Json::ToJson(response).as_object());
    match.Points = pointsToWin;
    coroutines.DispatchAsync(
        Platform::WhileAlive(
            this,
            [this, match = std::move(match), onMatchFound = std::move(onMatchFound), suggestConsumable] {
                auto transport = std::make_unique<Gameplay::NetworkGameClient>(engine);
                auto client = std::make_unique<Gameplay::GameplayClient>(engine, match.MatchId, response.ip,
                                                                         static_cast<uint16_t>(response.port),
                                                                         std::move(transport), suggestConsumable);
                client->accessToken = player.accessToken;
                onMatchFound(match, std::move(client),
                             Gameplay::GameRemoteConfig::Stored(Marrowvale::Preferences::Of(engine)));
            }),
        matchmakingTime);
}

}  // namespace Metagame
