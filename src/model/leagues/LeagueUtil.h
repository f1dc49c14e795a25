#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "platform/math/Color.h"
#include "platform/math/Gradient.h"

namespace Metagame {

// How a league looks on the screens: its colours, and the names of its pictures.
struct LeagueUtilsObject {
    const char* ButtonBGSpriteName;
    Platform::Color32 Color;
    const char* SpriteName;
    const char* StripsSpriteName;
    const char* CardBGSpriteName;
    Platform::Color32 GradientStart, GradientEnd;
    Platform::Color32 UpImgColor, DownImgColor, LeftImgColor, RightImgColor;
    Platform::Color32 FrameColor, TitleBgColor;
    const char* PlayerFrame;
    int StarsCount;

    Platform::Gradient Gradient() const { return {GradientStart, GradientEnd}; }
};

// The names that the back-end uses for the types of leagues, and how each league looks on the screens.
namespace LeagueUtil {

inline constexpr const char* Beginner = "beginner";
inline constexpr const char* Rookie = "rookie";
inline constexpr const char* Rookie1 = "rookie1";
inline constexpr const char* Rookie2 = "rookie2";
inline constexpr const char* Rookie3 = "rookie3";
inline constexpr const char* Junior = "junior";
inline constexpr const char* Junior1 = "junior1";
inline constexpr const char* Junior2 = "junior2";
inline constexpr const char* Junior3 = "junior3";
inline constexpr const char* Challenger = "challenger";
inline constexpr const char* Challenger1 = "challenger1";
inline constexpr const char* Challenger2 = "challenger2";
inline constexpr const char* Challenger3 = "challenger3";
inline constexpr const char* Master = "master";
inline constexpr const char* Master1 = "master1";
inline constexpr const char* Master2 = "master2";
inline constexpr const char* GrandSlam = "grandSlam";

// Returns the look of a league. If the type is unknown, returns the look of the beginners' league.
const LeagueUtilsObject& GetLeague(std::string_view type);
// Returns the look that highlights the player's own league. It's the same for all leagues.
const LeagueUtilsObject& LeagueSetCurrentLeague();

// The type of a league, or std::nullopt for the special look that highlights the player's own league.
using LeagueName = std::optional<std::string_view>;
inline const LeagueUtilsObject& LookOf(LeagueName league) {
    return league ? GetLeague(*league) : LeagueSetCurrentLeague();
}
inline Platform::Color GetLeagueColor(LeagueName league) { return LookOf(league).Color; }
inline Platform::Color GetLeagueCurrentColor() { return LeagueSetCurrentLeague().Color; }
inline Platform::Gradient GetLeagueGradient(LeagueName league) { return LookOf(league).Gradient(); }
inline std::string GetLeagueSpriteName(LeagueName league) { return LookOf(league).SpriteName; }
inline std::string GetLeagueStripsSpriteName(LeagueName league) { return LookOf(league).StripsSpriteName; }
inline std::string GetLeagueCardSpriteName(LeagueName league) { return LookOf(league).CardBGSpriteName; }
inline Platform::Color GetUpImgColor(LeagueName league) { return LookOf(league).UpImgColor; }
inline Platform::Color GetDownImgColor(LeagueName league) { return LookOf(league).DownImgColor; }
inline Platform::Color GetLeftImgColor(LeagueName league) { return LookOf(league).LeftImgColor; }
inline Platform::Color GetRightImgColor(LeagueName league) { return LookOf(league).RightImgColor; }
inline Platform::Color GetLeagueFrameColor(LeagueName league) { return LookOf(league).FrameColor; }
inline Platform::Color GetLeagueTitleBgColor(LeagueName league) { return LookOf(league).TitleBgColor; }
inline std::string GetLeaguePlayerFrameName(LeagueName league) { return LookOf(league).PlayerFrame; }
inline int GetLeagueStarsCount(LeagueName league) { return LookOf(league).StarsCount; }

// Returns 1 for junior leagues, 2 for challenger and master leagues, and 0 for all others.
int GetMedalType(std::string_view type);

}  // namespace LeagueUtil

}  // namespace Metagame
