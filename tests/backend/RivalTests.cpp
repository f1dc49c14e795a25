#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <numeric>
#include <set>

#include "backend/ConfigFiles.h"
#include "backend/topics/events/Rivals.h"
#include "platform/data/AssetsFolder.h"

namespace Backend {
namespace {

class RivalTest : public testing::Test, public Utils::IClockUtil {
protected:
    int64_t Now() const override { return 0; }
    static int32_t PointsOf(const Rival& rival) {
        return std::accumulate(rival.matches.begin(), rival.matches.end(), 0,
                               [](int32_t sum, const Rival::Match& match) { return sum + match.points; });
    }
    // Returns the rank that a player with this many points would have among these rivals.
    static double RankOf(const std::vector<Rival>& rivals, int32_t points) {
        return 1.0 + static_cast<double>(
                         std::ranges::count_if(rivals, [=](const Rival& rival) { return PointsOf(rival) > points; }));
    }

    const ConfigFiles configs{Platform::AssetsFolder(),
                              [] { return *Marrowvale::ParseDateTime("2026-12-22T12:00:00Z"); }};
    const BotPeople people = configs.Today()->botPeople;
    const Metagame::TournamentInfo tournament{configs.Today()->tournament->json, *this};
};

TEST_F(RivalTest, RivalsHaveUniqueNamesAndRarelyPlayAtNight) {
    const auto rivals = RivalsOf(NewBracketId(), tournament.Rounds.at(1), people);
    std::set<std::string> names, ids;
    int matches = 0, byNight = 0;
    for (const Rival& rival : rivals) {
        names.insert(rival.person.name);
        ids.insert(rival.publicId);
        for (const Rival::Match& match : rival.matches) {
            EXPECT_GT(match.endedAt, tournament.Rounds[1].StartTime);
            EXPECT_LE(match.endedAt, tournament.Rounds[1].EndTime);
            ++matches;
            const int64_t hour = (match.endedAt / 3600 + rival.person.hoursAhead) % 24;
            byNight += hour > 0 && hour < 8;
        }
    }
    EXPECT_EQ(names.size(), BracketSize);
    EXPECT_EQ(ids.size(), BracketSize);
    EXPECT_GT(matches, 150);
    EXPECT_LT(byNight, matches / 20);
}

TEST_F(RivalTest, EachOutfitIsWorn) {
    const Metagame::SkinConfigInfoCollection& skins = configs.Today()->SkinsConfig;
    std::set<std::pair<std::string, std::string>> looks;
    for (size_t i = 0; i < people.Count(); ++i) {
        const std::string name = people.Get(i).name, character = people.CharacterOf(name);
        const std::string skin = people.SkinOf(name, skins);
        EXPECT_TRUE(!skins.HasSkin(skin) || skins.GetSkinConfig(skin).EquippableItemId == character) << name;
        looks.emplace(character, skin);
    }
    EXPECT_EQ(looks.size(), people.CharactersFor("").size() + skins.GetAllCosmeticsList().size());
}

TEST_F(RivalTest, CharactersSuitTheNames) {
    using testing::Contains, testing::Not;
    EXPECT_THAT(people.CharactersFor("Chiara Gatti"), Not(Contains("character-bruno")));
    EXPECT_THAT(people.CharactersFor("Hugo Petit"), Not(Contains("character-alma")));
    const std::vector<std::string> all = people.CharactersFor("Nobody");
    for (const auto& [id, item] : configs.Today()->ItemsConfig.Items())
        EXPECT_EQ(std::ranges::count(all, id), item.IsCharacter()) << id;
}

// Some finalists in a tournament are bots. They didn't really play the earlier round, so the back-end invents their
// matches. To be believable, these bots must have won more points in that round than they lost.
TEST_F(RivalTest, FinalistsWonMostPointsOfTheEarlierRound) {
    for (const Rival& rival : RivalsOf(NewBracketId(), tournament.Rounds.back(), people)) {
        int32_t lead = 0;
        const auto matches = PlayEarlierRound(rival, tournament.Rounds.front());
        for (const Rival::Match& match : matches) lead += match.points - match.opponentPoints;
        EXPECT_GT(lead, 0);
        EXPECT_EQ(std::ssize(matches), tournament.Rounds.front().MaxMatches);
    }
}

// The rivals in a tournament are bots. An average player must end up in the middle of the ranking, and only a very good
// player near the top.
TEST_F(RivalTest, RivalsAreAsGoodAsPlayers) {
    double qualifying = 0.0, final = 0.0, champion = 0.0, invincible = 0.0;
    constexpr int Brackets = 100;
    for (int i = 0; i < Brackets; ++i) {
        const std::string bracket = NewBracketId();
        const auto first = RivalsOf(bracket, tournament.Rounds.front(), people);
        const auto last = RivalsOf(bracket, tournament.Rounds.back(), people);
        qualifying += RankOf(first, 26) / Brackets;  // a player who wins every second match 7:3
        final += RankOf(last, 36) / Brackets;
        champion += RankOf(last, 48) / Brackets;  // a player who wins nearly all matches
        invincible = std::max(invincible, RankOf(last, 49));
    }
    EXPECT_GT(qualifying, 12.0);
    EXPECT_LT(qualifying, 25.0);
    EXPECT_GT(final, 20.0);
    EXPECT_LT(final, 35.0);
    EXPECT_GT(champion, 2.0);
    EXPECT_LT(champion, 8.0);
    EXPECT_EQ(invincible, 1.0) << "a player who wins every match is always first";
}

}  // namespace
}  // namespace Backend
