#include "metagame/clients/account/GameplayTutorialClient.h"

#include "core/util/SimpleJson.h"
#include "metagame/caches/CacheCollection.h"

namespace Metagame {

using boost::json::object;
using TutorialUtils::GameplayScoreTutorial;

namespace {

constexpr const char* Route = "metagame.playerHandler.finishTutorialStep";
constexpr int32_t ScoreTutorialEnd = 3;

}  // namespace

object GameplayTutorialClient::Finish(const std::string& id, int32_t step) {
    Tutorials().SetTutorialStep(id, step + 1);
    return {{"id", id}, {"step", step + 1}};
}

object GameplayTutorialClient::Finish(const std::string& id, int32_t step, bool useGems) {
    object body = Finish(id, step);
    body["useGem"] = useGems;
    return body;
}

void GameplayTutorialClient::FinishTutorialStep(const std::string& id, int32_t step, Success<> success) {
    Send(Route, Finish(id, step), Ignore, std::move(success));
}

void GameplayTutorialClient::FinishTutorialStepWithReward(const std::string& id, int32_t step, OnPrize success,
                                                          bool useGems) {
    Send(
        Route, Finish(id, step, useGems),
        [](ClientServices&, const object& payload) {
            const auto get = [&](const char* key) { return Utils::Get<int32_t>(payload, key); };
            return Server::TutorialPrize{get("trophies"), get("hardCurrency"), get("softCurrency")};
        },
        std::move(success));
}

void GameplayTutorialClient::FinishTutorialStepWithReply(const std::string& id, int32_t step, OnReply success,
                                                         bool useGems) {
    Send(Route, Finish(id, step, useGems), Payload, std::move(success));
}

void GameplayTutorialClient::FinishScoreTutorialStep(int32_t step) {
    if (step == ScoreTutorialEnd) return;
    Tutorials().SetLocalTutorialStep(GameplayScoreTutorial, step + 1);
    if (GetTutorialStep(GameplayScoreTutorial) <= step) FinishTutorialStep(GameplayScoreTutorial, step);
    if (step + 1 == ScoreTutorialEnd) Caches().PlayerCache.SetHasSeenScoreTutorial(true);
}

void GameplayTutorialClient::FinishScoreTutorial() {
    if (FinishedTutorial(GameplayScoreTutorial)) return;
    Tutorials().SetLocalTutorialStep(GameplayScoreTutorial, ScoreTutorialEnd);
    FinishTutorialStep(GameplayScoreTutorial, ScoreTutorialEnd - 1);
    Caches().PlayerCache.SetHasSeenScoreTutorial(true);
}

PlayerTutorialCache& GameplayTutorialClient::Tutorials() const { return Caches().TutorialCache; }

}  // namespace Metagame
