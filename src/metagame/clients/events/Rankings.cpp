#include "metagame/clients/events/Rankings.h"

#include "core/logging/Logger.h"
#include "core/util/SimpleJson.h"
#include "model/leagues/PlayerLeague.h"

namespace Metagame {

using Utils::Get;
using Utils::GetWithDefault;

LeaguePlayerEntry ReadLeaguePlayer(const boost::json::object& json, const std::string& playersPublicId) {
    const auto publicId = Get<std::string>(json, "publicId");
    return {.PublicId = publicId,
            .Name = Get<std::string>(json, "name"),
            .Rank = Get<int32_t>(json, "rank"),
            .Earnings = Get<int32_t>(json, "earnings"),
            .IsPlayer = publicId == playersPublicId,
            .ProviderUserPicUrl = GetWithDefault(json, "providerUserPicURL", ""),
            .RegionFlag = GetWithDefault(json, "regionFlag", ""),
            .Gems = GetWithDefault(json, "hardCurrency", std::optional<int32_t>())};
}

Failure LogRankingFailure(Success<> failure) {
    return [failure = std::move(failure)](const std::string& code, const boost::json::object& reply) {
        Logger::LogError("msg: {msg}. errorCode: {errorCode}", GetWithDefault(reply, "msg", ""), code);
        if (failure) failure();
    };
}

}  // namespace Metagame
