/*
 * Plays a whole match between two bots in one process, with a clock that the test moves by hand.
 * The constructor builds both players and bot profiles, creates the server match with the bots'
 * systems added, and starts it. Step or Play then advances it, and the session stores the result
 * in its end field, which also tells Play to stop. One seed feeds both the match data and the
 * random numbers of the bots.
 */
#pragma once

#include <functional>
#include <map>
#include <optional>

#include "match/building/MatchManager.h"
#include "model/bots/BotManager.h"
#include "model/bots/BotsConfig.h"
#include "model/cards/attributes/PhysicsAggregator.h"
#include "platform/data/AssetsFolder.h"
#include "platform/data/DataAsset.h"
#include "server/bots/ECSBotPreInputSystems.h"
#include "tests/metagame/ShippedConfigs.h"

namespace Server {

// A fake match session without clients. Sends nothing, but records how the match ended.
class LonelySession : public IMatchServer {
public:
    // Holds what the match reported at its end. A replay reports scores alone, so the other fields
    // stay empty then.
    struct End {
        std::map<Gameplay::Team, int32_t> scores;
        std::map<int32_t, IndividualMatchStats> stats;
        std::vector<Gameplay::ReplayInput> inputs;
        Gameplay::ECSTimeoutsHealth health;
    };
    // Stays empty until the match ends. A later report would replace an earlier one.
    std::optional<End> end;
    int starts = 0;
    // Counts the state changes of the ball, the players and the game together.
    int states = 0;

    bool HasStatsOverride() const override { return false; }
    std::map<int32_t, std::string> GetStatsOverride() const override { return {}; }
    void SendStartGame() override { ++starts; }
    void SendLatencyLevel(const LatencyLevelMessage&) override {}
    void SendMatchEnd(std::map<Gameplay::Team, int32_t> scores, const std::map<int32_t, IndividualMatchStats>& stats,
                      const std::vector<int32_t>&, std::vector<Gameplay::ReplayInput> inputs,
                      const Gameplay::ECSTimeoutsHealth& health, const std::map<int32_t, std::string>&,
                      const std::map<int32_t, std::string>&) override {
        // The scores and inputs arrive by value and can be moved. The stats are a const reference
        // and must be copied.
        end = End{std::move(scores), stats, std::move(inputs), health};
    }
    void SendReplayMatchEnd(const std::map<Gameplay::Team, int32_t>& scores,
                            const std::map<Gameplay::Team, bool>&) override {
        end = End{scores, {}, {}, {}};
    }
    void SendBallStateChange(const StateChangeBallMessage&, GameIds) override { ++states; }
    void SendPlayerStateChange(const StateChangePlayerMessage&, GameIds) override { ++states; }
    void SendGameStateChange(const Gameplay::ECSGameStateRemoteStateComponent&, GameIds) override { ++states; }
    void SendEmoji(const Gameplay::ECSEmojiInputComponent&, GameIds) override {}
};

// The skill and the cards of a bot.
struct BotSide {
    Gameplay::BotSkillLevel skill = Gameplay::BotSkillLevel::Medium;
    std::vector<Metagame::ServerItem> cards = {
        {"character-alma", 0}, {"racket-club", 0}, {"shoes-canvas", 0}, {"grip-cotton", 0}};
    // Changes the physics attributes after they were calculated from the cards. It may be left
    // empty.
    std::function<void(Metagame::PhysicsAttributes&)> train;
};

// A match between two bots in a server's match world. The test advances it step by step.
class BotMatch {
public:
    explicit BotMatch(int32_t seed, const BotSide& a = {}, const BotSide& b = {})
        : draws(static_cast<uint32_t>(seed)), random(draws) {
        Metagame::ServerMatchData match;
        match.Seed = seed;
        match.MatchId = "bots";
        match.TourId = "Tour1";
        match.P1 = Player(1, "bot-a", Gameplay::Team::A, a);
        match.P2 = Player(2, "bot-b", Gameplay::Team::B, b);
        // The profiles use the same ids as the two players above.
        Gameplay::BotProfiles profiles{Bot("bot-a", a.skill), Bot("bot-b", b.skill)};
        world = Gameplay::MatchManager(services).CreateServerMatch(
            {}, match, std::move(profiles), session,
            [this](Gameplay::MatchBelongings& belongings, Contexts& contexts, Gameplay::RowSystems& rows) {
                // The bots' systems share the seeded generator, so their decisions draw from one
                // sequence of numbers.
                Gameplay::AddBotSystems({contexts, belongings.assets->Config, belongings.remoteConfig, random}, rows);
            });
        world->Start();
    }

    // Reads the shipped bot settings again for each bot and picks the entry that belongs to the
    // skill.
    std::shared_ptr<Metagame::BotProfile> Bot(const std::string& publicId, Gameplay::BotSkillLevel skill) {
        Metagame::BotsConfig bots;
        bots.UpdateConfig(
            Platform::LoadDataAsset<boost::json::value>(Platform::AssetsFolder() / "metagame/Bots.json").as_object());
        const boost::json::object& spec = bots.GetBotSpec(Gameplay::BotSkillText(skill));
        return std::make_shared<Metagame::BotProfile>(Metagame::BotProfile::FromSpec(publicId, spec));
    }
    Gameplay::PlayerServerProfile Player(int16_t id, const std::string& publicId, Gameplay::Team team,
                                         const BotSide& side) {
        auto profile = std::make_shared<Gameplay::PlayerServerMatchmakingProfile>();
        profile->PlayerId = publicId;
        profile->Name = publicId;
        profile->Team = team;
        profile->EquippedItems = side.cards;
        const Metagame::PhysicsAggregator aggregator(items);
        // This is a reference into the profile, so the assignments below change the profile
        // itself.
        Metagame::AttributesUtil& attributes = profile->AttributesWrapper;
        attributes = aggregator.GetAttributes(profile->EquippedItems);
        // Training must come before the deck-dependent attributes are calculated again, because
        // they derive from the character's speed. Otherwise they would still belong to the
        // untrained speed.
        if (side.train) {
            side.train(attributes.Physics);
            attributes.DeckDependent =
                aggregator.GetDeckDependentAttributes(attributes.Physics.CharacterSpeed, profile->EquippedItems);
        }
        return {id, std::move(profile)};
    }

    void Step() {
        // The clock stands still unless it is moved here, so each frame sees exactly one fixed
        // time step.
        clock->Advance(engine.time.fixedDeltaTime);
        engine.RunFrame();
    }
    // Runs the match until it ends. Returns false if it hasn't ended after this many steps.
    bool Play(int steps) {
        while (!session.end && steps-- > 0) Step();
        // Looks at the result rather than at the remaining steps, so a match that ends in the very
        // last step counts as ended. If it was over before the call, no step runs.
        return session.end.has_value();
    }

    std::mt19937 draws;
    Platform::UniformRandom random;
    IRuntimeConfigurationUtil configuration;
    Gameplay::GameplayParametersManager parameters;
    Metagame::ItemConfigCollection items = ShippedConfigs::Items();
    Metagame::TourConfig tours;
    LonelySession session;
    // The engine below owns the clock and deletes it. This pointer remains so that Step can
    // advance it, and it must be declared before the engine, which is initialised from it.
    Platform::ManualClock* clock = new Platform::ManualClock;
    Platform::Engine engine{std::unique_ptr<Platform::Clock>(clock)};
    Gameplay::MatchServices services{engine, parameters, configuration, items, tours};
    // Filled in the constructor's body, when all the other members exist. As the last member it is
    // destroyed first, before the session and the engine that it works with.
    std::optional<GameMatch> world;
};

}  // namespace Server
