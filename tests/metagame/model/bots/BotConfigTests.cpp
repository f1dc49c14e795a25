#include <gtest/gtest.h>

#include "core/util/SimpleJson.h"
#include "metagame/model/bots/BotManager.h"
#include "metagame/model/bots/BotsConfig.h"

using namespace Metagame;
using Decision = BotReceiveServeConfig::DecisionType;

namespace {

TEST(BotDecisions, DrawTheRareFirst) {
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
    for (const Case c : {Case{0.1, Decision::StandStill}, {0.2, Decision::Random}, {0.39, Decision::Random},
                         {0.4, Decision::Advance}, {1.0, Decision::StandStill}}) {
        EXPECT_EQ(config.GetDecision(c.chance), c.decision) << c.chance;
    }
    EXPECT_EQ(config.DecisionCount(), 4) << "a chance beyond the weights is not counted";
}

TEST(BotStroke, MissesItsShare) {
    auto config = Gameplay::BotManager().CreateBot("bot", Gameplay::BotSkillLevel::Easy).StrokeConfig;
    int misses = 0;
    for (int i = 0; i < 1000; ++i) {
        misses += config.GetDecisionWithOverride(BotStrokeConfig::DecisionType::MissStroke, 0.5) ==
                  BotStrokeConfig::DecisionType::MissStroke;
    }
    EXPECT_NEAR(misses, 200, 2);
}

TEST(BotProfile, SurvivesItsConfiguration) {
    const auto bot = Gameplay::BotManager().CreateBot("bot", Gameplay::BotSkillLevel::Hard);
    BotsConfig config;
    config.UpdateConfig({{"hash", "h"}, {"content", {{"botsPerSkill", {{"hard", bot.ToJson()}}}}}});
    const auto read = BotProfile::FromSpec("other", config.GetBotSpec("hard"));
    EXPECT_EQ(read.ToJson(), bot.ToJson());
    EXPECT_THROW(config.GetBotSpec("harder"), Platform::DataError);
}

}  // namespace
