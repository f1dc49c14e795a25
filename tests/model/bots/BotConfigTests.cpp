#include <gtest/gtest.h>

#include "core/util/SimpleJson.h"
#include "model/bots/BotManager.h"
#include "model/bots/BotSpec.h"
#include "model/bots/BotsConfig.h"

using namespace Metagame;
using Decision = BotReceiveServeConfig::DecisionType;

namespace {

TEST(BotDecisions, DecisionsAreChosenByTheirWeight) {
    BotReceiveServeConfig config;
    EXPECT_EQ(config.GetDecision(0.5), Decision::StandStill);
    EXPECT_EQ(config.DecisionCount(), 0);
    config.SetDecisionWeight(Decision::Advance, 0.6);
    config.SetDecisionWeight(Decision::StandStill, 0.2);
    config.SetDecisionWeight(Decision::Random, 0.2);
    struct Case {
        double chance;
        Decision decision;
    };
    for (const Case c : {Case{0.1, Decision::StandStill},
                         {0.2, Decision::Random},
                         {0.39, Decision::Random},
                         {0.4, Decision::Advance},
                         {1.0, Decision::StandStill}}) {
        EXPECT_EQ(config.GetDecision(c.chance), c.decision) << c.chance;
    }
    EXPECT_EQ(config.DecisionCount(), 4) << "a chance beyond the sum of the weights is not counted";
}

TEST(BotStroke, MissesTheConfiguredShareOfStrokes) {
    auto config = Gameplay::BotManager().CreateBot("bot", Gameplay::BotSkillLevel::Easy).StrokeConfig;
    int misses = 0;
    for (int i = 0; i < 1000; ++i) {
        misses += config.GetDecisionWithOverride(BotStrokeConfig::DecisionType::MissStroke, 0.5) ==
                  BotStrokeConfig::DecisionType::MissStroke;
    }
    EXPECT_NEAR(misses, 200, 2);
}

TEST(BotManager, UnknownSkillLevelGivesAnEmptyProfile) {
    for (const int32_t level : {-1, 5}) {
        const auto unknown = static_cast<Gameplay::BotSkillLevel>(level);
        EXPECT_STREQ(Gameplay::BotSkillText(unknown), "");
        const BotProfile bot = Gameplay::BotManager().CreateBot("bot", unknown);
        EXPECT_EQ(bot.BotId, "");
        EXPECT_EQ(bot.ToJson(), BotProfile().ToJson());
    }
}

TEST(BotSpec, RoundTripsThroughTheConfiguration) {
    PhysicsAttributes strong;
    strong.Reach = 0.8f;
    strong.ServeAttributes.Power = 2.0f;
    const BotSpec bots{{{Gameplay::BotManager().CreateBot("hard", Gameplay::BotSkillLevel::Hard), strong},
                        {Gameplay::BotManager().CreateBot("easy", Gameplay::BotSkillLevel::Easy), {}}}};
    BotsConfig config;
    config.UpdateConfig({{"hash", "h"}, {"content", {{"botsPerSkill", bots.ToJson()}}}});
    for (const BotPair& bot : bots.overrides) {
        const auto& read = config.GetBotSpec(bot.profile.BotId);
        EXPECT_EQ(BotProfile::FromSpec("other", read).ToJson(), bot.profile.ToJson());
        const auto* physics = Utils::FindObject(read, "physics");
        ASSERT_EQ(physics != nullptr, bot.physics.has_value());
        PhysicsAttributes taken;
        if (physics) taken.OverrideBotAttributes(*physics);
        EXPECT_EQ(taken, bot.physics.value_or(PhysicsAttributes()));
    }
    EXPECT_THROW(config.GetBotSpec("harder"), Platform::DataError);
}

}  // namespace
