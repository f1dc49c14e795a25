#pragma once

#include <functional>
#include <string>

#include "court/presentation/cameras/shots/CourtInterestPointsHolder.h"
#include "stage/cameras/TargetGroup.h"

namespace Gameplay {

// Both players and the corners of the court: what a camera frames.
class WholeCourtInterestTargetGroup final : public Platform::TargetGroup {
public:
    enum Index : size_t { Player, Opponent, RightTop, LeftTop, LeftBottom, RightBottom, Size };

    void SetLocalPlayer(Platform::SceneObject& player) { At(Player).target = &player; }
    void SetOpponentTransform(Platform::SceneObject& opponent) { At(Opponent).target = &opponent; }
    void SetCourtInterestPoints(const CourtInterestPointsHolder& points);
    // Asks for each corner how much room it needs around it.
    void SetCourtTargetRadius(const std::function<float(const Member&)>& radius);

    // For whoever looks for a fault.
    std::string ToString() const;

private:
    Member& At(Index index);
};

// The opponent and the corners: what lies before the player.
class OppositeCourtInterestTargetGroup final : public Platform::TargetGroup {
public:
    enum Index : size_t { Opponent, RightTop, LeftTop, LeftBottom, RightBottom, Size };

    void SetOpponentTransform(Platform::SceneObject& opponent) { At(Opponent).target = &opponent; }
    void SetCourtInterestPoints(const CourtInterestPointsHolder& points);

private:
    Member& At(Index index);
};

}  // namespace Gameplay
