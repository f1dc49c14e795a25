#include <gtest/gtest.h>

#include <boost/json.hpp>

#include "model/cards/attributes/PhysicsAggregator.h"
#include "platform/data/DataError.h"
#include "platform/data/JsonText.h"

using namespace Metagame;

namespace {

boost::json::object Json(std::string_view text) { return Platform::Json::ParseDataFile(text).as_object(); }

ItemConfigCollection Items() {
    ItemConfigCollection items;
    items.UpdateConfig(Json(R"({"hash": "1", "content": {
        "hero": {
            "metagame": {"tour": "Tour1", "rarity": 3, "type": 0, "baseLevel": 2, "category": 3,
                         "upgrades": [{"quantity": 2, "softCost": 50}, {"softCost": 90}]},
            "physics": [{"speed": 1}, {"speed": 5, "stamina": 100, "fronthandPower": 1}, {"speed": 6}, {"speed": 7}],
            "non_upgradable_physics": {"height": 1.8, "leftHanded": true, "scoreByBallSpeedCurveType": 2,
                                       "responseTimeK": 1.2, "unableToSwingQuotaK": 1.8, "maxLongCatchScoreOverride": 60},
        },
        "shoes": {
            "metagame": {"tour": "Tour1", "rarity": 0, "type": 2, "category": 3, "upgrades": []},
            "physics": [{"speed": 1, "stamina": null, "minRecoverTime": 1}],
        },
        "string": {
            "metagame": {"tour": "Tour1", "rarity": 0, "type": 7, "category": 5, "upgrades": []},
            "physics": [{"stamina": 1.125}],
            "skills": {"longCatch": {"multipliers": [1.2, 1.5]}, "counterStroke": [{"strokeMask": 3, "errorRadiusMultiplier": 0.5}]},
        },
    }})"));
    return items;
}

TEST(PhysicsAggregator, SumsTheAttributesOfADeck) {
    const ItemConfigCollection items = Items();
    const AttributesUtil player =
        PhysicsAggregator(items).GetAttributes(std::vector<ServerItem>{{"string", 0}, {"shoes", 0}, {"hero", 0}});
    EXPECT_EQ(player.Physics.CharacterSpeed, 6);
    EXPECT_FLOAT_EQ(player.Physics.Stamina, 112) << "the string's factor is rounded";
    EXPECT_TRUE(player.Physics.LeftHanded);
    EXPECT_EQ(player.Physics.BallScoreAttributes.ScoreByBallSpeedCurveType, 2);
    EXPECT_EQ(player.Physics.BallScoreAttributes.ScoreByBallDistanceCurveType, 0);
    EXPECT_FLOAT_EQ(player.DeckDependent.ResponseTime, 0.2f);
    EXPECT_FLOAT_EQ(player.DeckDependent.UnableToSwing, 0.5f);
    EXPECT_EQ(player.StringSkills.Counters.size(), 1);

    EXPECT_THROW(PhysicsAggregator(items).AggregateItems(std::vector<ServerItem>{{"nobody", 0}}), Platform::DataError);
    EXPECT_THROW(PhysicsAggregator(items).AggregateItems(std::vector<ServerItem>{{"hero", 3}}), Platform::DataError);
    EXPECT_EQ(PhysicsAggregator(items).GetAttributes({}).StringSkills.StaminaBuff.StaminaMultiplier, 1);
}

TEST(ItemConfig, CountsLevelsFromTheBaseLevel) {
    const ItemConfigCollection items = Items();
    const ItemConfig& hero = items.GetItemConfig("hero");
    EXPECT_EQ(hero.GetPhysics(0).Speed, 5);
    EXPECT_EQ(hero.GetDisplayMaxLevel(), 4);
    EXPECT_EQ(hero.GetNextLevel(2), 2);
    EXPECT_EQ(hero.GetCappedLevel(2, 3), 1);
    EXPECT_TRUE(hero.MetagameInfo().IsUpgradeAvailable(0, 50));
    EXPECT_FALSE(hero.MetagameInfo().IsUpgradeAvailable(0, 49));
    EXPECT_EQ(hero.MetagameInfo().GetCopiesForNextLevel(1), 0);
    EXPECT_EQ(hero.MetagameInfo().GetCopiesForNextLevel(2), -1);
    EXPECT_FALSE(hero.MetagameInfo().IsUpgradeAvailable(2, 1000000));
    EXPECT_EQ(items.GetItemConfig("shoes").RelevantAttributes(),
              (std::vector{AttributeIdentifierType::Speed, AttributeIdentifierType::Stamina}));
}

