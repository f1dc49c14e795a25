#pragma once

#include "gameplay/simulation/court/ECSRules.h"
#include "gameplay/simulation/court/ServeRules.h"

namespace Gameplay {

inline ECSRules RulesWith(std::unique_ptr<IServeRule> server, const TennisCourtPropertiesAsset& court, int32_t points) {
    return {points,
            std::move(server),
            std::make_shared<AdDeuceServeSideRule>(),
            std::make_shared<FixedCourtSideRule>(),
            court,
            true};
}

// Returns match rules under which player 1 always serves.
inline ECSRules OneServes(const TennisCourtPropertiesAsset& court, int32_t points = 4) {
    return RulesWith(std::make_unique<FixedServer>(1, Team::A), court, points);
}

// Returns match rules under which player 1 serves the first point. After that, the serve changes every two points.
inline ECSRules BothServe(const TennisCourtPropertiesAsset& court, int32_t points) {
    const std::vector<TeamMember> order{{2, Team::B}, {1, Team::A}};
    return RulesWith(std::make_unique<FixedAlternatedServer>(0, 0, 0, order), court, points);
}

}  // namespace Gameplay
