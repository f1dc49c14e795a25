#pragma once

#include <memory>
#include <span>

#include "core/util/OrderedMap.h"
#include "metagame/caches/MetagameCache.h"

namespace Metagame {

enum class Tutorials : int32_t {
    GAMEPLAY_STARTUP_TUTORIAL,
    GAMEPLAY_MATCH_TUTORIAL,
    FINISHED_ONBOARDING,
    GAMEPLAY_SCORE_TUTORIAL,
};

// Where a tutorial match takes place.
struct TutorialStageInfo {
    std::string TourId = "Tour1";
    int32_t TourNumber = 1;
    std::string SceneName = "Seaside";
};

namespace TutorialUtils {

inline constexpr const char* GameplayStartupTutorial = "gameplay_startup_tutorial";
inline constexpr const char* GameplayMatchTutorial = "gameplay_match_tutorial";
inline constexpr const char* GameplayScoreTutorial = "gameplay_score_tutorial";

// Returns the back-end's id for a tutorial.
std::string GetTutorialId(Tutorials tutorial);

inline const TutorialStageInfo OnboardTutorialInfo, ConsumablesTutorialInfo, ScoreTutorialInfo;
inline constexpr bool IsDynamicTutorial = false;
// Whether to show a hint when the player hits the ball out of bounds. Turned off when the tutorial's first match
// begins.
inline bool IsWin6PointsStep = true;

}  // namespace TutorialUtils

struct TutorialData {
    int32_t Step = 0;     // number of steps that the player has finished
    bool Active = false;  // false if the player skips this tutorial
};

// The player's progress in the tutorials. Changes don't notify observers.
class IPlayerTutorialCacheReadonly : public ICacheDelegate<IPlayerTutorialCacheReadonly> {
public:
    virtual bool ShouldPlayOnboard() const = 0;
    virtual Tutorials GetCurrentTutorial() const = 0;
    virtual bool IsTutorialCompleted(Tutorials tutorial) const = 0;
    virtual bool HasFinishedTutorial() const = 0;  // whether the player has finished the onboarding
    virtual int32_t GetLocalTutorialStep(Tutorials tutorial) = 0;
    virtual void SetTutorialActiveState(const std::string& id, bool isActive) = 0;

    // These two flags are kept only in memory, and never sent to the back-end.
    bool LostTutorialMatch = false;
    bool ReceivedTutorialConsumable = false;
};

// Keeps two lists: `tutorials` contains the progress that the back-end knows, and `localTutorials` the progress on this
// device. They can differ only for tutorials that weren't in the back-end's last update, because both lists share the
// same objects for all others.
class PlayerTutorialCache : public MetagameCache<IPlayerTutorialCacheReadonly> {
public:
    void UpdateCache(const boost::json::value& data) override;

    virtual bool IsTutorialDone(const std::string& id) const;
    bool IsTutorialDone(Tutorials tutorial) const { return IsTutorialDone(TutorialUtils::GetTutorialId(tutorial)); }
    bool ShouldPlayOnboard() const override { return !HasFinishedTutorial(); }
    virtual int32_t GetLastStep(const std::string& id) const;
    Tutorials GetCurrentTutorial() const override;

    void SetTutorialStep(const std::string& id, int32_t step) { RecordOf(tutorials, id).Step = step; }
    int32_t GetTutorialStep(const std::string& id) { return RecordOf(tutorials, id).Step; }
    void SetLocalTutorialStep(const std::string& id, int32_t step) { RecordOf(localTutorials, id).Step = step; }
    int32_t GetLocalTutorialStep(Tutorials tutorial) override {
        return RecordOf(localTutorials, TutorialUtils::GetTutorialId(tutorial)).Step;
    }
    TutorialData GetTutorialData(const std::string& id) const;
    bool IsTutorialActive(const std::string& id) const { return GetTutorialData(id).Active; }
    bool IsTutorialCompleted(Tutorials tutorial) const override;
    bool HasFinishedTutorial(std::span<const Tutorials> tutorials) const;
    bool HasFinishedTutorial() const override;
    bool IsScoreTutorialPending() { return GetTutorialStep(TutorialUtils::GameplayScoreTutorial) != 3; }
    void SetTutorialActiveState(const std::string& id, bool isActive) override;

private:
    using Records = Utils::OrderedMap<std::string, std::shared_ptr<TutorialData>>;
    static TutorialData& RecordOf(Records& records, const std::string& id);

    Records tutorials;
    Records localTutorials;
};

}  // namespace Metagame
