/*
 * Fills the member lists of two target groups and connects them to players and court corners. The
 * setters go through At(), which creates the default list on first use, so they can be called in
 * any order.
 */
#include "court/presentation/cameras/shots/CourtTargetGroups.h"

#include "core/util/NumberText.h"

namespace Gameplay {

using Platform::TargetGroup;

namespace {

std::string TargetAttributesString(const TargetGroup::Member& member) {
    const auto number = [](float value) { return Utils::FormatNumber(value, {.mostDecimals = 3}); };
    return (member.target ? member.target->name : "null") + ", w:" + number(member.weight) +
           ", r:" + number(member.radius);
}

}  // namespace

// A list that already has members is used as it is, so it must have an entry for every Index
// value.
TargetGroup::Member& WholeCourtInterestTargetGroup::At(Index index) {
    if (members.empty()) {
        // The entries follow the order of Index: both players start with 1.5, the top corners with
        // 1.0 and the bottom corners with 0.6.
        members = {{{}, 1.5f, 0.5f}, {{}, 1.5f}, {{}, 1.0f}, {{}, 1.0f}, {{}, 0.6f}, {{}, 0.6f}};
    }
    return members[index];
}

// Stores the corner objects and not their coordinates, so a later UpdatePositions() on the holder
// needs no new call here.
void WholeCourtInterestTargetGroup::SetCourtInterestPoints(const CourtInterestPointsHolder& points) {
    At(RightTop).target = &points.RightTop();
    At(LeftTop).target = &points.LeftTop();
    At(LeftBottom).target = &points.LeftBottom();
    At(RightBottom).target = &points.RightBottom();
}

void WholeCourtInterestTargetGroup::SetCourtTargetRadius(const std::function<float(const Member&)>& radius) {
    // Players are left out, so their radii keep their values.
    for (const Index index : {RightTop, LeftTop, LeftBottom, RightBottom}) {
        Member& corner = At(index);
        corner.radius = radius(corner);
    }
}

std::string WholeCourtInterestTargetGroup::ToString() const {
    // This method is const and can't create the defaults through At(), so it has to handle an
    // empty list itself.
    if (members.empty()) return "targets not set!";
    // The titles are matched to members by position, so they must stay in the order of Index.
    static constexpr const char* Titles[Size] = {
        "player: ", " / opponent: ", " / right top: ", " / left top: ", " / left bottom: ", " / right bottom: "};
    std::string text;
    for (size_t i = 0; i < Size; ++i) text += Titles[i] + TargetAttributesString(members[i]);
    return text;
}

TargetGroup::Member& OppositeCourtInterestTargetGroup::At(Index index) {
    // Only the opponent gets a value of its own here; the four corners keep the defaults of
    // Member.
    if (members.empty()) members = {{{}, 1.5f}, {}, {}, {}, {}};
    return members[index];
}

void OppositeCourtInterestTargetGroup::SetCourtInterestPoints(const CourtInterestPointsHolder& points) {
    At(RightTop).target = &points.RightTop();
    At(LeftTop).target = &points.LeftTop();
    At(LeftBottom).target = &points.LeftBottom();
    At(RightBottom).target = &points.RightBottom();
}

}  // namespace Gameplay
