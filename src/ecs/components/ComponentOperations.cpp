// Implements the functions that ecs/catalogue declares as operations of components.

#include <cstdio>
#include <limits>

#include "ecs/generated/GameContext.h"
#include "ecs/generated/components/bullseye.h"
#include "ecs/generated/components/core.h"
#include "ecs/generated/components/flight.h"
#include "ecs/generated/components/hud.h"
#include "ecs/generated/components/input.h"
#include "ecs/generated/components/movement.h"
#include "ecs/generated/components/practice.h"
#include "ecs/generated/components/rules.h"
#include "flight/CourtTerrainPropertiesAsset.h"
#include "flight/FixedStep.h"
#include "platform/random/SeededRandom.h"
#include "platform/scene/SceneObject.h"

namespace Gameplay {

namespace {

// Writes the fields of a component as text for logs, such as "BallId: 1, SwipeLength: 0.5".
class FieldList {
public:
    // Describe calls the overload that fits each field's type, so a component passed to ListFields
    // needs a fitting overload for each of its fields.
    void operator()(const char* name, float value) { Add(name, Number(value)); }
    void operator()(const char* name, int32_t value) { Add(name, std::to_string(value)); }
    void operator()(const char* name, Platform::Vector3 value) { Add(name, Text(value)); }

    static std::string Number(float value) {
        // With %g, a value keeps six significant digits: 0.5 gives "0.5" and 1234567 gives
        // "1.23457e+06".
        char text[32];
        std::snprintf(text, sizeof text, "%g", value);
        return text;
    }
    static std::string Text(Platform::Vector3 value) {
        char text[96];
        std::snprintf(text, sizeof text, "(%.2f, %.2f, %.2f)", value.x, value.y, value.z);
        return text;
    }

