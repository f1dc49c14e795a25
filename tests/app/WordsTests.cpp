#include "backend/storage/Script.h"
#include "tests/app/DayOfWeek.h"
#include "tests/app/EveryScreen.h"
#include "tests/app/ServedGameTest.h"
#include "tests/backend/Assets.h"
#include "tests/stage/UnseenWindowTest.h"
#include "tests/ui/ContrastReader.h"
#include "tests/ui/WordsReader.h"

namespace App {
namespace {

// Screens that would only show the example texts of their templates. CardGallery is only for developers.
const std::set<std::string> ScreensWithExamples{"CardGallery", "DoubleLossOffer",  "ShopBuyCard",
                                                "UpgradeCard", "TournamentNotice", "TournamentTryAgain"};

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

// The game of a player who has some coins, gems and trophies, and finds a club to join.
class RichGameTest : protected LongLetters, public ServedGameTest {
protected:
    // It is always Friday, when most events and offers are open.
    RichGameTest()
        : ServedGameTest({.clock = [lead = LeadToNoon(4)] { return Marrowvale::DeviceUtcNow() + lead; },
                          .assetsFolder = assets.folder.path}) {}

    void EnterHub(const char* language) {
        Enter(*this);
        ASSERT_TRUE(PassUntilInHub());
        Backend::RunScript(engine.application.dataPath / "servers",
                           "UPDATE players SET softCurrency = 12345, hardCurrency = 2345, trophies = 1234; "
                           "INSERT INTO guilds (guildId, creatorId, name, description, avatar, open, min, createdAt) "
                           "VALUES ('aces', '', 'Aces', '', 'fox@coral', 1, 1200, 1)");
        game->Initializer()->Screens()->services.preferences.SetLanguage(language);
        Restart();
        ASSERT_TRUE(PassUntil([this] { return Sees("playButton") && !Sees("LoadingView"); }, 120)) << See();
        Pass(1);
    }
};

class WordsTest : public RichGameTest, public testing::WithParamInterface<const char*> {};

TEST_P(WordsTest, TextsAreTranslatedAndFitOnTheScreen) {
    ASSERT_NO_FATAL_FAILURE(EnterHub(GetParam()));
    WordsReader reader(engine);
    for (const auto& [width, height] : WordsReader::Sizes) {
        Platform::Stage::Of(engine)->screen.Set(width, height, Platform::Screen::UsualDpi);
        VisitEveryScreen(*this, [&, width = width](const std::string& screen) {
            if (ScreensWithExamples.contains(screen)) return;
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

class ContrastTest : private UnseenWindow, public RichGameTest {
protected:
    ContrastTest() {
        stage.display = Platform::StageSettings::Display::Window;
        stage.audible = false;
        stage.smoothing = Platform::Smoothing::Off;
    }
};

TEST_F(ContrastTest, TextsStandOutFromTheirBackground) {
    ASSERT_NO_FATAL_FAILURE(EnterHub("en-US"));
    ContrastReader reader(engine);
    VisitEveryScreen(*this, [&](const std::string& screen) {
        if (ScreensWithExamples.contains(screen)) return;
        PassFrame(true);
        Platform::Stage::Of(engine)->assets.background.Finish();
        Pass(0.6);
        PassFrame(true);
        reader.Read(screen, Hub().TopPresentedViewController().GetView().GetDepth());
        Look(screen);
    });
    for (const std::string& fault : reader.faults) ADD_FAILURE() << fault;
    EXPECT_GT(reader.count, 500u);
}

}  // namespace
}  // namespace App
