#include "core/config/RemoteConfigurationUtil.h"

#include "core/logging/Logger.h"
#include "core/util/SimpleJson.h"
#include "platform/data/JsonText.h"

namespace Utils {

bool InboxPopupConfiguration::IsOpenAt(Marrowvale::DateTime now) const {
    const auto starts = Starts.empty() ? Marrowvale::DateTime::min() : Marrowvale::ParseDateTime(Starts);
    const auto ends = Ends.empty() ? Marrowvale::DateTime::max() : Marrowvale::ParseDateTime(Ends);
    if (!starts || !ends) {
        Logger::LogError("The popup {MessageId} has an invalid date: {Starts}, {Ends}", MessageId, Starts, Ends);
        return false;
    }
    return *starts <= now && now <= *ends;
}

std::optional<RemoteConfigurationUtil> RemoteConfigurationUtil::FromJson(const boost::json::value& payload) {
    RemoteConfigurationUtil configuration;
    try {
        configuration = Convert<RemoteConfigurationUtil>(payload);
    } catch (const Platform::DataError& error) {
        Logger::LogError(error, "The remote configuration in the login reply is invalid, and is ignored");
        return std::nullopt;
    }
    configuration.rawPayload = Platform::Json::Write(payload);
    return configuration;
}

}  // namespace Utils
