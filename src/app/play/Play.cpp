#include "app/play/Play.h"

#include <cstdio>
#include <future>

#include "GameServer/local/LocalMatchRouter.h"
#include "GameServer/tennis-protos/PitayaCodes.h"
#include "app/Signals.h"
#include "app/play/FoundMatch.h"
#include "app/play/LocalGame.h"
#include "app/play/MatchGuest.h"
#include "backend/connector/ConnectorClient.h"
#include "core/util/SimpleJson.h"
#include "gameplay/rules/rally/MatchCommentary.h"
#include "match/replay/ReplayMatchData.h"
#include "match/replay/ReplaySerializerUtil.h"
#include "platform/data/DataError.h"
#include "platform/data/Files.h"

namespace App {

using boost::json::object;
using Utils::Get;

namespace {

// How often a match is asked for, a frame apart, until the back-end has heard of the match server.
constexpr int MostRequests = 300;

template <class Result>
Result Await(LocalGame& game, std::future<Result> future) {
    game.PassUntil([&] { return future.wait_for(std::chrono::seconds(0)) == std::future_status::ready; });
    return future.get();
}

std::string BeginBotMatch(LocalGame& game) {
    std::string matchId;
    for (int i = 0; i < MostRequests && matchId.empty(); ++i) {
        matchId = Await(game, game.Backend().CreateBotMatch("medium", "medium"));
    }
    if (matchId.empty()) throw std::runtime_error("The match server makes no match");
    std::printf("Two bots play.\n");
    return matchId;
}

// Goes the way of every client: an account, a search, a match.
std::unique_ptr<MatchGuest> FindMatch(LocalGame& game, int32_t seed) {
    Backend::ConnectorClient client(game.Backend().ConnectorPort());
    const object created = client.Request("metagame.playerHandler.create");
    const auto& account = Get<object>(created, "payload");
    const auto find = [&client] {
        client.Request("metagame.matchmakingHandler.findMatch");
        return Get<object>(client.Read(), "body");
    };
    object found;
    for (int i = 0; i < MostRequests; ++i) {
        found = Await(game, std::async(std::launch::async, find));
        if (Get<std::string>(found, "code") == Server::PitayaCodes::OK) break;
    }
    if (Get<std::string>(found, "code") != Server::PitayaCodes::OK) throw std::runtime_error(Get<std::string>(found, "msg"));

    MatchGuest::Invitation invitation{.match = ReadFoundMatch(found, game.Host().Matchmaking()),
                                      .ip = Get<std::string>(found, "ip"),
                                      .port = Get<uint16_t>(found, "port"),
                                      .playerId = Get<std::string>(account, "playerPublicID"),
                                      .accessToken = Get<std::string>(account, "playerAccessToken")};
    std::printf("Team A: %s, on a phone\nTeam B: %s, a bot\n", invitation.match.P1->Name.c_str(),
                invitation.match.P2->Name.c_str());
    return std::make_unique<MatchGuest>(game.PhoneServices(), std::move(invitation), seed);
}

void Say(int32_t tick, const std::string& words) {
    const int seconds = Platform::Mathf::TruncateToInt(static_cast<float>(tick) * Gameplay::FixedStep::Seconds());
    std::printf("%3d:%02d  %s\n", seconds / 60, seconds % 60, words.c_str());
    std::fflush(stdout);
}

// Tells a match until it is over, and then the score.
void Follow(LocalGame& game, const Server::GameMatch& world, const MatchGuest* guest = nullptr) {
    GameStateContext& gameState = world.Contexts().gameState();
    const auto& scores = gameState.GetGroup(GameStateMatcher::ECSScore);
    Gameplay::MatchCommentary commentary(gameState, Say);
    Gameplay::ECSScoreComponent score;
    game.PassUntil([&] {
        if (guest && !guest->Trouble().empty()) throw std::runtime_error(guest->Trouble());
        if (!world.GameLoop()) return true;
        commentary.Execute();
        for (const GameStateEntity* match : scores) score = match->eCSScore();
        return gameState.GetGroup(GameStateMatcher::ECSEndGame).Count() > 0;
    });
    std::printf("Team A %d, team B %d\n", score.ScoreTeamA, score.ScoreTeamB);
}

void PlayMatch(LocalGame& game, const PlaySettings& settings) {
    std::unique_ptr<MatchGuest> guest;
    std::string matchId;
    if (settings.isBotAgainstBot) {
        matchId = BeginBotMatch(game);
    } else {
        guest = FindMatch(game, settings.seed.value_or(Metagame::SeedFromClock()));
        matchId = guest->MatchId();
    }
    const auto* session = dynamic_cast<const Server::MatchServer*>(game.Host().Router().FindMatch(matchId));
    if (!session) throw std::runtime_error("The match has gone");
    const Server::GameMatch world = session->World;
    Follow(game, world, guest.get());

    const auto replay = game.ReplayFolder() / (matchId + ".dkr");
    game.PassUntil([&] { return std::filesystem::exists(replay); });
    std::printf("Seen again by --replay %s\n", matchId.c_str());
}

void ShowReplay(LocalGame& game, const std::string& name) {
    const Gameplay::MatchServices& services = game.PhoneServices();
    const std::string file = Platform::ReadFile(game.ReplayFolder() / (name + ".dkr"));
    auto replay = Gameplay::ReplaySerializerUtil::Parse({reinterpret_cast<const uint8_t*>(file.data()), file.size()},
                                                        services.configHash);
    if (!replay) throw Platform::DataError("The replay " + name + " cannot be shown");
    const auto match = Metagame::CreateServerMatchData(Metagame::CreateMatchmakingData(replay->matchData, services.items),
                                                       replay->matchData.GameIds(), replay->matchData.seed, 0, "");
    const Marrowvale::ServerDefines settings;
    const Gameplay::LocalMatchRouter router(services, settings, replay->gameplayRemoteConfig, match);
    Server::MatchServer& session = router.Session();
    session.World = Gameplay::MatchManager(services).CreateReplayServerMatch(replay->gameplayRemoteConfig, match,
                                                                             std::move(replay->inputs), session);
    session.ForceStart();
    Follow(game, session.World);
}

}  // namespace

int Play(const PlaySettings& settings) {
    Signals::Watch();
    LocalGame game(settings);
    if (settings.replay.empty()) {
        PlayMatch(game, settings);
    } else {
        ShowReplay(game, settings.replay);
    }
    return 0;
}

}  // namespace App
