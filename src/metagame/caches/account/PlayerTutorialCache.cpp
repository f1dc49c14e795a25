/*
 * Tracks the player's step in each tutorial, and derives from it whether the onboarding is
 * finished. UpdateCache rebuilds both lists from the back-end's JSON, and the setters then change
 * single records. The queries combine a record's step with its active flag, and a tutorial without
 * a record counts as inactive.
 */
#include "metagame/caches/account/PlayerTutorialCache.h"

#include <algorithm>

#include "core/util/SimpleJson.h"

namespace Metagame {

using boost::json::object;

namespace {

constexpr Tutorials OnboardingOrder[] = {Tutorials::GAMEPLAY_STARTUP_TUTORIAL};

}  // namespace

std::string TutorialUtils::GetTutorialId(Tutorials tutorial) {
    switch (tutorial) {
        case Tutorials::GAMEPLAY_STARTUP_TUTORIAL: return GameplayStartupTutorial;
        case Tutorials::GAMEPLAY_MATCH_TUTORIAL: return GameplayMatchTutorial;
        case Tutorials::GAMEPLAY_SCORE_TUTORIAL: return GameplayScoreTutorial;
        default: return "unknown";
    }
}

// Creates a missing record as active at step 0. The step getters use this function too, so just
// reading a step can turn an unknown tutorial into an active one.
TutorialData& PlayerTutorialCache::RecordOf(Records& records, const std::string& id) {
    std::shared_ptr<TutorialData>& record = records[id];
    if (!record) record = std::make_shared<TutorialData>(TutorialData{0, true});
    return *record;
}

void PlayerTutorialCache::UpdateCache(const boost::json::value& data) {
    tutorials.clear();
    localTutorials.clear();
    // Creates the onboarding records before reading the JSON, which may lack them. Without a
    // record, the tutorial would be inactive, HasFinishedTutorial would return true, and a new
    // player would skip the onboarding.
    for (const Tutorials tutorial : OnboardingOrder) RecordOf(tutorials, TutorialUtils::GetTutorialId(tutorial));
    for (const auto& member : Utils::Convert<object>(data)) {
        const auto step = Utils::Get<int32_t>(Utils::Convert<object>(member.value()), "step");
        const auto record = std::make_shared<TutorialData>(TutorialData{step, true});
        // Both lists get the same pointer, so a step set through one is visible through the other.
        tutorials[member.key()] = record;
        localTutorials[member.key()] = record;
    }
}

int32_t PlayerTutorialCache::GetLastStep(const std::string& id) const {
    if (id == TutorialUtils::GameplayStartupTutorial || id == TutorialUtils::GameplayScoreTutorial) return 3;
    return id == TutorialUtils::GameplayMatchTutorial ? 1 : 0;
}

bool PlayerTutorialCache::IsTutorialDone(const std::string& id) const {
    const auto* record = tutorials.Find(id);
    // The step must match exactly: the startup tutorial is done at step 3, but not at step 2.
    return record && (*record)->Step == GetLastStep(id);
}

TutorialData PlayerTutorialCache::GetTutorialData(const std::string& id) const {
    const auto* record = tutorials.Find(id);
    return record ? **record : TutorialData();
}

bool PlayerTutorialCache::IsTutorialCompleted(Tutorials tutorial) const {
    return IsTutorialActive(TutorialUtils::GetTutorialId(tutorial)) && IsTutorialDone(tutorial);
}

// An inactive tutorial counts as finished here, while IsTutorialCompleted returns false for it.
bool PlayerTutorialCache::HasFinishedTutorial(std::span<const Tutorials> wanted) const {
    return std::ranges::all_of(wanted, [&](Tutorials tutorial) {
        return !IsTutorialActive(TutorialUtils::GetTutorialId(tutorial)) || IsTutorialDone(tutorial);
    });
}

bool PlayerTutorialCache::HasFinishedTutorial() const { return HasFinishedTutorial(OnboardingOrder); }

Tutorials PlayerTutorialCache::GetCurrentTutorial() const {
    const auto current = std::ranges::find_if(OnboardingOrder, [&](Tutorials tutorial) {
        return IsTutorialActive(TutorialUtils::GetTutorialId(tutorial)) && !IsTutorialDone(tutorial);
    });
    return current == std::end(OnboardingOrder) ? Tutorials::FINISHED_ONBOARDING : *current;
}

void PlayerTutorialCache::SetTutorialActiveState(const std::string& id, bool isActive) {
    if (const auto* record = tutorials.Find(id)) (*record)->Active = isActive;
}

}  // namespace Metagame
