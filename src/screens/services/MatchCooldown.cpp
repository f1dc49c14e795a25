#include "screens/services/MatchCooldown.h"

#include "metagame/caches/CacheCollection.h"
#include "model/text/MetagameUtil.h"

namespace Marrowvale {

std::optional<std::string> RemainingMatchCooldown(const ScreenServices& services) {
    const std::chrono::seconds pause(services.caches.PlayerCache.MayPlayAt() - services.caches.Clock.Now());
    if (pause.count() <= 0) return std::nullopt;
    return Metagame::MetagameUtil::TimeToWait(pause, services.texts);
}

}  // namespace Marrowvale
