#pragma once

// Codes for errors that a server sends instead of a response.
namespace Pitaya::ErrorCodes {

inline constexpr const char* Unknown = "PIT-000";
inline constexpr const char* BadRequest = "PIT-400";
inline constexpr const char* NotFound = "PIT-404";
inline constexpr const char* Internal = "PIT-500";

}  // namespace Pitaya::ErrorCodes