TEST(ItemConfig, KeepsTheOldConfigurationIfTheNewOneIsInvalid) {
    ItemConfigCollection items = Items();
    EXPECT_THROW(items.UpdateConfig(Json(R"({"hash": "2", "content": {"new": {"physics": []}}})")),
                 Platform::DataError);
    EXPECT_EQ(items.Hash(), "1");
    EXPECT_TRUE(items.HasItem("hero"));
}

TEST(StringSkills, ChangeWithEachUseUpToTheLastValue) {
    LongCatchAttributes longCatch({1.2f, 1.5f});
    longCatch.IncreaseUsage();
    longCatch.IncreaseUsage();
    EXPECT_EQ(longCatch.GetMaxSpeedBoost(), 1.5f);
    longCatch.ResetUsage();
    EXPECT_EQ(longCatch.GetMaxSpeedBoost(), 1.2f);
    EXPECT_FALSE(LongCatchAttributes(std::vector<float>()).HasEffect());

    EXPECT_FLOAT_EQ(QuickCatchAttributes::GetNormalizedHelp(-0.1f, 0.4f, 0.5f), 0.5f);
    EXPECT_EQ(QuickCatchAttributes::GetNormalizedHelp(-0.1f, 0.4f, 1), 0);
    EXPECT_EQ(QuickCatchAttributes::GetNormalizedHelp(-0.4f, 0.4f, 0.5f), 1);

    using enum Gameplay::StrokeType;
    const CounterStrokeAttributes counter{static_cast<int32_t>(Forehand | Strong), 0.5f};
    EXPECT_TRUE(counter.HasCounterAgainstStroke(Forehand | Strong | Ground));
    EXPECT_FALSE(counter.HasCounterAgainstStroke(Forehand | Weak));
    EXPECT_FALSE(CounterStrokeAttributes{}.HasCounterAgainstStroke(Forehand));
    for (const SkillAttribute& skill : StringSkillsAttributes{}.Attributes()) EXPECT_FALSE(skill.Displayable);
}

TEST(PhysicsAttributes, PowerfulPlayersSlowTheMatchDown) {
    PhysicsAttributes player;
    for (StrokeAttributes* stroke : {&player.ForehandAttributes, &player.BackhandAttributes, &player.ServeAttributes}) {
        stroke->Power = 2.5f;
    }
    EXPECT_FLOAT_EQ(PhysicsAttributes::TimeScaleFactor(std::vector{player, player}), 7.0f / 13.0f);
}

TEST(PhysicsAttributes, ConfiguredBotAttributesReplaceDefaults) {
    PhysicsAttributes bot;
    bot.LeftHanded = true;
    auto physics =
        Json(R"({"stamina": 50, "maxShotSpeed": 40, "speed": 4, "height": 1.8, "reach": 0.8, "verticalReachFactor": 1.5,
        "forwardSpeedMultiplier": 1, "backwardSpeedMultiplier": 1, "fronthandPower": 1, "fronthandAccuracy": 0.9,
        "backhandPower": 1, "backhandAccuracy": 0.8, "servePower": 1, "serveAccuracy": 60, "volleyPower": 1,
        "volleyAccuracy": 0.7, "scoreByBallHeightCurveType": 1})");
    bot.OverrideBotAttributes(physics);
    EXPECT_EQ(bot.CharacterSpeed, 4);
    EXPECT_EQ(bot.ForehandAttributes, (StrokeAttributes{1, 0.9f}));
    EXPECT_EQ(bot.BallScoreAttributes.ScoreByBallRelativeHeightCurveType, 1);
    EXPECT_TRUE(bot.LeftHanded);
    physics.erase("reach");
    EXPECT_THROW(bot.OverrideBotAttributes(physics), Platform::DataError);
}

}  // namespace
