#pragma once

#include <algorithm>
#include <array>
#include <boost/json/fwd.hpp>
#include <cstdint>
#include <string>
#include <vector>

namespace Metagame {

// A weighted choice between a handful of decisions, which keeps count of what was chosen. Decision is an enumeration
// that ends with Count.
template <class Decision>
class WeightedDecisions {
public:
    static constexpr size_t Size = static_cast<size_t>(Decision::Count);

    void SetDecisionWeight(Decision decision, double chance) {
        weights[Index(decision)] = chance;
        // Drawn from the rarest to the most frequent; equals in the order of the enumeration.
        for (size_t i = 0; i < Size; ++i) order[i] = static_cast<Decision>(i);
        std::ranges::stable_sort(order, {}, [this](Decision d) { return weights[Index(d)]; });
    }
    double GetWeight(Decision decision) const { return weights[Index(decision)]; }

    // Chances are uniform in 0 to 1. One beyond the sum of all weights gives the first decision and is not counted.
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

// How a bot moves when it receives a serve.
class BotReceiveServeConfig : public WeightedDecisions<BotReceiveServeDecisionType> {
public:
    using DecisionType = BotReceiveServeDecisionType;

    double WalkMagnitude = 0.0;  // metres forward or back

    void ParseJson(const boost::json::object& json);
    boost::json::object ToJson() const;
};

// How a bot walks during a rally.
class BotMovementConfig : public WeightedDecisions<BotMovementDecisionType> {
public:
    using DecisionType = BotMovementDecisionType;

    double FastWalkDistanceThreshold = 0.0;
    double AdvanceOnPowerDumpChance = 0.0;  // to come to the net behind a strong stroke, outside of the draw

    void ParseJson(const boost::json::object& json);
    boost::json::object ToJson() const;
};

// Which strokes a bot plays. A dumb stroke is one at a ball that would land out.
class BotStrokeConfig : public WeightedDecisions<BotStrokeDecisionType> {
public:
    using DecisionType = BotStrokeDecisionType;

    Range NormalizedSwipeSpeed;
    Range DumbStrokeRange;  // by the distance to the serve's area: always below the minimum, never above the maximum
    double DumbStrokeFarChance = 0.0;
    double MissStrokeChance = 0.0;  // the share of all strokes that the bot misses on purpose
    double MissStrokeOutboundRange = 0.0;

    // A wanted miss is granted as long as the misses stay below their share; everything else is drawn.
    DecisionType GetDecisionWithOverride(DecisionType wanted, double chance);

    void ParseJson(const boost::json::object& json);
    boost::json::object ToJson() const;
};

// When a bot shows an emoji, and which.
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
