#include "core/config/EnvironmentData.h"

#include "core/config/BuildSettings.h"
#include "core/net/HttpClientUtil.h"

namespace Marrowvale {

EnvironmentData EnvironmentData::ProductionEnv(const BuildSettings& settings, std::string applicationVersion) {
    return {.Id = "prod",
            .MetagameUrl = settings.metagameUrl,
            .BundlesUrl = settings.bundlesUrl,
            .ReplayUrl = settings.replayUrl,
            .MailboxUrl = settings.mailboxUrl,
            .UseSsl = settings.metagameUseSsl,
            .ApplicationVersion = std::move(applicationVersion),
            .NakamaUseSsl = settings.socialUseSsl,
            .NakamaServerHost = settings.socialHost,
            .NakamaServerPort = settings.socialPort,
            .NakamaServerKey = settings.socialServerKey};
}

std::string EnvironmentData::ReplayFileUrl(std::string_view replayId) const {
    std::string name = Utils::EscapeUriData(replayId);
    if (!name.ends_with(".dkr")) name += ".dkr";
    return Utils::HttpClientUtil::GetUri(ReplayUrl, name);
}

}  // namespace Marrowvale
