#pragma once

#include <functional>
#include <string>

#include "court/presentation/cameras/shots/CourtInterestPointsHolder.h"
#include "stage/cameras/TargetGroup.h"

namespace Gameplay {

// The objects that a camera shot keeps in view: both players and the corners of the court.
class WholeCourtInterestTargetGroup final : public Platform::TargetGroup {
public:
    enum Index : size_t { Player, Opponent, RightTop, LeftTop, LeftBottom, RightBottom, Size };

    void SetLocalPlayer(Platform::SceneObject& player) { At(Player).target = &player; }
    void SetOpponentTransform(Platform::SceneObject& opponent) { At(Opponent).target = &opponent; }
    void SetCourtInterestPoints(const CourtInterestPointsHolder& points);
    // Sets how much room the camera leaves around each corner of the court. Calls `radius` once for each corner to get
    // this distance.
    void SetCourtTargetRadius(const std::function<float(const Member&)>& radius);

    // Describes all members, for debugging.
    std::string ToString() const;

private:
    Member& At(Index index);
};

// Like WholeCourtInterestTargetGroup, but without the player whom the camera follows.
class OppositeCourtInterestTargetGroup final : public Platform::TargetGroup {
public:
    enum Index : size_t { Opponent, RightTop, LeftTop, LeftBottom, RightBottom, Size };

    void SetOpponentTransform(Platform::SceneObject& opponent) { At(Opponent).target = &opponent; }
    void SetCourtInterestPoints(const CourtInterestPointsHolder& points);

private:
    Member& At(Index index);
};

}  // namespace Gameplay
