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

// Owns the objects that the entities and systems of one match world refer to. Destroyed after the game loop that runs
// the world.
struct MatchBelongings {
    // Changes the step length of the whole process to that of this match, because the match's parameters depend on it.
    MatchBelongings(const MatchServices& services, const GameRemoteConfig& remoteConfig);
    MatchBelongings(const MatchBelongings&) = delete;
    ~MatchBelongings();

    // Creates an object that lives as long as the match world. Objects that were created later are destroyed first.
    template <class T, class... Args>
    T& Create(Args&&... args) {
        auto made = std::make_shared<T>(std::forward<Args>(args)...);
        T& object = *made;
        kept.push_back(std::move(made));
        return object;
    }
    // Destroys the scene object when the match ends, no matter which scene or parent the object is in.
    Platform::SceneObject& Own(Platform::SceneObject& object) {
        destructionPool.push_back(&object);
        return object;
    }
    Platform::SceneObject& CreateObject(std::string name) {
        return Own(services.engine.scenes.Create(std::move(name)));
    }

    std::shared_ptr<void> session;  // keeps the match's session alive; null if the session has another owner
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

// Gives the match a second world, in which it simulates how a player could receive the incoming ball. This world is
// reset after each use, so that matches with the same parameters can share it.
void CreateLookAhead(MatchBelongings& belongings);

}  // namespace Gameplay
