#pragma once

#include "court/modes/practice/PracticeWorld.h"

namespace Gameplay {

// Tells the player that a tutorial match comes next. When the player continues, calls a callback that leaves the
// practice world and starts the match.
class ECSPracticeFakeMatchBeginSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSPracticeFakeMatchBeginSystem(const PracticeWorld& world);
    void Execute() override;

private:
    void AnnounceFullMatch(std::function<void()> begin) const;
    void AnnounceShortMatch(int32_t pointsToWin, std::function<void()> begin) const;

    const PracticeWorld world;
    const Ecs::Group<GameStateEntity>& starting;
};

}  // namespace Gameplay
