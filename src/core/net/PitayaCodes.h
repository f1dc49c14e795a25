#pragma once

#include <string>
#include <string_view>

// Status codes in the back-end's responses.
namespace Server::PitayaCodes {

inline constexpr const char* Unknown = "TEN-000";
inline constexpr const char* OK = "TEN-200";
inline constexpr const char* NotModified = "TEN-304";
inline constexpr const char* TemporaryRedirect = "TEN-307";
inline constexpr const char* BadRequest = "TEN-400";
inline constexpr const char* Unauthorized = "TEN-401";
inline constexpr const char* PaymentDenied = "TEN-402";  // the store hasn't confirmed the purchase
inline constexpr const char* Forbidden = "TEN-403";
inline constexpr const char* NotFound = "TEN-404";
inline constexpr const char* UpgradeRequired = "TEN-426";
inline constexpr const char* TooManyRequests = "TEN-429";
inline constexpr const char* URInvalidToken = "TEN-444";
inline constexpr const char* Internal = "TEN-500";
inline constexpr const char* Maintenance = "TEN-503";
inline constexpr const char* AlreadyClaimed = "TEN-427";
inline constexpr const char* Conflict = "TEN-409";
inline constexpr const char* PriceChanged = "TEN-412";  // the price is higher than the one shown to the player
inline constexpr const char* CodeRequestNakama = "TEN-617";
inline constexpr const char* CodeGuildNameAlreadyExists = "TEN-618";
inline constexpr const char* CodeGuildFull = "TEN-619";
inline constexpr const char* CodeGuildLessMin = "TEN-620";
inline constexpr const char* CodeGuildInOther = "TEN-621";

// Returns true if the code contains this number, such as 404 in "TEN-404". Ignores the rest of the code, because it
// differs between servers.
inline bool Is(std::string_view code, int number) { return code.find(std::to_string(number)) != code.npos; }

}  // namespace Server::PitayaCodes
