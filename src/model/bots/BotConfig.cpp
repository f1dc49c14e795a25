#include "model/bots/BotConfig.h"

#include "core/util/SimpleJson.h"

namespace Metagame {

using boost::json::array;
using boost::json::object;
using Utils::Get;

namespace {

std::vector<std::string> Texts(const array& json) {
    std::vector<std::string> texts;
    for (const auto& element : json) texts.push_back(Utils::Detail::ToText(element));
    return texts;
}

array ToArray(const std::vector<std::string>& texts) { return array(texts.begin(), texts.end()); }

}  // namespace

void BotReceiveServeConfig::ParseJson(const object& json) {
    const auto& mode = Get<object>(json, "mode");
    SetDecisionWeight(DecisionType::StandStill, Get<double>(mode, "standStill"));
    SetDecisionWeight(DecisionType::Advance, Get<double>(mode, "advance"));
    SetDecisionWeight(DecisionType::Random, Get<double>(mode, "random"));
    SetDecisionWeight(DecisionType::StepBack, Get<double>(mode, "stepBack"));
    WalkMagnitude = Get<double>(Get<object>(json, "parameters"), "walkMagnitude");
}

object BotReceiveServeConfig::ToJson() const {
    return {{"mode", object{{"standStill", GetWeight(DecisionType::StandStill)},
                            {"advance", GetWeight(DecisionType::Advance)},
                            {"random", GetWeight(DecisionType::Random)},
                            {"stepBack", GetWeight(DecisionType::StepBack)}}},
            {"parameters", object{{"walkMagnitude", WalkMagnitude}}}};
}

void BotMovementConfig::ParseJson(const object& json) {
    const auto& mode = Get<object>(json, "mode");
    SetDecisionWeight(DecisionType::AutoWalk, Get<double>(mode, "autoWalk"));
    SetDecisionWeight(DecisionType::FastWalk, Get<double>(mode, "fastWalk"));
    SetDecisionWeight(DecisionType::RandomWalk, Get<double>(mode, "randomWalk"));
    const auto& parameters = Get<object>(json, "parameters");
    FastWalkDistanceThreshold = Get<double>(parameters, "fastWalkDistanceThreshold");
    AdvanceOnPowerDumpChance = Get<double>(parameters, "advanceOnPowerDumpChance");
}

object BotMovementConfig::ToJson() const {
    return {{"mode", object{{"autoWalk", GetWeight(DecisionType::AutoWalk)},
                            {"fastWalk", GetWeight(DecisionType::FastWalk)},
                            {"randomWalk", GetWeight(DecisionType::RandomWalk)}}},
            {"parameters", object{{"fastWalkDistanceThreshold", FastWalkDistanceThreshold},
                                  {"advanceOnPowerDumpChance", AdvanceOnPowerDumpChance}}}};
}

BotStrokeConfig::DecisionType BotStrokeConfig::GetDecisionWithOverride(DecisionType wanted, double chance) {
    const bool missesTooFew =
        DecisionCount() > 0 &&
        static_cast<double>(Frequency(DecisionType::MissStroke)) / DecisionCount() < MissStrokeChance;
    return wanted == DecisionType::MissStroke && missesTooFew ? Force(wanted) : GetDecision(chance);
}

void BotStrokeConfig::ParseJson(const object& json) {
    const auto& mode = Get<object>(json, "mode");
    SetDecisionWeight(DecisionType::ReturnBall, Get<double>(mode, "returnBall"));
    SetDecisionWeight(DecisionType::RandomTarget, Get<double>(mode, "randomTarget"));
    SetDecisionWeight(DecisionType::NobleTarget, Get<double>(mode, "nobleTarget"));
    const auto& parameters = Get<object>(json, "parameters");
    NormalizedSwipeSpeed = {Get<double>(parameters, "minNormalizedSwipeSpeed"),
                            Get<double>(parameters, "maxNormalizedSwipeSpeed")};
    DumbStrokeRange = {Get<double>(parameters, "dumbStrokeHundredPercentRange"),
                       Get<double>(parameters, "dumbStrokeFarRange")};
    DumbStrokeFarChance = Get<double>(parameters, "dumbStrokeFarChance");
    MissStrokeChance = Get<double>(parameters, "missStrokeChance");
    MissStrokeOutboundRange = Get<double>(parameters, "missStrokeOutboundRange");
}

object BotStrokeConfig::ToJson() const {
    return {{"mode", object{{"returnBall", GetWeight(DecisionType::ReturnBall)},
                            {"randomTarget", GetWeight(DecisionType::RandomTarget)},
                            {"nobleTarget", GetWeight(DecisionType::NobleTarget)}}},
            {"parameters", object{{"minNormalizedSwipeSpeed", NormalizedSwipeSpeed.Min},
                                  {"maxNormalizedSwipeSpeed", NormalizedSwipeSpeed.Max},
                                  {"dumbStrokeHundredPercentRange", DumbStrokeRange.Min},
                                  {"dumbStrokeFarRange", DumbStrokeRange.Max},
                                  {"dumbStrokeFarChance", DumbStrokeFarChance},
                                  {"missStrokeChance", MissStrokeChance},
                                  {"missStrokeOutboundRange", MissStrokeOutboundRange}}}};
}

void BotEmojiConfig::ParseJson(const object& json) {
    const auto& parameters = Get<object>(json, "parameters");
    MatchBeginChance = Get<double>(parameters, "matchBegin");
    ScorePointChance = Get<double>(parameters, "scorePoint");
    LongRallyChance = Get<double>(parameters, "longRallyChance");
    LongRallyCount = Get<int32_t>(parameters, "longRallyCount");
    DeuceChance = Get<double>(parameters, "deuce");
    MatchBeginEmojis = Texts(Get<array>(parameters, "matchBeginEmojis"));
    ScorePointEmojis = Texts(Get<array>(parameters, "scorePointEmojis"));
    DeuceEmojis = Texts(Get<array>(parameters, "deuceEmojis"));
}

object BotEmojiConfig::ToJson() const {
    return {{"parameters", object{{"matchBegin", MatchBeginChance},
                                  {"scorePoint", ScorePointChance},
                                  {"longRallyChance", LongRallyChance},
                                  {"longRallyCount", LongRallyCount},
                                  {"deuce", DeuceChance},
                                  {"matchBeginEmojis", ToArray(MatchBeginEmojis)},
                                  {"scorePointEmojis", ToArray(ScorePointEmojis)},
                                  {"deuceEmojis", ToArray(DeuceEmojis)}}}};
}

}  // namespace Metagame
