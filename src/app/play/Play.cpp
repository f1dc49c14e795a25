#include "app/play/Play.h"

#include <cstdio>
#include <future>

#include "app/Signals.h"
#include "app/play/LocalGame.h"
#include "app/play/MatchGuest.h"
#include "core/device/Preferences.h"
#include "core/net/PitayaCodes.h"
#include "core/util/SimpleJson.h"
#include "ecs/generated/components/core.h"
#include "ecs/generated/components/rules.h"
#include "gameplay/rules/rally/MatchCommentary.h"
#include "match/data/LocalGameplayMatchManager.h"
#include "match/replay/ReplayMatchData.h"
#include "match/replay/ReplaySerializerUtil.h"
#include "metagame/clients/matches/FoundMatch.h"
#include "platform/data/DataError.h"
#include "platform/data/Files.h"
#include "server/local/LocalMatchRouter.h"

namespace App {

using Backend::Contestant;
using boost::json::object;
using Utils::Get;

namespace {

constexpr const char* SecondBotId = "00000000-0000-0000-0000-000000000001";

// Creates a match. Repeats the request until it succeeds, because the back-end might not know the match server yet.
object BeginMatch(LocalGame& game, const Contestant& teamA, const Contestant& teamB) {
    constexpr int MostRequests = 300;  // one request in each frame
    for (int i = 0; i < MostRequests; ++i) {
        auto answer = game.Backend().CreateMatch(teamA, teamB);
        game.PassUntil([&] { return answer.wait_for(std::chrono::seconds(0)) == std::future_status::ready; });
        object match = answer.get();
        if (Get<std::string>(match, "code") == Server::PitayaCodes::OK) return match;
    }
    throw std::runtime_error("The match server does not create a match");
}

std::unique_ptr<MatchGuest> Invite(LocalGame& game, const object& match, const Contestant& contestant, int32_t seed) {
    const Metagame::ConfigCollection& configs = game.Host().Configs();
    const Metagame::LocalGameplayMatchManager matches(configs.ItemsConfig, configs.BotsConfig);
    MatchGuest::Invitation invitation{
        .match = matches.CreateMatchmakingData(Get<std::string>(match, "tourId"), match),
        .remoteConfig = Metagame::TakeRemoteConfig(match, Marrowvale::Preferences::Of(game.Phone())),
        .ip = Get<std::string>(match, "ip"),
        .port = Get<uint16_t>(match, "port"),
        .playerId = contestant.player.publicId,
        .accessToken = contestant.accessToken};
    return std::make_unique<MatchGuest>(game.PhoneServices(), std::move(invitation), seed);
}

void Say(int32_t tick, const std::string& words) {
    const int seconds = Platform::Mathf::TruncateToInt(static_cast<float>(tick) * Gameplay::FixedStep::Seconds());
    std::printf("%3d:%02d  %s\n", seconds / 60, seconds % 60, words.c_str());
    std::fflush(stdout);
}

// Prints what happens in a match until the match is over, and then prints the score.
void Follow(LocalGame& game, double speed, const Server::GameMatch& world, const MatchGuest* guest = nullptr) {
    GameStateContext& gameState = world.Contexts().gameState();
    const GameEntity& clock = *world.Contexts().game().eCSGlobalClockEntity();
    const auto& scores = gameState.GetGroup(GameStateMatcher::ECSScore);
    Gameplay::MatchCommentary commentary(gameState, Say);
    Gameplay::ECSScoreComponent score;
    int32_t tick = -1;
    game.PassUntil(
        [&] {
            if (guest && !guest->Trouble().empty()) throw std::runtime_error(guest->Trouble());
            if (!world.GameLoop()) return true;
            if (tick == clock.eCSClock().Tick) return false;
            tick = clock.eCSClock().Tick;
            commentary.Execute();
            for (const GameStateEntity* match : scores) score = match->eCSScore();
            return gameState.GetGroup(GameStateMatcher::ECSEndGame).Count() > 0;
        },
        speed);
    std::printf("Team A %d, team B %d\n", score.ScoreTeamA, score.ScoreTeamB);
}

void PlayMatch(LocalGame& game, const PlaySettings& settings) {
    const Contestant robin = Contestant::Bot(Gameplay::PlayerMatchmakingProfile::BOT_ID, "Robin", "medium");
    Contestant rival = Contestant::Bot(SecondBotId, "Mika", "medium");
    if (!settings.isBotAgainstBot) {
        auto [player, accessToken] = game.Backend().CreatePlayer();
        rival = {.player = std::move(player), .accessToken = std::move(accessToken), .botSkill = ""};
    }
    const object match = BeginMatch(game, rival, robin);
    const auto matchId = Get<std::string>(match, "matchId");
    std::printf("Team A is %s, %s. Team B is Robin, a bot.\n", rival.player.name.c_str(),
                settings.isBotAgainstBot ? "a bot" : "on a phone");
    std::unique_ptr<MatchGuest> guest;
    if (!settings.isBotAgainstBot) {
        guest = Invite(game, match, rival, settings.seed.value_or(Metagame::SeedFromClock()));
    }
    const auto* session = dynamic_cast<const Server::MatchServer*>(game.Host().Router().FindMatch(matchId));
    if (!session) throw std::runtime_error("The match server no longer has the match");
    const Server::GameMatch world = session->World;
    Follow(game, settings.speed, world, guest.get());

    const auto replay = game.ReplayFolder() / (matchId + ".dkr");
    game.PassUntil([&] { return std::filesystem::exists(replay); });
    std::printf("Watch it again with --replay %s\n", matchId.c_str());
}

void ShowReplay(LocalGame& game, const std::string& name, double speed) {
    const Gameplay::MatchServices& services = game.PhoneServices();
    const std::string file = Platform::ReadFile(game.ReplayFolder() / (name + ".dkr"));
    auto replay = Gameplay::ReplaySerializerUtil::Parse({reinterpret_cast<const uint8_t*>(file.data()), file.size()},
                                                        services.configHash);
    if (!replay) throw Platform::DataError("The replay " + name + " cannot be shown");
    const auto match =
        Metagame::CreateServerMatchData(Metagame::CreateMatchmakingData(replay->matchData, services.items),
                                        replay->matchData.GameIds(), replay->matchData.seed, 0, "");
    const Marrowvale::ServerDefines settings;
    const Gameplay::LocalMatchRouter router(services, settings, replay->gameplayRemoteConfig, match);
    Server::MatchServer& session = router.Session();
    session.World = Gameplay::MatchManager(services).CreateReplayServerMatch(replay->gameplayRemoteConfig, match,
                                                                             std::move(replay->inputs), session);
    // Replays don't contain the strokes of bots, so the bots have to play again. The replay's world only recognises
    // BOT_ID as a bot. If the other player was a bot, too, mark that player as a bot here.
    if (match.P1->PlayerId == SecondBotId) {
        const auto& players = session.World.Contexts().game().GetEntitiesWithECSPlayer(match.P1.Id);
        players.SingleEntity()->AddECSBot(match.P1.Id);
    }
    session.ForceStart();
    Follow(game, speed, session.World);
}

}  // namespace

int Play(const PlaySettings& settings) {
    Signals::Watch();
    LocalGame game(settings);
    if (settings.replay.empty()) {
        PlayMatch(game, settings);
    } else {
        ShowReplay(game, settings.replay, settings.speed);
    }
    return 0;
}

}  // namespace App
