#include "backend/storage/Script.h"
#include "tests/app/EveryScreen.h"
#include "tests/app/ServedGameTest.h"
#include "tests/backend/Assets.h"
#include "tests/ui/WordsReader.h"

namespace App {
namespace {

// Adds long letters with large gifts to the inbox, to check that even these fit on the screen.
struct LongLetters {
    LongLetters() {
        const std::string text =
            "The courts were closed for an hour today, as the nets had to be mended after the storm. "
            "Thank you for waiting! Here is something for your next matches, and for a new racket. ";
        const std::string gift = R"("reward": {"softCurrency": 250000, "hardCurrency": 1200,
                                               "items": {"string-spring": 100, "racket-club": 12}})";
        assets.Edit("Rewards", "\"mails\": [",
                    "\"mails\": [{\"id\": \"news\", \"message\": \"" + text +
                        "\"}, {\"id\": \"gift\", \"message\": \"" + text + "\", " + gift +
                        "}, {\"id\": \"gifts\", \"message\": \"" + text + text + "\", " + gift + "}, ");
    }

    Backend::Assets assets;
};

class WordsTest : protected LongLetters, public ServedGameTest, public testing::WithParamInterface<const char*> {
protected:
    WordsTest() : ServedGameTest({.assetsFolder = assets.folder.path}) {}
};

TEST_P(WordsTest, TextsAreTranslatedAndFitOnTheScreen) {
    Enter(*this);
    ASSERT_TRUE(PassUntilInHub());
    Backend::RunScript(engine.application.dataPath / "servers",
                       "UPDATE players SET softCurrency = 12345, hardCurrency = 2345, trophies = 1234; "
                       "INSERT INTO guilds (guildId, creatorId, name, description, avatar, open, min, createdAt) "
                       "VALUES ('aces', '', 'Aces', '', 'fox@coral', 1, 1200, 1)");
    game->Initializer()->Screens()->services.preferences.SetLanguage(GetParam());
    Restart();
    ASSERT_TRUE(PassUntil([this] { return Sees("playButton") && !Sees("LoadingView"); }, 120)) << See();
    Pass(1);
    WordsReader reader(engine);
    for (const auto& [width, height] : WordsReader::Sizes) {
        Platform::Stage::Of(engine)->screen.Set(width, height, Platform::Screen::UsualDpi);
        VisitEveryScreen(*this, [&, width = width](const std::string& screen) {
            // Skip these screens, because they would only show the example texts of their templates. CardGallery is
            // only for developers.
            static const std::set<std::string> Empty{"CardGallery", "DoubleLossOffer",  "ShopBuyCard",
                                                     "UpgradeCard", "TournamentNotice", "TournamentTryAgain"};
            if (Empty.contains(screen)) return;
            Pass(0.6);
            const std::string place = screen + " at " + std::to_string(width);
            reader.Read(place);
            Look(std::string(GetParam()) + " " + place);
        });
    }
    for (const std::string& fault : reader.faults) ADD_FAILURE() << fault;
    EXPECT_GT(reader.texts, 2000u);
}

INSTANTIATE_TEST_SUITE_P(InEnglish, WordsTest, testing::Values("en-US"));
INSTANTIATE_TEST_SUITE_P(InGerman, WordsTest, testing::Values("de"));

}  // namespace
}  // namespace App
