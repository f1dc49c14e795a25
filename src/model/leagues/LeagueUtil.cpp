#include "model/leagues/LeagueUtil.h"

#include <algorithm>

namespace Metagame::LeagueUtil {

namespace {

using Platform::Color32;

constexpr Color32 Hex(uint32_t rgba) {
    return {static_cast<uint8_t>(rgba >> 24), static_cast<uint8_t>(rgba >> 16), static_cast<uint8_t>(rgba >> 8),
            static_cast<uint8_t>(rgba)};
}

constexpr Color32 Shine = Hex(0xFFFFFF26);

constexpr LeagueUtilsObject BeginnerLook{"leagueButtonBGBeginner",
                                         Hex(0x189BBFFF),
                                         "iconLeagueBeginner",
                                         "iconLeagueBeginner",
                                         "bg_leagues_rank_blue1",
                                         Hex(0x1761A5FF),
                                         Hex(0x41A2C7FF),
                                         Hex(0x2D6EB1FF),
                                         Hex(0x6AC1DCFF),
                                         Shine,
                                         Shine,
                                         Hex(0x2ACCDBFF),
                                         Hex(0x01388033),
                                         "bg_frame_league_01",
                                         0};
constexpr LeagueUtilsObject RookieLook{"leagueButtonBGRookie",
                                       Hex(0x28A8AEFF),
                                       "iconLeagueRookie1",
                                       "iconLeagueRookie1",
                                       "bg_leagues_rank_blue2",
                                       Hex(0x1761A5FF),
                                       Hex(0x41A2C7FF),
                                       Hex(0x2D6EB1FF),
                                       Hex(0x6AC1DCFF),
                                       Shine,
                                       Shine,
                                       Hex(0x2ACCDBFF),
                                       Hex(0x01388033),
                                       "bg_frame_league_01",
                                       0};
constexpr LeagueUtilsObject JuniorLook{"leagueButtonBGJunior",
                                       Hex(0x2DAA5DFF),
                                       "iconLeagueJunior1",
                                       "leagueCardStripsJunior",
                                       "bg_leagues_rank_green1",
                                       Hex(0x235ABBFF),
                                       Hex(0x5396E0FF),
                                       Hex(0x2C6DB0FF),
                                       Hex(0x6BC2DDFF),
                                       Shine,
                                       Shine,
                                       Hex(0x83BAFFFF),
                                       Hex(0x01388033),
                                       "bg_frame_league_02",
                                       0};
constexpr LeagueUtilsObject ChallengerLook{"leagueButtonBGChallenger",
                                           Hex(0xFFA900FF),
                                           "iconLeagueChallenger1",
                                           "leagueCardStripsChallenger",
                                           "bg_leagues_rank_orange1",
                                           Hex(0x724029FF),
                                           Hex(0xB77738FF),
                                           Hex(0xB0612CFF),
                                           Hex(0xD1945BFF),
                                           Shine,
                                           Shine,
                                           Hex(0xEABD35FF),
                                           Hex(0x4F290B33),
                                           "bg_frame_league_03",
                                           0};
constexpr LeagueUtilsObject MasterLook{"leagueButtonBGMaster",
                                       Hex(0xF64141FF),
                                       "iconLeagueMaster1",
                                       "leagueCardStripsMaster",
                                       "bg_leagues_rank_red1",
                                       Hex(0x49326FFF),
                                       Hex(0x9048D4FF),
                                       Hex(0x674896FF),
                                       Hex(0xB47AE9FF),
                                       Shine,
                                       Shine,
                                       Hex(0x9C94E6FF),
                                       Hex(0x4F018033),
                                       "bg_frame_league_04",
                                       0};
constexpr LeagueUtilsObject GrandSlamLook{"leagueButtonBGGrandSlam",
                                          Hex(0xB31BE5FF),
                                          "iconLeagueGrandSlam",
                                          "leagueCardStripsGrandSlam",
                                          "bg_leagues_rank_purple",
                                          Hex(0x8528B5FF),
                                          Hex(0xC271DDFF),
                                          Hex(0x9F3ED7FF),
                                          Hex(0xCB90EEFF),
                                          Shine,
                                          Shine,
                                          Hex(0xE6AFF8FF),
                                          Hex(0x46018033),
                                          "bg_frame_league_05",
                                          3};
constexpr LeagueUtilsObject OwnLook{"leagueButtonBGGrandSlam",
                                    Hex(0xB31BE5FF),
                                    "iconLeagueGrandSlam",
                                    "leagueCardStripsGrandSlam",
                                    "bg_leagues_rank_purple",
                                    Hex(0x7593BCFF),
                                    Hex(0xABBFE2FF),
                                    Hex(0x94A6CFFF),
                                    Hex(0xDEE9E8FF),
                                    Shine,
                                    Shine,
                                    Hex(0x4563A233),
                                    Hex(0x00001433),
                                    "bg_frame_league_04",
                                    3};

// Returns the look of a single league, such as "junior2", based on the look of its family, such as "junior". The
// leagues of a family differ only in colour, icon, card background and number of stars.
constexpr LeagueUtilsObject Within(LeagueUtilsObject look, uint32_t color, const char* sprite, const char* card,
                                   int stars) {
    look.Color = Hex(color);
    look.SpriteName = sprite;
    look.CardBGSpriteName = card;
    look.StarsCount = stars;
    return look;
}

struct NamedLook {
    std::string_view type;
    int medal;
    LeagueUtilsObject look;
};

constexpr NamedLook Looks[] = {
    {Beginner, 0, BeginnerLook},
    {Rookie, 0, RookieLook},
    {Rookie1, 0, Within(RookieLook, 0x28AE9DFF, "iconLeagueRookie1", "bg_leagues_rank_blue2", 1)},
    {Rookie2, 0, Within(RookieLook, 0x28AF89FF, "iconLeagueRookie2", "bg_leagues_rank_blue3", 2)},
    {Rookie3, 0, Within(RookieLook, 0x28AF72FF, "iconLeagueRookie3", "bg_leagues_rank_blue4", 3)},
    {Junior, 1, JuniorLook},
    {Junior1, 1, Within(JuniorLook, 0x24BD73FF, "iconLeagueJunior1", "bg_leagues_rank_green1", 1)},
    {Junior2, 1, Within(JuniorLook, 0x17A44CFF, "iconLeagueJunior2", "bg_leagues_rank_green2", 2)},
    {Junior3, 1, Within(JuniorLook, 0x16910AFF, "iconLeagueJunior3", "bg_leagues_rank_green3", 3)},
    {Challenger, 2, ChallengerLook},
    {Challenger1, 2, Within(ChallengerLook, 0xFBB01DFF, "iconLeagueChallenger1", "bg_leagues_rank_orange1", 1)},
    {Challenger2, 2, Within(ChallengerLook, 0xFF9615FF, "iconLeagueChallenger2", "bg_leagues_rank_orange2", 2)},
    {Challenger3, 2, Within(ChallengerLook, 0xF07400FF, "iconLeagueChallenger3", "bg_leagues_rank_orange3", 3)},
    {Master, 2, MasterLook},
    {Master1, 2, Within(MasterLook, 0xE84040FF, "iconLeagueMaster1", "bg_leagues_rank_red1", 1)},
    {Master2, 2, Within(MasterLook, 0xD93333FF, "iconLeagueMaster2", "bg_leagues_rank_red2", 2)},
    {GrandSlam, 0, GrandSlamLook},
};

const NamedLook* Find(std::string_view type) {
    const auto found = std::ranges::find(Looks, type, &NamedLook::type);
    return found == std::end(Looks) ? nullptr : found;
}

}  // namespace

const LeagueUtilsObject& GetLeague(std::string_view type) {
    const NamedLook* known = Find(type);
    return known ? known->look : BeginnerLook;
}

const LeagueUtilsObject& LeagueSetCurrentLeague() { return OwnLook; }

int GetMedalType(std::string_view type) {
    const NamedLook* known = Find(type);
    return known ? known->medal : 0;
}

}  // namespace Metagame::LeagueUtil
