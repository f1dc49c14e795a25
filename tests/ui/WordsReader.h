#pragma once

#include <regex>
#include <set>
#include <sstream>

#include "modules/languages/LocalizationManager.h"
#include "platform/data/Files.h"
#include "platform/data/LocalFolder.h"
#include "platform/loop/Engine.h"
#include "stage/Stage.h"
#include "stage/ui/Ui.h"
#include "stage/ui/drawing/Canvas.h"
#include "stage/ui/drawing/CanvasGroup.h"
#include "stage/ui/drawing/Mask.h"
#include "stage/ui/text/Text.h"
#include "stage/ui/widgets/ScrollArea.h"

// Reads all texts on the screen, and records texts that are wrong, cut off or covered.
class WordsReader {
public:
    static constexpr std::pair<int, int> Sizes[] = {{540, 1170}, {820, 1180}, {1280, 800}};  // phone, tablet, desktop

    // Choose the player's language before you create the reader, because its constructor loads all texts of that
    // language.
    explicit WordsReader(Platform::Engine& engine) : engine(engine) {
        const auto& texts = *Marrowvale::LocalizationManager::Instance(engine);
        for (const auto& [key, text] : texts.GetCurrentLanguageStrings()) {
            std::istringstream lines(text);
            for (std::string line; std::getline(lines, line);) known.insert(WordsOf(line));
        }
        known.insert(WordsOf("km/h"));
        for (unsigned month = 1; month <= 12; ++month) known.insert(WordsOf(texts.AbbreviatedMonthName(month)));
        for (const auto& language : texts.BuildTimeLanguages()) known.insert(WordsOf(language->DisplayName));
    }

    void Read(const std::string& newPlace) {
        std::vector<const SceneObject*> roots;
        for (const auto& scene : engine.scenes.Loaded()) {
            for (const auto& root : scene->Roots()) roots.push_back(root.get());
        }
        Read(newPlace, roots);
    }
    void Read(const std::string& newPlace, const std::vector<const Platform::SceneObject*>& roots) {
        place = newPlace;
        seen.clear();
        for (const SceneObject* root : roots) Read(*root, {-1e6f, -1e6f, 2e6f, 2e6f});
        if (!mayCover) NoteOverlaps();
    }
    // Returns whether the text was on the screen when Read() was last called.
    bool HasSeen(const std::string& text) const {
        return std::ranges::any_of(seen,
                                   [&](const auto& one) { return WordsOf(one.first->GetText()) == WordsOf(text); });
    }

    bool mayCover = true;  // whether texts are allowed to cover each other
    std::set<std::string> faults;
    size_t texts = 0;

private:
    using Rect = Platform::Rect;
    using SceneObject = Platform::SceneObject;
    using Text = Platform::Text;

    // Returns the words of a text without its numbers and placeholders. "Tour 3" and "Tour {0}" give the same result,
    // and so do "1st place" and "{0} place".
    static std::string WordsOf(std::string_view text) {
        std::string words, word;
        const auto end = [&] {
            const bool hasLetters =
                std::ranges::any_of(word, [](char letter) { return letter >= 'a' && letter <= 'z'; });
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
    // Returns the example texts in view templates. The game must replace them before players see them.
    static std::set<std::string> WordsOfTemplates() {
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
        if (auto* text = object.Get<Text>(); text && !text->GetText().empty() && text->GetColor().a > 0.1f)
            Read(*text, window);
        for (const auto& child : object.Children()) Read(*child, window);
    }
    void Read(Text& text, const Rect& window) {
        const Platform::RectTransform& rect = text.GetRect();
        const Rect room = rect.LocalRect();
        const Platform::Vector2 size = text.ShownSize(), align = text.Settings().alignment;
        const float spare = text.LineHeight() * 0.2f;  // space above and below a line's letters
        const Rect letters{room.x + (room.width - size.x) * align.x,
                           room.YMax() - (room.height - size.y) * align.y - size.y + spare, size.x,
                           size.y - 2.0f * spare};
        const Rect whole = BoundsOf(rect, letters), part = Intersection(whole, window);
        if (part.width <= 0.0f || part.height <= 0.0f) return;
        ++texts;
        seen.emplace_back(&text, part);
        const std::string words = WordsOf(text.GetText());
        if (templates.contains(words) && !known.contains(words)) Note(text, "is an example text of its template");
        static const std::regex plainThousands(R"((^|[^#\w])\d{4,}\b)");
        if (std::regex_search(text.GetText(), plainThousands)) Note(text, "has no thousands separator");
        if (letters.width > room.width + 1.0f) Note(text, "is wider than its box");
        if (letters.height > room.height + 1.0f) Note(text, "is higher than its box");
        const auto* list = text.Object().GetInParents<Platform::ScrollArea>();
        const float scale = whole.width / letters.width;
        NoteSmallLetters(text);
        const float acrossHidden = (whole.width - part.width) / scale, hidden = (whole.height - part.height) / scale;
        if (acrossHidden > 2.0f && !(list && list->horizontal)) Note(text, "is cut off at a side");
        if (hidden > 2.0f && !(list && list->vertical)) Note(text, "is cut off above or below");
    }
    // On a phone, whose screen is about 69 mm wide, capital letters must be at least 1.5 mm high.
    void NoteSmallLetters(Text& text) {
        const Platform::Screen& screen = Platform::Stage::Of(engine)->screen;
        if (screen.Width() != Sizes[0].first) return;
        const float millimetres =
            69.0f / static_cast<float>(screen.Width()) * text.GetRect().GetCanvas()->ScaleFactor();
        const float capital = Platform::Ui::Of(engine).fonts.Get(text.Settings().weight).CapitalHeight();
        const float size = text.UsedFontSize() * text.Object().transform.Scale().y /
                           text.GetRect().GetCanvas()->Object().transform.Scale().y;
        if (size * capital * millimetres < 1.5f) Note(text, "is too small for a phone");
    }
    void NoteOverlaps() {
        for (size_t i = 0; i < seen.size(); ++i) {
            for (size_t j = 0; j < i; ++j) {
                const Rect both = Intersection(seen[i].second, seen[j].second);
                const bool isTogether = seen[i].first->GetRect().GetCanvas() == seen[j].first->GetRect().GetCanvas();
                if (isTogether && both.width > 0.0f && both.height > 0.0f)
                    Note(*seen[i].first, "covers \"" + seen[j].first->GetText() + "\"");
            }
        }
    }
    void Note(const Text& text, const std::string& fault) {
        std::string path;
        for (const SceneObject* at = &text.Object(); at && path.size() < 60; at = at->Parent())
            path = at->name + (path.empty() ? "" : "/") + path;
        faults.insert(place + ": \"" + text.GetText() + "\" " + fault + ", " + path);
    }

    Platform::Engine& engine;
    std::string place;
    std::vector<std::pair<const Text*, Rect>> seen;  // visible texts, with the area that isn't cut off
    const std::set<std::string> templates = WordsOfTemplates();
    std::set<std::string> known;  // words of all texts in the player's language
};
