/*
 * Copies the active cheat settings into a message for the match server. The stats override travels
 * as JSON text that combines the configured override with the ball height cheats.
 */
#include "net/client/CheatsApplier.h"

#include <boost/json/object.hpp>

#include "core/logging/Logger.h"
#include "platform/data/DataError.h"
#include "platform/data/JsonText.h"

namespace Metagame {

Server::GameplayFeaturesCheatMessage CheatsApplier::MakeMessage(std::string accessToken, std::string matchId,
                                                                std::string senderId) const {
    Server::GameplayFeaturesCheatMessage message;
    message.MatchId = std::move(matchId);
    message.AccessToken = std::move(accessToken);
    message.SenderId = std::move(senderId);
    message.HandicappedReach = configuration.HandicappedReach;
    // A ball height cheat alone also sets this flag, because its values are sent inside the
    // override text.
    message.StatsOverride = configuration.StatsOverride || configuration.BallHeightScoreCheat.HasCheat();
    if (message.StatsOverride) message.StatsOverrideInfo = GetStatsOverrideInfo();
    message.SlowdownFactor = configuration.CustomSlowdownFactor;
    return message;
}

std::string CheatsApplier::GetStatsOverrideInfo() const {
    // Stays empty if the override is off, can't be parsed or isn't a JSON object. The height
    // cheats are added afterwards, so they replace configured entries with the same key.
    boost::json::object info;
    if (configuration.StatsOverride) {
        try {
            const auto json = Platform::Json::Parse(configuration.StatsOverrideInfo);
            if (json.is_object()) info = json.get_object();
        } catch (const Platform::DataError& error) {
            Logger::LogError(error, "Ignoring the stats override because it is not valid JSON");
        }
    }
    const Gameplay::BallHeightScoreCheatInfo& height = configuration.BallHeightScoreCheat;
    if (height.AbsoluteHeightEnabled) info["enabledScoreByBallAbsoluteHeight"] = true;
    // An index of 0 or less is left out. The configured text {"a":1} with index 2 here becomes
    // {"a":1,"scoreByBallHeightCurveIndex":2}.
    if (height.ScoreByBallRelativeHeightCurveIndex > 0)
        info["scoreByBallHeightCurveIndex"] = height.ScoreByBallRelativeHeightCurveIndex;
    if (height.ScoreByBallAbsoluteHeightCurveIndex > 0)
        info["scoreByBallAbsoluteHeightCurveIndex"] = height.ScoreByBallAbsoluteHeightCurveIndex;
    return Platform::Json::Write(info);
}

}  // namespace Metagame
