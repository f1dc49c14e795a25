#include "metagame/clients/matches/MatchSeeker.h"

#include "core/net/PitayaCodes.h"
#include "core/util/SimpleJson.h"
#include "metagame/caches/CacheCollection.h"
#include "platform/scene/WhileAlive.h"

namespace Metagame {

using boost::json::object;
using Platform::WhileAlive;
using Utils::GetWithDefault;

namespace {

int64_t SecondsToWait(const object& reply) {
    const object* payload = Utils::FindObject(reply, "payload");
    return payload ? GetWithDefault<int64_t>(*payload, "secondsToWait", 0) : 0;
}

}  // namespace

void MatchSeeker::Await(TourOf tourOf, bool suggestConsumable, OnMatchFound onMatchFound, OnFailure failure) {
    matchFound = services->connection.Subscribe(foundRoute, [=, this](const object& push) {
        const Failure fail = [failure](const std::string& code, const object& reply) {
            if (failure) failure(code, GetWithDefault(reply, "msg", ""));
        };
        EndWaiting();
        const std::string code = GetWithDefault(push, "code", "");
        if (!Server::PitayaCodes::Is(code, 200) && !Server::PitayaCodes::Is(code, 201)) return fail(code, push);
        const auto read = [tourOf, suggestConsumable](ClientServices& at, const object& found) {
            return FoundMatch::FromJson(at, found, tourOf(found), suggestConsumable);
        };
        const Success<FoundMatch&> tell = WhileAlive(this, [onMatchFound](FoundMatch& found) {
            if (onMatchFound) onMatchFound(found.match, std::move(found.client), found.remoteConfig);
        });
        Reader(foundRoute, read, tell, fail)(push);
    });
}

float MatchSeeker::EstimatedTime(ClientServices&, const object& payload) {
    return GetWithDefault(payload, "estimatedTime", 0.0f);
}

Failure MatchSeeker::EndingWith(OnFailure failure) {
    return WhileAlive(this, [this, failure = std::move(failure)](const std::string& code, const object& reply) {
        EndWaiting();
        StoreMatchCooldown(Caches(), reply);
        if (failure) failure(code, GetWithDefault(reply, "msg", ""));
    });
}

BackendClient::Options MatchSeeker::SearchRequestOptions() {
    const Options options = RetryAfterReconnect(ErrorHandlingStrategy::Abort);
    return {.CustomErrorHandlingStrategy = [usual = options.CustomErrorHandlingStrategy](const std::string& message,
                                                                                         const std::string& code,
                                                                                         const object& reply) {
        return SecondsToWait(reply) > 0 ? ErrorHandlingStrategy::None : usual(message, code, reply);
    }};
}

void MatchSeeker::StoreMatchCooldown(CacheCollection& caches, const object& reply) {
    caches.PlayerCache.SetMayPlayAt(caches.Clock.Now() + SecondsToWait(reply));
}

void MatchSeeker::Cancel(const char* route, object body, std::function<void()> success, OnCancelFailed failure) {
    Send(route, std::move(body), Ignore,
         Success<>(WhileAlive(this,
                              [this, success = std::move(success)] {
                                  EndWaiting();
                                  if (success) success();
                              })),
         [failure = std::move(failure)](const std::string& code, const object&) {
             if (failure) failure(code);
         },
         {.ErrorHandlingStrategy = ErrorHandlingStrategy::None});
}

}  // namespace Metagame
