/*
 * Creates the tutorial matches that are played against a bot. Each public Create method pairs a
 * configuration, which holds the match rules, with a lesson, which names the tutorial step and
 * describes the bot. Create turns both into player profiles and match data, builds a LocalMatch
 * from them, and installs the handlers for the end of the match. If the player wins, these finish
 * the tutorial step and pass the reward from the reply back to the match server.
 */
#include "court/match/local/LocalMatchManager.h"

#include "core/device/Preferences.h"
#include "core/util/Localization.h"
#include "core/util/SimpleJson.h"
#include "metagame/caches/account/PlayerCache.h"
#include "metagame/caches/account/PlayerMatchProfile.h"
#include "metagame/caches/account/PlayerTutorialCache.h"
#include "metagame/caches/cards/PlayerInventoryCache.h"
#include "model/cards/StarterDeck.h"
#include "model/cards/attributes/PhysicsAggregator.h"
#include "server/matchend/OnboardServerMatchEndHandler.h"
#include "server/tennis-protos/match_ended.pb.h"

namespace Gameplay {

using boost::json::object;
using Metagame::TutorialUtils::GameplayMatchTutorial;
using Metagame::TutorialUtils::GameplayScoreTutorial;
using Metagame::TutorialUtils::GameplayStartupTutorial;

namespace {

constexpr const char* BotId = PlayerMatchmakingProfile::BOT_ID;
constexpr const char* MatchId = BotId;  // the same for all matches, because only one runs at a time
constexpr const char* BotNames[] = {"Ilse", "Teo", "Mara", "Jonas", "Priya", "Luca", "Noor", "Emil"};

void ReadReward(const object& reward, protos::MatchEndedPlayer& player) {
    player.set_trophiesdelta(Utils::Get<int32_t>(reward, "trophies"));
    player.set_softcurrencydelta(Utils::Get<int32_t>(reward, "softCurrency"));
    // The chest is optional. mutable_matchchest creates the message when called, so without a
    // chest in the reply the field stays unset.
    if (const object* chest = Utils::FindObject(reward, "chest")) {
        player.mutable_matchchest()->set_position(Utils::Get<int32_t>(*chest, "position"));
        player.mutable_matchchest()->set_subtype(Utils::Get<std::string>(*chest, "subType"));
        player.mutable_matchchest()->set_tourid("Tour1");
    }
}

}  // namespace

// The base for the short, hard and score tutorial configurations. A change here reaches all three
// unless they override the value.
OnboardLocalServerMatchConfiguration LocalMatchManager::GetFakeMatchConfig() {
    OnboardLocalServerMatchConfiguration config;
    config.PlayerOverrideBallScore = 90;
    config.PointsToWinGame = 5;
    config.UseKara = true;
    config.ShowCountdownTimer = false;
    return config;
}

OnboardLocalServerMatchConfiguration LocalMatchManager::GetShortMatchConfig() {
    OnboardLocalServerMatchConfiguration config = GetFakeMatchConfig();
    config.IsShortMatch = true;
    // Replaces the 5 points from GetFakeMatchConfig. The ball score override of 90 stays in force.
    config.PointsToWinGame = 2;
    config.FixedServerId = BotId;
    config.BotSkipScore = true;
    return config;
}

OnboardLocalServerMatchConfiguration LocalMatchManager::GetShortMatchHardConfig() {
    OnboardLocalServerMatchConfiguration config = GetShortMatchConfig();
    // Changes only the length: 4 points instead of 2. IsShortMatch stays true, so the match still
    // counts as short in the client's world.
    config.PointsToWinGame = 4;
    return config;
}

// Starts from the default configuration and not from GetFakeMatchConfig, so it doesn't pick up the
// ball score override. The player serves first.
OnboardLocalServerMatchConfiguration LocalMatchManager::GetFullMatchConfig(const std::string& playerId) {
    OnboardLocalServerMatchConfiguration config;
    config.PointsToWinGame = 5;
    config.FixedServerId = playerId;
    config.ShowStrokeTypeIndicators = true;
    config.UseKara = true;
    config.ShowCountdownTimer = false;
    config.PlayerRetryServeIndefinitely = true;
    return config;
}

OnboardLocalServerMatchConfiguration LocalMatchManager::GetStringMatchConfig(const std::string& playerId) {
    OnboardLocalServerMatchConfiguration config;
    config.PointsToWinGame = 7;
    config.FixedServerId = playerId;
    config.ShowStrokeTypeIndicators = true;
    config.UseKara = true;
    return config;
}

OnboardLocalServerMatchConfiguration LocalMatchManager::GetScoreTutorialConfig() {
    OnboardLocalServerMatchConfiguration config = GetFakeMatchConfig();
    // Any value above 0 makes LocalMatch::Build add the stroke tolerance to the player and the
    // ball.
    config.ExtraFreezeTime = 3600.0f;
    return config;
}

LocalMatchManager::Match LocalMatchManager::CreateOnboardRetryFakeLocalMatch(
    const OnboardLocalServerMatchConfiguration& config) const {
    return Create(config, {.tutorial = GameplayStartupTutorial, .step = 2, .usesFullMatchBot = true});
}

LocalMatchManager::Match LocalMatchManager::CreateOnboardShortLocalMatch(
    const OnboardLocalServerMatchConfiguration& config) const {
    // The bot's physics follow the configuration: a short match gets the short-match attributes,
    // and any other gets the full-match ones. CreateOnboardRetryFakeLocalMatch always uses the
    // full-match ones.
    return Create(config, {.tutorial = GameplayStartupTutorial, .step = 2, .usesFullMatchBot = !config.IsShortMatch});
}

LocalMatchManager::Match LocalMatchManager::CreateOnboardFullLocalMatch(Team playerTeam) const {
    return Create(GetFullMatchConfig(services.player.PublicId()),
                  {.tutorial = GameplayMatchTutorial, .step = 0, .playerTeam = playerTeam, .usesFullMatchBot = true});
}

LocalMatchManager::Match LocalMatchManager::CreateConsumablesTutorialLocalMatch() const {
    Platform::UniformRandom random(services.match.engine.random);
    return Create(GetStringMatchConfig(services.player.PublicId()),
                  {.tutorial = "",
                   .step = 3,
                   .skill = BotSkillLevel::SuperEasy,
                   .isPlayerNamed = true,
                   .botName = BotNames[random.Index(std::size(BotNames))]});
}

LocalMatchManager::Match LocalMatchManager::CreateScoreTutorialMatch() const {
    return Create(GetScoreTutorialConfig(),
                  {.tutorial = GameplayScoreTutorial, .step = 2, .skill = BotSkillLevel::SuperEasy});
}

// Builds a match that is ready for Play or Build. The end-of-match handlers are set before it is
// returned, because the session needs them before the match starts.
LocalMatchManager::Match LocalMatchManager::Create(const OnboardLocalServerMatchConfiguration& config,
                                                   const Lesson& lesson) const {
    const std::string playerId = services.player.PublicId();
    const auto player = CreatePlayer(lesson), bot = CreateBot(config, lesson);
    const Metagame::PhysicsAttributes physics[] = {player->AttributesWrapper.Physics, bot->AttributesWrapper.Physics};

    Metagame::ServerMatchmakingData matchmaking;
    matchmaking.MatchId = MatchId;
    matchmaking.TourId = Metagame::TutorialUtils::OnboardTutorialInfo.TourId;
    // One time scale applies to the whole match and depends on the physics of both sides, so both
    // profiles must be finished by now.
    matchmaking.TimeScale = Metagame::PhysicsAttributes::TimeScaleFactor(physics);
    matchmaking.Points = config.PointsToWinGame;
    // P1 is the side of team A. If the player is on team B, the bot becomes P1 and the player P2;
    // CreateBot gives the bot the opposite team to match.
    matchmaking.P1 = lesson.playerTeam == Team::B ? bot : player;
    matchmaking.P2 = lesson.playerTeam == Team::B ? player : bot;
    // If the configuration doesn't say who serves first, let the bot serve, so that new players see how it's done.
    matchmaking.ServeType =
        Metagame::MatchServeType::Fixed(config.FixedServerId.empty() ? BotId : config.FixedServerId);
    // The numbers belong to the participants and not to the sides: the player has 1 and the bot 2,
    // even when the player is P2.
    const Metagame::ServerMatchData data = Metagame::CreateServerMatchData(
        matchmaking, {{playerId, 1}, {BotId, 2}}, static_cast<int32_t>(services.match.engine.random()), 0, "",
        Metagame::Forfeit::NotAllowed);

    auto match = std::make_unique<LocalMatch>(
        services.match, config, GameRemoteConfig::Stored(Marrowvale::Preferences::Of(services.match.engine)), data,
        BotManager().CreateBot(BotId, lesson.skill), playerId);
    match->Session().MatchResultParser =
        std::make_unique<OnboardServerMatchEndHandler>(data, [&cache = services.player] {
            return OnboardPlayer{cache.PublicId(), cache.Trophies(), cache.SoftCurrency(), cache.HardCurrency()};
        });
    // Holds copies of everything it uses, so it doesn't depend on this manager or on the lesson
    // passed in.
    match->Session().OnMatchEndedHandler = [finishStep = services.finishStep, lesson, playerId](
                                               const Server::MatchEndReport& report,
                                               const Server::MatchResultCallback& callback) {
        // A lost match doesn't finish the tutorial step. The callback still gets an empty
        // response, so the match server isn't left waiting.
        if (report.Winner.Player->PlayerId != playerId) return callback(protos::MatchEndedResponse());
        finishStep(lesson.tutorial, lesson.step, [callback, playerId](const object& reply) {
            protos::MatchEndedResponse response;
            // The [] operator adds the player's entry even if the reply has no reward. The deltas
            // then keep their default of 0.
            protos::MatchEndedPlayer& result = (*response.mutable_payload()->mutable_players())[playerId];
            if (const object* reward = Utils::FindObject(reply, "reward")) ReadReward(*reward, result);
            callback(response);
        });
    };
    return match;
}

std::shared_ptr<const PlayerServerMatchmakingProfile> LocalMatchManager::CreatePlayer(const Lesson& lesson) const {
    const Metagame::PlayerCache& cache = services.player;
    auto player = std::make_shared<PlayerServerMatchmakingProfile>();
    // Copies only the base class part of the profile. The fields that the server profile adds are
    // filled in below.
    static_cast<PlayerMatchmakingProfile&>(*player) = *Metagame::CreateProfile(cache, services.inventory);
    player->ProviderUserPicUrl.clear();
    player->Team = lesson.playerTeam;
    player->Locale = cache.RegionId();
    // Unless the lesson names the player, the name and skin from CreateProfile stay as they are.
    if (lesson.isPlayerNamed) {
        player->Name = cache.Name();
        player->EquippedSkin.clear();
    }
    player->PlayerPrivateId = player->AccessToken = player->PlayerId;
    player->TourId = Metagame::TutorialUtils::OnboardTutorialInfo.TourId;
    player->AbGroups = {"default"};
    return player;
}

std::shared_ptr<const PlayerServerMatchmakingProfile> LocalMatchManager::CreateBot(
    const OnboardLocalServerMatchConfiguration& config, const Lesson& lesson) const {
    const Metagame::ItemConfigCollection& items = services.match.items;
    auto bot = std::make_shared<PlayerServerMatchmakingProfile>();
    bot->PlayerPrivateId = bot->PlayerId = bot->AccessToken = BotId;
    bot->TourId = Metagame::TutorialUtils::OnboardTutorialInfo.TourId;
    // A name from the lesson takes precedence over the localized name from the configuration.
    bot->Name = lesson.botName.empty() ? services.texts.GetLocalizedString(config.BotNameKey()) : lesson.botName;
    bot->ProviderUserPicUrl = lesson.botPicture;
    bot->AbGroups = {"default"};
    bot->Team = lesson.playerTeam == Team::B ? Team::A : Team::B;
    bot->BotSkill = BotSkillText(lesson.skill);
    if (config.UseKara) bot->EquippedSkin = CoachSkinID;
    bot->EquippedItems = Metagame::StarterDeck(items);
    // Swap the character before the attributes are computed below, because they are derived from
    // the equipped items.
    for (Metagame::ServerItem& item : bot->EquippedItems) {
        const bool isCharacter = items.GetItemConfig(item.Id).Type() == Metagame::ItemType::Character;
        if (isCharacter) item.Id = GetBotCharacterId(config.UseKara);
    }

    const TutorialBotsPhysicsParamsAsset bots =
        services.match.parameters.CreateMatchAssets()->Config.TutorialBotsPhysicsParameters;
    const Metagame::PhysicsAggregator aggregator(items);
    Metagame::AttributesUtil& attributes = bot->AttributesWrapper;
    // Set the physics first: the deck-dependent attributes take the character speed from them.
    attributes.Physics =
        lesson.usesFullMatchBot ? bots.FirstMatchBotPhysicsAttributes : bots.ShortMatchBotPhysicsAttributes;
    attributes.DeckDependent =
        aggregator.GetDeckDependentAttributes(attributes.Physics.CharacterSpeed, bot->EquippedItems);
    attributes.StringSkills = aggregator.GetStringSkillsAttributes(bot->EquippedItems);
    return bot;
}

// Returns the coach's character if the opponent is the coach. Otherwise, returns a character that differs from the
// player's.
std::string LocalMatchManager::GetBotCharacterId(bool useCoach) const {
    const Metagame::PlayerItem character = services.inventory.GetEquippedItem(Metagame::ItemType::Character);
    // With no character equipped, the player doesn't count as James, so the bot gets James unless
    // it is the coach. A player with James faces Sofia.
    const bool isPlayerJames = character && character->ItemId == KJamesCharacterID;
    return useCoach || isPlayerJames ? KSofiaCharacterID : KJamesCharacterID;
}

}  // namespace Gameplay
