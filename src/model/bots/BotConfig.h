#pragma once

#include <algorithm>
#include <array>
#include <boost/json/fwd.hpp>
#include <cstdint>
#include <string>
#include <vector>

namespace Metagame {

// Makes weighted random decisions for a bot, and counts how often it made each decision. `Decision` must be an
// enumeration whose last value is `Count`.
template <class Decision>
class WeightedDecisions {
public:
    static constexpr size_t Size = static_cast<size_t>(Decision::Count);

    void SetDecisionWeight(Decision decision, double chance) {
        weights[Index(decision)] = chance;
        // Sort the decisions by weight, smallest first. Equal weights keep the order of the enumeration.
        for (size_t i = 0; i < Size; ++i) order[i] = static_cast<Decision>(i);
        std::ranges::stable_sort(order, {}, [this](Decision d) { return weights[Index(d)]; });
    }
    double GetWeight(Decision decision) const { return weights[Index(decision)]; }

    // Turns `chance`, a random number from 0 to 1, into a decision. The weight of a decision is its probability. If
    // `chance` isn't less than the sum of all weights, returns the first decision of the enumeration without counting
    // it.
    Decision GetDecision(double chance) {
        double bucket = 0.0;
        for (const Decision decision : order) {
            bucket += GetWeight(decision);
            if (chance < bucket) return Count(decision);
        }
        return Decision{};
    }
    Decision Force(Decision decision) { return Count(decision); }

    int32_t Frequency(Decision decision) const { return frequency[Index(decision)]; }
    int32_t DecisionCount() const { return decisionCount; }

private:
    static size_t Index(Decision decision) { return static_cast<size_t>(decision); }
    Decision Count(Decision decision) {
        ++frequency[Index(decision)];
        ++decisionCount;
        return decision;
    }

    std::array<double, Size> weights{};
    std::array<Decision, Size> order{};
    std::array<int32_t, Size> frequency{};
    int32_t decisionCount = 0;
};

struct Range {
    double Min = 0.0;
    double Max = 0.0;
};

enum class BotReceiveServeDecisionType : int32_t { StandStill, Advance, StepBack, Random, Count };
enum class BotMovementDecisionType : int32_t { AutoWalk, RandomWalk, FastWalk, AdvanceToNet, Count };
enum class BotStrokeDecisionType : int32_t { ReturnBall, RandomTarget, NobleTarget, MissStroke, Count };

// How a bot moves before it receives a serve.
class BotReceiveServeConfig : public WeightedDecisions<BotReceiveServeDecisionType> {
public:
    using DecisionType = BotReceiveServeDecisionType;

    double WalkMagnitude = 0.0;  // in metres, forward or back

    void ParseJson(const boost::json::object& json);
    boost::json::object ToJson() const;
};

// How a bot moves during a rally.
class BotMovementConfig : public WeightedDecisions<BotMovementDecisionType> {
public:
    using DecisionType = BotMovementDecisionType;

    double FastWalkDistanceThreshold = 0.0;
    // The chance that the bot runs to the net if the opponent's next stroke will be weak. This is decided first, and
    // the weights only matter if the bot doesn't run to the net.
    double AdvanceOnPowerDumpChance = 0.0;

    void ParseJson(const boost::json::object& json);
    boost::json::object ToJson() const;
};

// How a bot plays its strokes. A dumb stroke is a stroke at a ball that would have landed outside the court.
class BotStrokeConfig : public WeightedDecisions<BotStrokeDecisionType> {
public:
    using DecisionType = BotStrokeDecisionType;

    Range NormalizedSwipeSpeed;
    // Decides whether the bot strikes a ball that would land out. What matters is the distance, in metres, from the
    // ball's landing point to the service box in which the bot's own serves must land. The bot always strikes if the
    // distance is less than Min, and never if it's at least Max. Between the two, the probability falls from 1 to
    // DumbStrokeFarChance.
    Range DumbStrokeRange;
    double DumbStrokeFarChance = 0.0;
    double MissStrokeChance = 0.0;  // fraction of all strokes that the bot misses on purpose
    double MissStrokeOutboundRange = 0.0;

    // Returns MissStroke if `wanted` is MissStroke, and the bot has so far missed a smaller fraction of its strokes
    // than MissStrokeChance. Otherwise makes a random decision.
    DecisionType GetDecisionWithOverride(DecisionType wanted, double chance);

    void ParseJson(const boost::json::object& json);
    boost::json::object ToJson() const;
};

// The chances that a bot sends an emoji at certain moments, and the emojis that it chooses from.
class BotEmojiConfig {
public:
    double MatchBeginChance = 0.0;
    double ScorePointChance = 0.0;
    double LongRallyChance = 0.0;
    int32_t LongRallyCount = 0;
    double DeuceChance = 0.0;
    std::vector<std::string> MatchBeginEmojis;
    std::vector<std::string> ScorePointEmojis;
    std::vector<std::string> DeuceEmojis;

    void ParseJson(const boost::json::object& json);
    boost::json::object ToJson() const;
};

}  // namespace Metagame
