#include "model/bots/BotManager.h"

#include <array>

namespace Gameplay {

namespace {

using Metagame::BotStrokeConfig;

// The settings for one skill level. The table below has one row for each level, in the order of BotSkillLevel.
struct Skill {
    const char* text;
    // The probabilities with which the bot stands still, advances, steps back or moves at random before it receives a
    // serve.
    std::array<double, 4> receiveServe;
    double walkMagnitude;
    // The probabilities with which the bot leaves its movement to the game, walks to a random place or hurries to the
    // ball during a rally.
    std::array<double, 3> movement;
    double fastWalkDistanceThreshold;
    double advanceOnPowerDumpChance;
    BotStrokeConfig::DecisionType stroke;
    Metagame::Range normalizedSwipeSpeed;
    Metagame::Range dumbStrokeRange;
    double missStrokeChance;
    double missStrokeOutboundRange;
    bool chats;
};

constexpr Skill Skills[] = {
    {"tutorial",
     {0.2, 0.6, 0, 0.2},
     2,
     {0.8, 0.2, 0},
     0,
     0,
     BotStrokeConfig::DecisionType::ReturnBall,
     {0.45, 0.75},
     {0.4, 4},
     0.4,
     4,
     false},
    {"supereasy",
     {0.2, 0.8, 0, 0},
     2,
     {0.5, 0.5, 0},
     0,
     0,
     BotStrokeConfig::DecisionType::ReturnBall,
     {0.45, 0.75},
     {0.4, 4},
     0.3,
     3,
     true},
    {"easy",
     {0.2, 0, 0, 0.8},
     0,
     {0.8, 0.2, 0},
     0,
     0,
     BotStrokeConfig::DecisionType::ReturnBall,
     {0.6, 1},
     {0.2, 3},
     0.2,
     3,
     true},
    {"medium",
     {0.2, 0, 0.4, 0.4},
     2,
     {0, 0, 1},
     0.8,
     0,
     BotStrokeConfig::DecisionType::RandomTarget,
     {0.7, 1},
     {0, 2},
     0.15,
     2,
     true},
    {"hard",
     {0.2, 0, 0.4, 0.4},
     2,
     {0, 0, 1},
     0.8,
     0.8,
     BotStrokeConfig::DecisionType::NobleTarget,
     {0.8, 1},
     {0, 1},
     0.1,
     1,
     true},
};

// Returns null if the skill level doesn't exist.
const Skill* SkillOf(BotSkillLevel level) {
    const auto index = static_cast<size_t>(level);
    return index < std::size(Skills) ? &Skills[index] : nullptr;
}

template <class Config, size_t Count>
void SetWeights(Config& config, const std::array<double, Count>& weights) {
    for (size_t i = 0; i < Count; ++i) {
        config.SetDecisionWeight(static_cast<typename Config::DecisionType>(i), weights[i]);
    }
}

}  // namespace

const char* BotSkillText(BotSkillLevel level) {
    const Skill* skill = SkillOf(level);
    return skill ? skill->text : "";
}

Metagame::BotProfile BotManager::CreateBot(std::string botId, BotSkillLevel level) const {
    Metagame::BotProfile bot;
    const Skill* known = SkillOf(level);
    if (!known) return bot;
    const Skill& skill = *known;
    bot.BotId = std::move(botId);

    SetWeights(bot.ReceiveServeConfig, skill.receiveServe);
    bot.ReceiveServeConfig.WalkMagnitude = skill.walkMagnitude;

    SetWeights(bot.MovementConfig, skill.movement);
    bot.MovementConfig.FastWalkDistanceThreshold = skill.fastWalkDistanceThreshold;
    bot.MovementConfig.AdvanceOnPowerDumpChance = skill.advanceOnPowerDumpChance;

    bot.StrokeConfig.SetDecisionWeight(skill.stroke, 1.0);
    bot.StrokeConfig.NormalizedSwipeSpeed = skill.normalizedSwipeSpeed;
    bot.StrokeConfig.DumbStrokeRange = skill.dumbStrokeRange;
    bot.StrokeConfig.DumbStrokeFarChance = 0.5;
    bot.StrokeConfig.MissStrokeChance = skill.missStrokeChance;
    bot.StrokeConfig.MissStrokeOutboundRange = skill.missStrokeOutboundRange;

    bot.EmojiConfig.LongRallyCount = 6;
    bot.EmojiConfig.MatchBeginEmojis = {"bubble_gl", "sunglass_emoji"};
    bot.EmojiConfig.ScorePointEmojis = {"sunglass_emoji", "laughing_emoji"};
    bot.EmojiConfig.DeuceEmojis = {"bubble_gl", "wow_emoji"};
    if (skill.chats) {
        bot.EmojiConfig.MatchBeginChance = 0.05;
        bot.EmojiConfig.ScorePointChance = 0.025;
        bot.EmojiConfig.LongRallyChance = 0.1;
        bot.EmojiConfig.DeuceChance = 0.1;
    }
    return bot;
}

}  // namespace Gameplay
