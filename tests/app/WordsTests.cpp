#include <regex>
#include <set>
#include <sstream>

#include "backend/storage/Script.h"
#include "modules/languages/LocalizationManager.h"
#include "platform/data/Files.h"
#include "platform/data/LocalFolder.h"
#include "stage/ui/drawing/Canvas.h"
#include "stage/ui/drawing/CanvasGroup.h"
#include "stage/ui/drawing/Mask.h"
#include "stage/ui/widgets/ScrollArea.h"
#include "tests/app/EveryScreen.h"
#include "tests/app/ServedGameTest.h"
#include "tests/app/WordsFinger.h"
#include "tests/backend/Assets.h"

namespace App {
namespace {

using namespace Marrowvale;
using Platform::Rect;
using Platform::SceneObject;
using Platform::Text;

// What is left of a text without its numbers: "Tour 3" and "Tour {0}" say the same, and so do "1st place" and "{0}
// place".
std::string WordsOf(std::string_view text) {
    std::string words, word;
    const auto end = [&] {
        const bool hasLetters = std::ranges::any_of(word, [](char letter) { return letter >= 'a' && letter <= 'z'; });
        const bool isNumber = word.find_first_of("0123456789") != word.npos;
        if (word.size() > 1 && hasLetters && !isNumber) words += word + " ";
        word.clear();
    };
    for (const char letter : text) {
        const bool isLetter = std::isalnum(static_cast<unsigned char>(letter)) || (letter & 0x80);
        isLetter ? word.push_back(static_cast<char>(std::tolower(static_cast<unsigned char>(letter)))) : end();
    }
    end();
    return words;
}

// Texts that templates show to whoever writes them.
std::set<std::string> WordsOfTemplates() {
    std::set<std::string> words;
    for (const auto& entry :
         std::filesystem::recursive_directory_iterator(Platform::WorkingTree() / "assets" / "views")) {
        if (entry.path().extension() != ".view") continue;
        const std::string file = Platform::ReadFile(entry.path());
        for (size_t begin = file.find('"'); begin != file.npos; begin = file.find('"', begin)) {
            const size_t end = file.find('"', begin + 1);
            if (end == file.npos) break;
            words.insert(WordsOf(std::string_view(file).substr(begin + 1, end - begin - 1)));
            begin = end + 1;
        }
    }
    words.erase("");
    return words;
}

// Reads whatever is seen, and notes what nobody should read, or cannot.
class Reader {
public:
    explicit Reader(GameWindow& window) : window(window) {
        const auto& texts = *LocalizationManager::Instance(window.engine);
        for (const auto& [key, text] : texts.GetCurrentLanguageStrings()) {
            std::istringstream lines(text);
            for (std::string line; std::getline(lines, line);) known.insert(WordsOf(line));
        }
        for (unsigned month = 1; month <= 12; ++month) known.insert(WordsOf(texts.AbbreviatedMonthName(month)));
        for (const auto& language : texts.BuildTimeLanguages()) known.insert(WordsOf(language->DisplayName));
    }

    void Read(const std::string& newScreen) {
        screen = newScreen;
        for (const auto& scene : window.engine.scenes.Loaded()) {
            for (const auto& root : scene->Roots()) Read(*root, {-1e6f, -1e6f, 2e6f, 2e6f});
        }
    }

    std::set<std::string> faults;
    size_t texts = 0;

private:
    static Rect BoundsOf(const Platform::RectTransform& rect, const Rect& part) {
        const auto& transform = rect.Object().transform;
        const auto a = transform.ToWorld({part.x, part.y, 0}), b = transform.ToWorld({part.XMax(), part.YMax(), 0});
        return Rect::MinMax({std::min(a.x, b.x), std::min(a.y, b.y)}, {std::max(a.x, b.x), std::max(a.y, b.y)});
    }
    static Rect Intersection(const Rect& a, const Rect& b) {
        return Rect::MinMax({std::max(a.x, b.x), std::max(a.y, b.y)},
                            {std::min(a.XMax(), b.XMax()), std::min(a.YMax(), b.YMax())});
    }

    void Read(const SceneObject& object, Rect window) {
        if (!object.IsActive()) return;
        const auto* group = object.Get<Platform::CanvasGroup>();
        if (group && group->alpha < 0.1f) return;
        const auto* rect = object.Get<Platform::RectTransform>();
        if (rect && (object.Get<Platform::Mask>() || object.Get<Platform::Canvas>()))
            window = Intersection(window, BoundsOf(*rect, rect->LocalRect()));
        if (auto* text = object.Get<Text>(); text && !text->GetText().empty()) Read(*text, window);
        for (const auto& child : object.Children()) Read(*child, window);
    }
    void Read(Text& text, const Rect& window) {
        const Platform::RectTransform& rect = text.GetRect();
        const Rect room = rect.LocalRect();
        const Platform::Vector2 size = text.ShownSize(), align = text.Settings().alignment;
        const float spare = text.LineHeight() * 0.2f;  // above and below the letters of a line
        const Rect letters{room.x + (room.width - size.x) * align.x,
                           room.YMax() - (room.height - size.y) * align.y - size.y + spare, size.x,
                           size.y - 2.0f * spare};
        const Rect place = BoundsOf(rect, letters), seen = Intersection(place, window);
        if (seen.width <= 0.0f || seen.height <= 0.0f) return;
        ++texts;
        const std::string words = WordsOf(text.GetText());
        if (templates.contains(words) && !known.contains(words)) Note(text, "is what its template says");
        static const std::regex plainThousands(R"((^|[^#\w])\d{4,}\b)");
        if (std::regex_search(text.GetText(), plainThousands)) Note(text, "has no sign between its thousands");
        if (letters.width > room.width + 1.0f) Note(text, "is wider than its box");
        if (letters.height > room.height + 1.0f) Note(text, "is higher than its box");
        const auto* list = text.Object().GetInParents<Platform::ScrollArea>();
        const float scale = place.width / letters.width;
        const float acrossHidden = (place.width - seen.width) / scale, hidden = (place.height - seen.height) / scale;
        if (acrossHidden > 2.0f && !(list && list->horizontal)) Note(text, "is cut off at a side");
        if (hidden > 2.0f && !(list && list->vertical)) Note(text, "is cut off above or below");
    }
    void Note(const Text& text, const char* fault) {
        std::string path;
        for (const SceneObject* at = &text.Object(); at && path.size() < 60; at = at->Parent())
            path = at->name + (path.empty() ? "" : "/") + path;
        faults.insert(screen + ": \"" + text.GetText() + "\" " + fault + ", " + path);
    }

    GameWindow& window;
    std::string screen;
    const std::set<std::string> templates = WordsOfTemplates();
    std::set<std::string> known;  // in the player's language
};

// Whoever runs the game writes letters, and gives a lot at a time.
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

TEST_P(WordsTest, HaveRoomAndAreThePlayersOwn) {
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
    Reader reader(*this);
    for (const auto& [width, height] : WordsFinger::Sizes) {
        Platform::Stage::Of(engine)->screen.Set(width, height, Platform::Screen::UsualDpi);
        VisitEveryScreen(*this, [&, width = width](const std::string& screen) {
            // Without what they are about they show their templates. The gallery is for developers.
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
