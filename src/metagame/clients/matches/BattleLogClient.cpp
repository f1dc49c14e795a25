#include "metagame/clients/matches/BattleLogClient.h"

#include "core/logging/ExceptionReports.h"
#include "core/util/SimpleJson.h"
#include "metagame/caches/CacheCollection.h"

namespace Metagame {

using boost::json::object;

int BattleLogClient::GetBattleLogs(Success<const std::vector<BattleLogEntry>&> success, Failure failure) {
    if (!Caches().BattleLogCache.Expired()) {
        if (success) success(Caches().BattleLogCache.GetHistory());
        return -1;
    }
    return SendOffQueue(
        "metagame.matchHandler.matchHistory", object(),
        [](ClientServices& at, const object& payload) {
            at.caches->BattleLogCache.UpdateCache(payload);
            return at.caches->BattleLogCache.GetHistory();
        },
        std::move(success),
        IgnoreConnectionLoss([failure = std::move(failure)](const std::string& code, const object& reply) {
            Marrowvale::ReportError("[GetBattleLogs] " + code + " - " + Utils::GetWithDefault(reply, "msg", ""));
            if (failure) failure(code, reply);
        }),
        RetryAfterReconnect());
}

}  // namespace Metagame
