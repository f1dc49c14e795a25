#pragma once

#include "ecs/components/StrokeType.h"

// Functions that test the flags of a stroke type.
namespace Gameplay::StrokeTypeExtensionUtil {

inline constexpr StrokeType DistanceBitmask =
    StrokeType::Body | StrokeType::Close | StrokeType::Optimal | StrokeType::Far | StrokeType::SuperFar;
inline constexpr StrokeType StrengthBitmask =
    StrokeType::Weak | StrokeType::Medium | StrokeType::Strong | StrokeType::SuperStrong;
inline constexpr StrokeType KindBitmask =
    StrokeType::Service | StrokeType::Smash | StrokeType::Ground | StrokeType::Volley;

constexpr bool HasAll(StrokeType type, StrokeType flags) { return (type & flags) == flags; }
constexpr bool HasAny(StrokeType type, StrokeType flags) { return (type & flags) != StrokeType::None; }

constexpr StrokeType FilterForStrokeType(StrokeType type) { return type & KindBitmask; }
constexpr StrokeType EraseStrokeStrength(StrokeType type) { return type & ~StrengthBitmask; }

constexpr bool IsForehand(StrokeType type) { return HasAll(type, StrokeType::Forehand); }
constexpr bool IsBackhand(StrokeType type) { return HasAll(type, StrokeType::Backhand); }
constexpr bool IsService(StrokeType type) { return HasAll(type, StrokeType::Service); }
constexpr bool IsSmash(StrokeType type) { return HasAll(type, StrokeType::Smash); }
constexpr bool IsForward(StrokeType type) { return HasAll(type, StrokeType::Forward); }
constexpr bool IsVolley(StrokeType type) { return HasAll(type, StrokeType::Volley); }

constexpr bool IsBody(StrokeType type) { return HasAll(type, StrokeType::Body); }
constexpr bool IsClose(StrokeType type) { return HasAll(type, StrokeType::Close); }
constexpr bool IsOptimal(StrokeType type) { return HasAll(type, StrokeType::Optimal); }
constexpr bool IsFar(StrokeType type) { return HasAll(type, StrokeType::Far); }
constexpr bool IsSuperFar(StrokeType type) { return HasAll(type, StrokeType::SuperFar); }
constexpr bool IsFarOrFurther(StrokeType type) { return HasAny(type, StrokeType::Far | StrokeType::SuperFar); }

constexpr bool IsWeak(StrokeType type) { return HasAll(type, StrokeType::Weak); }
constexpr bool IsMedium(StrokeType type) { return HasAll(type, StrokeType::Medium); }
constexpr bool IsStrong(StrokeType type) { return HasAll(type, StrokeType::Strong); }
constexpr bool IsSuperStrong(StrokeType type) { return HasAll(type, StrokeType::SuperStrong); }
constexpr bool IsStrongOrStronger(StrokeType type) {
    return HasAny(type, StrokeType::Strong | StrokeType::SuperStrong);
}

constexpr bool IsLow(StrokeType type) { return HasAll(type, StrokeType::Low); }
constexpr bool IsFast(StrokeType type) { return HasAll(type, StrokeType::Fast); }
constexpr bool IsRunning(StrokeType type) { return HasAll(type, StrokeType::Running); }
constexpr bool IsLeftHanded(StrokeType type) { return HasAll(type, StrokeType::LeftHanded); }

constexpr bool IsForwardForehand(StrokeType type) { return IsForward(type) && IsForehand(type); }
constexpr bool IsForwardBackhand(StrokeType type) { return IsForward(type) && IsBackhand(type); }
constexpr bool IsSmashForehand(StrokeType type) { return IsSmash(type) && IsForehand(type); }
constexpr bool IsSmashBackhand(StrokeType type) { return IsSmash(type) && IsBackhand(type); }
constexpr bool IsSmashStepBack(StrokeType type) { return HasAll(type, StrokeType::Smash | StrokeType::Stepback); }
constexpr bool IsForehandVolley(StrokeType type) { return IsForehand(type) && IsVolley(type); }
constexpr bool IsBackhandVolley(StrokeType type) { return IsBackhand(type) && IsVolley(type); }

// Returns true unless the stroke is a smash, a forward stroke or a volley. Doesn't test the flag `Ground`, because this
// function decides whether that flag is set.
constexpr bool IsGround(StrokeType type) {
    return !HasAny(type, StrokeType::Smash | StrokeType::Forward | StrokeType::Volley);
}
constexpr bool IsForehandGroundStroke(StrokeType type) { return IsForehand(type) && IsGround(type); }
constexpr bool IsBackhandGroundStroke(StrokeType type) { return IsBackhand(type) && IsGround(type); }

}  // namespace Gameplay::StrokeTypeExtensionUtil
