/*
 * Declares a separate enumeration for each aspect of a match that sounds depend on, so that values
 * of different aspects can't be mixed up.
 */
#pragma once

#include <cstdint>

// The states of a match that affect its sounds.
namespace Audio {

// Zero means Playing here, but None in the other enumerations.
enum class GameState : int32_t { Playing, StartRally, Point, Fault, Let, OfficialReview, Intermission, EndMatch };
enum class NetState : int32_t { None, Net, NetStripe };
enum class ScoreboardState : int32_t { None, Deuce, MoreThan10, MatchPoint };
enum class ServiceState : int32_t { None, FirstServe, SecondServe };
enum class TrajectoryState : int32_t { None, CloseToLine, FarAway };
enum class WinState : int32_t { None, Home, Visitor };
enum class StrokerState : int32_t { None, Home, Visitor };
enum class RallyState : int32_t { None, OneStroke, TwoStrokes, RallyState1, RallyState2 };
enum class ArenaState : int32_t { None, Small, Medium, Large };
// Third has the value 2, not 3.
enum class DeuceState : int32_t { None, First, Third };
enum class GenderState : int32_t { None, Male, Female };

}  // namespace Audio