    std::string text;

private:
    void Add(const char* name, const std::string& value) {
        if (!text.empty()) text += ", ";
        text += name;
        text += ": " + value;
    }
};

template <class Component>
std::string ListFields(const Component& component) {
    // Describe has to call this very object. If it took the callback by value, a copy would gather
    // the text and `list.text` would stay empty.
    FieldList list;
    Component::Describe(component, list);
    return list.text;
}

}  // namespace

// These five functions go through Properties, so it must refer to an object before they are
// called. The setters change that object, not a field of the component.
Platform::Vector3 ECSCourtTerrainComponent::TerminalVelocity() const { return Properties->TerminalVelocity(); }
void ECSCourtTerrainComponent::SetTerminalVelocity(Platform::Vector3 value) { Properties->SetTerminalVelocity(value); }
float ECSCourtTerrainComponent::RecoverTimeMultiplier() const { return Properties->RecoverTimeMultiplier(); }
void ECSCourtTerrainComponent::SetRecoverTimeMultiplier(float value) { Properties->SetRecoverTimeMultiplier(value); }
Platform::Vector3 ECSCourtTerrainComponent::GetRestitution(float yVelBeforeContact) const {
    return Properties->GetRestitution(yVelBeforeContact);
}

// The parameter's type is written as Gameplay::Team, because the class also has a field named
// Team. Team::None gives B, as A does.
Team ECSTeamComponent::GetOpponentTeam(Gameplay::Team team) { return team == Team::B ? Team::A : Team::B; }
Team ECSTeamComponent::GetOpponentTeam() const { return GetOpponentTeam(Team); }

float ECSTimeScaleComponent::unscaledFixedDeltaTime() const { return FixedStep::Seconds(); }
float ECSTimeScaleComponent::scaledFixedDeltaTime() const { return FixedStep::Seconds() * Factor; }

// Any value other than A selects the score of team B, even Team::None.
int32_t ECSScoreComponent::GetTeamScore(Gameplay::Team team) const { return team == Team::A ? ScoreTeamA : ScoreTeamB; }
int32_t ECSScoreComponent::GetOpponentTeamScore(Gameplay::Team myTeam) const {
    return myTeam == Team::A ? ScoreTeamB : ScoreTeamA;
}
bool ECSScoreComponent::IsGame(int32_t pointsToWinGame) const {
    // One point more than pointsToWinGame wins with any lead. At exactly pointsToWinGame, the lead
    // must be at least two. With 7 points to win, 7:5 and 8:7 end the game, but 7:6 doesn't.
    if (ScoreTeamA == pointsToWinGame + 1 || ScoreTeamB == pointsToWinGame + 1) return true;
    const int32_t lead = ScoreTeamA - ScoreTeamB;
    return (ScoreTeamA == pointsToWinGame || ScoreTeamB == pointsToWinGame) && (lead > 1 || lead < -1);
}

float ECSMovementComponent::TimeToReachParametricTarget() const {
    // This is the time for a straight path at constant speed. It's finite only if Speed isn't
    // zero.
    return Distance(TargetPosition, ParametricInitialPosition) / Speed;
}

float ECSConsumableCriticalLowStaminaComponent::GetPowerBonus(int32_t randomCount) const {
    float draw = 0.0f;
    // The loop includes randomCount itself, so the largest int32_t is excluded, because `i` would
    // overflow. For excluded counts, `draw` stays 0, which is below any positive CriticalChance.
    if (randomCount >= 0 && randomCount < std::numeric_limits<int32_t>::max()) {
        // Starting again from Seed makes the result depend only on the component and randomCount.
        // A randomCount of 2 draws three numbers and uses the third.
        Platform::SeededRandom random(Seed);
        for (int32_t i = 0; i <= randomCount; ++i) draw = static_cast<float>(random.NextDouble());
    }
    return draw < CriticalChance ? PowerMultiplier : 1.0f;
}

void ECSFlightStateComponent::GenerateTrajectory() {
    Trajectory1.emplace(NetHeight, InitialPosition, InitialVelocity, Restitution, BallParameters, CollisionParameters,
                        Constants, NetMeshBounds);
}
// Throws a std::bad_optional_access until GenerateTrajectory has run. IsLet, CrossNet and ToString
// get the trajectory here, so they throw as well.
const NewTennisBallTrajectory& ECSFlightStateComponent::Trajectory() const { return Trajectory1.value(); }
bool ECSFlightStateComponent::IsLet() const { return Trajectory().IsLet(); }
bool ECSFlightStateComponent::CrossNet() const { return Trajectory().CrossNet(); }
ECSFlightStateComponent ECSFlightStateComponent::Copy() const { return *this; }
std::string ECSFlightStateComponent::ToString() const {
    const NewTennisBallTrajectory& flight = Trajectory();
    const auto yes = [](bool value) { return value ? "True" : "False"; };
    return "[FlightStateComponent] InitialPosition " + FieldList::Text(InitialPosition) + ", InitialVelocity " +
           FieldList::Text(InitialVelocity) + ", Restitution " + FieldList::Text(Restitution) + ", Power " +
           FieldList::Number(Constants.Power) + ", NetHeight " + FieldList::Number(NetHeight) + ", ClearsNet " +
           yes(flight.ClearsNet()) + ", CrossNet " + yes(CrossNet()) + ", CrossNetTime " +
           FieldList::Number(flight.CrossNetTime()) + ", IsLet " + yes(IsLet());
}

std::string ECSStrokeInfoComponent::ToString() const { return ListFields(*this); }
std::string ECSStrokeInputComponent::ToString() const { return ListFields(*this); }

void ECSStrokeInputComponent::CheckStrokeInputComponent() {
    for (float* axis : {&InitialVelocity.x, &InitialVelocity.y, &InitialVelocity.z}) {
        // Each axis is checked on its own, and only NaN is replaced. An infinite value stays.
        if (std::isnan(*axis)) *axis = 0.0f;
    }
}

void ECSTapToMoveVisualComponent::ScheduleTapToMove(GameEntity& hint) {
    constexpr int32_t DefaultDuration = 36000;
    constexpr int32_t DefaultCooldown = 720;
    ECSTapToMoveVisualComponent& component = hint.eCSTapToMoveVisual();
    // A scheduled hint starts out hidden. `Visual` may be empty, but the counters and flags are
    // set regardless.
    if (component.Visual) component.Visual->SetActive(false);
    component.TicksRemaining = DefaultDuration;
    component.TicksCooldown = DefaultCooldown;
    hint.setECSShowing(false);
    hint.setECSScheduled(true);
}

// The enumerators' values are the factors: 10 base points give 10 for Weak, 20 for Regular and 30
// for Strong.
int32_t ECSTargetHitEventComponent::GetTotalPoints() const { return BasePoints * static_cast<int32_t>(StrokeStrength); }

// The limit applies to the squared length, so positions closer than 0.00001 to the origin count as
// zero.
bool ECSBullseyeTargetPositionComponent::IsZero() const { return Position.SqrMagnitude() < 1e-10f; }

}  // namespace Gameplay
