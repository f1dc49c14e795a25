#pragma once

#include "court/match/practice/Onboarding.h"
#include "match/building/MatchManager.h"
#include "metagame/caches/account/PlayerMatchProfile.h"
#include "metagame/clients/account/GameplayTutorialClient.h"

namespace Gameplay {

// Opens worlds in which the player practises. They come back at rest, with a screen that nobody has presented yet.
class PracticeManager {
public:
    // What is given by reference outlives the manager and its worlds.
    struct Services {
        const MatchServices& match;
        const PracticeServices practice;
        const Metagame::IPlayerCacheReadonly& player;
        const Metagame::IPlayerInventoryCacheReadonly& inventory;
        Metagame::IGameplayTutorialClient& tutorials;
        const PresentationParts parts;  // of what is seen and heard besides the practice
    };
    explicit PracticeManager(Services services) : services(std::move(services)) {}

    // Goes on with the first lessons where the player left off; no world once they are behind him.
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
