#pragma once

#include "court/match/practice/Onboarding.h"
#include "match/building/MatchManager.h"
#include "metagame/caches/account/PlayerMatchProfile.h"
#include "metagame/clients/account/GameplayTutorialClient.h"

namespace Gameplay {

// Creates practice worlds. The caller must present the world's screen and start the world.
class PracticeManager {
public:
    // All references must outlive the manager and its worlds.
    struct Services {
        const MatchServices& match;
        const PracticeServices practice;
        const Metagame::IPlayerCacheReadonly& player;
        const Metagame::IPlayerInventoryCacheReadonly& inventory;
        Metagame::IGameplayTutorialClient& tutorials;
        const PresentationParts parts;  // show everything except the exercises themselves
    };
    explicit PracticeManager(Services services) : services(std::move(services)) {}

    // Continues the first tutorial where the player left off. Returns an empty match if the player has finished it.
    Server::GameMatch CreatePracticeOnboard(OnboardingMatch match) const;
    Server::GameMatch CreateOnboarding(OnboardingStart start, OnboardingMatch match) const;
    Server::GameMatch CreatePracticeTimeTrial(std::function<void()> exit) const;

    const Marrowvale::Localization& Texts() const { return services.practice.texts; }
    Analytics::IAppAnalytics& Analytics() const { return services.practice.analytics; }

private:
    Server::GameMatch Create(PresentationPart practice) const;

    const Services services;
};

}  // namespace Gameplay
