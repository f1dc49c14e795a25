#pragma once

namespace Utils::ConstUtil {

inline constexpr const char* ReturnRewardKey = "ReturnRewardKey";
inline constexpr const char* PiggyBankKey = "PiggyBankKey";
inline constexpr const char* DoubleLosseKey = "DoubleLosseKey";
inline constexpr const char* ActivityKey = "ActivityKey";
inline constexpr const char* OfferKey = "OfferKey";
inline constexpr const char* InviteNewPlayerKey = "InviteNewPlayerKey";
inline constexpr const char* Location = "MainScreen";
inline constexpr int OneDaySeconds = 86400;

}  // namespace Utils::ConstUtil
