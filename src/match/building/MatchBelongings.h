#pragma once

#include <memory>
#include <vector>

#include "gameplay/simulation/court/ECSBotRules.h"
#include "gameplay/simulation/court/ECSRules.h"
#include "gameplay/simulation/receive/ReceiveStrategyWrapper.h"
#include "gameplay/simulation/tuning/GameRemoteConfig.h"
#include "gameplay/simulation/tuning/MatchAssets.h"
#include "match/building/MatchServices.h"
#include "match/data/MatchData.h"
#include "model/bots/BotProfile.h"
#include "platform/scene/Scene.h"

namespace Gameplay {

// What the entities and systems of one match world refer to. It ends with the loop that runs them.
struct MatchBelongings {
    // Gives the process the match's step, which its tuning is then made for.
    MatchBelongings(const MatchServices& services, const GameRemoteConfig& remoteConfig);
    MatchBelongings(const MatchBelongings&) = delete;
    ~MatchBelongings();

    // Makes something that the world refers to. It ends with the world, behind what was made later.
    template <class T, class... Args>
    T& Keep(Args&&... args) {
        auto made = std::make_shared<T>(std::forward<Args>(args)...);
        T& object = *made;
        kept.push_back(std::move(made));
        return object;
    }
    // A scene object that belongs to the match and goes with it, wherever it stands.
    Platform::SceneObject& Own(Platform::SceneObject& object) {
        destructionPool.push_back(&object);
        return object;
    }
    Platform::SceneObject& CreateObject(std::string name) {
        return Own(services.engine.scenes.Create(std::move(name)));
    }

    std::shared_ptr<void> session;  // whoever serves the match, when he lives no longer than it does
    const MatchServices services;
    const GameRemoteConfig remoteConfig;
    std::unique_ptr<MatchAssets> assets;
    std::unique_ptr<ECSRules> rules;
    std::unique_ptr<ECSBotRules> botRules;
    std::vector<std::unique_ptr<Metagame::GameplayAttributes>> attributes;
    std::vector<std::shared_ptr<Metagame::BotProfile>> bots;
    std::shared_ptr<ReceiveStrategyWrapper> lookAhead;

private:
    std::vector<std::shared_ptr<void>> kept;
    std::vector<Platform::Ref<Platform::SceneObject>> destructionPool;
};

// Gives the match the world in which receivers look ahead. It is empty between two uses, so all matches of a program
// that are played with the same tuning have the same one.
void CreateLookAhead(MatchBelongings& belongings);

}  // namespace Gameplay
