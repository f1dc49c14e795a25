#include "UiFixture.h"
#include "core/bundles/AssetFolder.h"
#include "platform/data/Files.h"
#include "stage/ui/drawing/ColorNames.h"
#include "stage/ui/text/Text.h"
#include "stage/ui/widgets/TextField.h"
#include "stage/window/Clipboard.h"
#include "tests/core/TemporaryFolder.h"
#include "tests/core/logging/LogListener.h"

using namespace Platform;
using testing::ElementsAre;

namespace {

class TextTest : public UiFixture {
protected:
    std::vector<std::u16string> Lines(std::string_view text, float width, TextSettings settings = {}) {
        TextLayout layout;
        layout.Shape(ui.fonts, text, settings);
        layout.Break(width, settings.fontSize);
        std::vector<std::u16string> lines;
        for (const TextLayout::Line& line : layout.Lines()) {
            const auto unit = [&](size_t glyph) {
                return glyph < layout.Glyphs().size() ? layout.Glyphs()[glyph].unit : layout.Units().size();
            };
            lines.push_back(layout.Units().substr(unit(line.first), unit(line.end) - unit(line.first)));
        }
        return lines;
    }

    void Type(const std::string& text) {
        InputEvent event{.kind = InputEvent::Kind::Text};
        event.text = text;
        stage.input.Push(event);
        Frame(0.02f);
    }
    enum Held { Nothing = 0, Shift = 1, Control = 2 };
    void Press(Key key, int held = Nothing) {
        InputEvent event{.kind = InputEvent::Kind::KeyDown};
        event.key = key;
        event.shift = held & Shift;
        event.control = held & Control;
        stage.input.Push(event);
        Frame(0.02f);
    }
    TextField& AddField(Vector2 size, Vector2 place = {}) {
        RectTransform& rect = Add<Picture, TextField>(root, "field", size, place);
        auto& field = *rect.Object().Get<TextField>();
        field.label = Add<Text>(rect, "label", size).Object().Get<Text>();
        return field;
    }
};

TEST_F(TextTest, BreaksLinesBetweenWordsIfPossible) {
    EXPECT_THAT(Lines("The ball is out", 150), ElementsAre(u"The ball ", u"is out"));
    EXPECT_THAT(Lines("Game\nset", 500), ElementsAre(u"Game", u"set"));
    EXPECT_THAT(Lines("Gameset", 60), ElementsAre(u"Ga", u"me", u"set")) << "a word that is too long must be broken";
    EXPECT_THAT(Lines("", 100), ElementsAre(u"")) << "an empty text is one line high";
    TextSettings one;
    one.wraps = false;
    EXPECT_THAT(Lines("The ball is out", 100, one), ElementsAre(u"The ball is out"));
}

// Every character must have a glyph, because it would be shown as a box otherwise. This includes the combining mark at
// the end of the last text, which isn't in the fonts for letters.
TEST_F(TextTest, LettersOfAllScriptsHaveGlyphs) {
    for (const char* word :
         {"Zoë",   "Việt",  "Ελλάδα", "Україна", "Հայաստան", "საქართველო", "עברית", "العربية", "हिन्दी",
          "বাংলা", "ਪੰਜਾਬੀ", "ગુજરાતી", "ଓଡ଼ିଆ",     "தமிழ்",     "తెలుగు",      "ಕನ್ನಡ",  "മലയാളം",  "සිංහල",
          "ไทย",   "ລາວ",   "မြန်မာ",  "ខ្មែរ",    "አማርኛ",     "中文",       "かな",  "한국어",  "A\u20E3"}) {
        for (const FontWeight weight : {FontWeight::Regular, FontWeight::Bold, FontWeight::Title}) {
            TextSettings settings;
            settings.weight = weight;
            TextLayout layout;
            layout.Shape(ui.fonts, word, settings);
            EXPECT_EQ(std::ranges::count(layout.Glyphs(), 0u, &TextLayout::Glyph::glyph), 0) << word;
        }
    }
}

TEST_F(TextTest, TagsChangeColourSizeAndWeight) {
    ColorNames::Set("ball", Color(1, 1, 0));
    const auto read = RichText::Read("<color=ball>A<size=50>B</size></color><b>C</b> 1 < 2 <x> </b>");
    EXPECT_EQ(read.text, u"ABC 1 < 2 <x> </b>");
    ASSERT_EQ(read.spans.size(), 4u);
    EXPECT_EQ(read.spans[0].color, Color(1, 1, 0));
    EXPECT_EQ(read.spans[1].size, 50.0f);
    EXPECT_EQ(read.spans[1].color, Color(1, 1, 0));
    EXPECT_TRUE(read.spans[2].bold);
    EXPECT_EQ(read.spans[3], (TextSpan{.end = read.text.size()}));
    // Tags in a player's name must not affect how the name looks.
    EXPECT_EQ(RichText::Read("<b>" + RichText::Escape("<color=ball>Bo</b>") + "</b>").spans.size(), 1u);
}

TEST_F(TextTest, ShrinksUntilItFits) {
    auto& text = *Add<Text>(root, "text", {200, 60}).Object().Get<Text>();
    TextSettings settings;
    settings.fontSize = 80;
    settings.smallestSize = 10;
    text.SetSettings(settings);
    text.SetText("15 : 40");
    const float used = text.UsedFontSize();
    EXPECT_LT(used, 80);
    EXPECT_GT(used, 35);
    text.GetRect().SetSize({400, 200});
    EXPECT_EQ(text.UsedFontSize(), 80);
    text.GetRect().SetSize({5, 5});
    EXPECT_EQ(text.UsedFontSize(), 10) << "the text must not get smaller than allowed";
    EXPECT_NEAR(text.Measure("one\ntwo", 400).y, 2 * text.Measure("A", 400).y, 0.01f);
}

TEST_F(TextTest, EndsWithDotsIfItDoesNotFit) {
    const auto show = [&](std::string_view written, Vector2 room) {
        TextSettings settings;
        settings.cuts = true;
        TextLayout layout;
        layout.Shape(ui.fonts, written, settings);
        const float fontSize = layout.Fit(room);
        EXPECT_LE(layout.Size(fontSize).x, room.x + 1.0f);
        EXPECT_LE(layout.Size(fontSize).y, room.y + 1.0f);
        std::u16string shown;
        std::vector<const TextLayout::Glyph*> glyphs;
        for (const auto& line : layout.Lines()) {
            layout.OrderLine(line, glyphs);
            for (const auto* glyph : glyphs)
                shown += glyph->unit < layout.Units().size() ? layout.Units()[glyph->unit] : u'.';
        }
        return shown;
    };
    EXPECT_EQ(show("The ball is out", {150, 100}), u"The ball is out");
    EXPECT_EQ(show("The ball is out, and so is the next", {150, 100}), u"The ball is out,...");
    EXPECT_EQ(show("The ball\n\nis out", {400, 90}), u"The ball...");
    EXPECT_EQ(show("אבגד הוזח טיכל", {90, 50}).substr(0, 3), u"...") << "text from right to left ends on the left";
}

// If the font of most texts is damaged, another one with the same characters must replace it.
TEST_F(TextTest, LinesDoNotOverlapIfTheirFontIsDamaged) {
    std::vector<std::string> logged;
    const LogListener listener(logged);
    const TemporaryFolder folder;
    WriteFile(folder / "Manrope-SemiBold.ttf", "damaged");
    stage.assets.AddFiles(std::make_shared<Marrowvale::AssetFolder>(folder.path));
    TextLayout layout;
    layout.Shape(ui.fonts, "15\n40", {});
    layout.Break(500, 36);
    EXPECT_GT(layout.Size(36).y, 2 * 36);
    EXPECT_FALSE(layout.Glyphs().front().font->IsColored()) << "digits must not come from the font with emojis";
    EXPECT_THAT(logged, ElementsAre("Font {File} is missing"));
}

TEST_F(TextTest, TextFieldHandlesTyping) {
    TextField& field = AddField({400, 100});
    field.characterLimit = 6;
    std::vector<std::string> changes, ended;
    const auto changed = field.onChanged.Add([&](const std::string& text) { changes.push_back(text); });
    const auto endEdit = field.onEndEdit.Add([&](const std::string& text) { ended.push_back(text); });
    Type("lost");
    Frame();
    Tap({0, 0});
    Type("J\u00f6");
    Press(Key::Left);
    Type("ai\n");
    Press(Key::Tab);  // no effect, because there is no other field
    Press(Key::Backspace);
    EXPECT_EQ(field.GetText(), "Ja\u00f6");
    Type("\U0001F3BE");  // a tennis ball, which counts as two characters
    Type("xyz");
    EXPECT_EQ(field.GetText(), "Ja\U0001F3BEx\u00f6") << "the text may have at most six characters";
    EXPECT_TRUE(stage.input.GetKeyDown(Key::Escape) == false);
    const auto release = [&](Key key) {
        InputEvent event{.kind = InputEvent::Kind::KeyUp};
        event.key = key;
        stage.input.Push(event);
        Frame(0.02f);
    };
    Press(Key::Escape);
    EXPECT_FALSE(ui.events.GetKeyDown(Key::Escape)) << "the text field has used the key";
    EXPECT_THAT(ended, ElementsAre(field.GetText()));
    Frame(0.02f);
    release(Key::Escape);
    EXPECT_FALSE(ui.events.GetKeyUp(Key::Escape)) << "this release belongs to the same key press";
    Press(Key::Escape);
    EXPECT_TRUE(ui.events.GetKeyDown(Key::Escape));
    release(Key::Escape);
    EXPECT_TRUE(ui.events.GetKeyUp(Key::Escape));
    const size_t before = changes.size();
    field.SetText(field.GetText());
    EXPECT_EQ(changes.size(), before);
}

TEST_F(TextTest, TextFieldSupportsTheUsualShortcuts) {
    TextField& field = AddField({900, 100});
    TextField& other = AddField({900, 100}, {0, -200});
    field.characterLimit = 20;
    field.SetText("Old name");
    Frame();
    field.Activate();
    Type("My new team");
    EXPECT_EQ(field.GetText(), "My new team") << "typing must replace the selected text";
    Press(Key::Left, Shift | Control);
    Press(Key::X, Control);
    EXPECT_EQ(field.GetText(), "My new ");
    Press(Key::Home);
    Press(Key::V, Control);
    EXPECT_EQ(field.GetText(), "teamMy new ");
    Press(Key::Z, Control);
    Press(Key::Z, Control);
    EXPECT_EQ(field.GetText(), "My new team");
    Press(Key::Z, Control);
    Press(Key::Z, Control);
    EXPECT_EQ(field.GetText(), "Old name") << "there is nothing left to undo";
    Press(Key::Y, Control);
    EXPECT_EQ(field.GetText(), "My new team");
    Press(Key::End);
    Press(Key::Backspace, Control);
    Press(Key::Backspace, Control);
    EXPECT_EQ(field.GetText(), "My ");
    Type("e\u0301\U0001F468\u200D\U0001F467");  // a letter of two characters, and a family emoji of three
    Press(Key::Backspace);
    EXPECT_EQ(field.GetText(), "My e\u0301");
    Type("\u0E19\u0E35\u0E49");  // a Thai letter with its vowel and tone mark
    Press(Key::Backspace);
    EXPECT_EQ(field.GetText(), "My e\u0301\u0E19\u0E35")
        << "Backspace must delete only the last mark, because each one was typed separately";
    Press(Key::Backspace);
    Press(Key::Backspace);
    Press(Key::Left, Shift);
    Type("o");
    Press(Key::A, Control);
    Press(Key::C, Control);
    Press(Key::Right);
    Press(Key::V, Control);
    EXPECT_EQ(field.GetText(), "My oMy o");

    Type("\u0633\u0644\u0627\u0645");  // Arabic, from right to left
    EXPECT_LT(field.label->PositionOf(12).x, field.label->PositionOf(9).x);
    Press(Key::Z, Control);

    Press(Key::Tab);
    EXPECT_TRUE(other.IsFocused());
    Press(Key::Tab, Shift);
    EXPECT_TRUE(field.IsFocused());
    std::string line;
    const auto sending = field.onSubmitted.Add([&](const std::string& text) {
        line = text;
        field.Activate();
    });
    Press(Key::Enter);
    EXPECT_EQ(line, "My oMy o");
    EXPECT_TRUE(field.IsFocused()) << "a field must stay focused if it's activated again on submit";
    Clipboard::Set("Two\r\nlines\n");
    Press(Key::V, Control);
    EXPECT_EQ(field.GetText(), "Two lines");
}

// In a line that mixes left-to-right and right-to-left text, the caret must reach the beginning and the end of the
// text.
TEST_F(TextTest, CaretReachesBothEndsOfBidirectionalText) {
    TextField& field = AddField({900, 100});
    Frame();
    for (const auto& [text, endsAtTheLeft] : std::map<std::string, bool>{{"Ana \u05E9\u05DC\u05D5\u05DD", false},
                                                                         {"\u05E9\u05DC\u05D5\u05DD Ana", true},
                                                                         {"\u0633\u0644\u0627\u0645 12", true}}) {
        SCOPED_TRACE(text);
        field.SetText(text);
        Frame();
        const float end = endsAtTheLeft ? -440.0f : 440.0f;
        Pause();
        Tap({end, 0});
        Type("!");
        EXPECT_EQ(field.GetText(), text + "!");
        Pause();
        Tap({-end, 0});
        Type("?");
        EXPECT_EQ(field.GetText(), "?" + text + "!");
        Press(Key::End);
        Press(Key::Backspace);
        Press(Key::Home);
        Press(Key::Delete);
        EXPECT_EQ(field.GetText(), text);
    }
}

TEST_F(TextTest, MouseSelectsTextInAField) {
    TextField& field = AddField({900, 100});
    field.SetText("My new team");
    Frame();
    const auto mouse = [&](InputEvent::Kind kind, size_t unit, float aside = 0.0f) {
        InputEvent event{.kind = kind, .pointer = InputEvent::MousePointer};
        event.position = field.label->PositionOf(unit) + Vector2{500 + aside, 1000};
        stage.input.Push(event);
        Frame(0.02f);
    };
    const auto click = [&](size_t unit, float aside) {
        mouse(InputEvent::Kind::PointerDown, unit, aside);
        mouse(InputEvent::Kind::PointerUp, unit, aside);
    };
    mouse(InputEvent::Kind::PointerDown, 3);
    mouse(InputEvent::Kind::PointerMove, 5);
    mouse(InputEvent::Kind::PointerMove, 7);
    mouse(InputEvent::Kind::PointerUp, 7);
    Press(Key::Delete);
    EXPECT_EQ(field.GetText(), "My team");
    // Double-click the last letter of "My" in the first round, and the first letter of "team" in the second one.
    for (const float aside : {-3.0f, 3.0f}) {
        field.SetText("My team");
        Pause();
        click(aside < 0.0f ? 2 : 3, aside);
        click(aside < 0.0f ? 2 : 3, aside);
        Type("Our");
        EXPECT_EQ(field.GetText(), aside < 0.0f ? "Our team" : "My Our");
    }
    Pause();
    for (int i = 0; i < 3; ++i) click(2, 1.0f);
    Type("Us");
    EXPECT_EQ(field.GetText(), "Us");
}

TEST_F(TextTest, LongTextScrollsToKeepTheCaretVisible) {
    for (const bool hasLines : {false, true}) {
        SCOPED_TRACE(hasLines ? "several lines" : "one line");
        RectTransform& rect = Add<Picture, TextField>(root, "field", {500, 120});
        auto& field = *rect.Object().Get<TextField>();
        Text& label = *Add<Text>(rect, "label", {400, 100}).Object().Get<Text>();
        field.label = &label;
        field.caret = &Add<Picture>(rect, "caret", {4, 50});
        TextSettings settings;
        settings.wraps = hasLines;
        settings.alignment = hasLines ? Vector2{0.0f, 0.0f} : Vector2{0.0f, 0.5f};
        label.SetSettings(settings);
        // Returns whether a position is inside the label. The position is relative to the label's middle.
        const auto isInSight = [&](Vector2 place) { return std::abs(place.x) <= 200.5f && std::abs(place.y) <= 50.5f; };
        const auto caret = [&] { return field.caret->AnchoredPosition(); };
        const auto placeOf = [&](size_t unit) { return label.GetRect().AnchoredPosition() + label.PositionOf(unit); };
        Frame();
        Tap({0, 0});
        std::string typed;
        for (const char* word : {"That was ", "a great match ", "yesterday, ", "shall we play ", "again tonight? "}) {
            typed += word;
            Type(word);
            EXPECT_TRUE(isInSight(caret())) << word;
        }
        EXPECT_EQ(label.UsedFontSize(), settings.fontSize);
        EXPECT_FALSE(isInSight(placeOf(0)));
        Press(Key::Left);
        EXPECT_TRUE(isInSight(placeOf(typed.size()))) << "the letters around the caret must be visible, too";

        // A finger can drag the text, but only as far as its beginning or end.
        const Vector2 end = caret();
        Drag({0, 0}, {450, -450});
        EXPECT_FALSE(isInSight(caret()));
        Drag({0, 0}, {450, -450});
        EXPECT_TRUE(isInSight(placeOf(0)));
        Tap({-200, 45});
        Press(Key::Delete);
        EXPECT_EQ(field.GetText(), typed.substr(1));
        Press(Key::End);
        EXPECT_GE(caret().x, end.x - 20);
        Press(Key::Up);
        EXPECT_TRUE(isInSight(caret()));
        Press(Key::Home);
        EXPECT_TRUE(isInSight(caret()));
        Press(Key::End);
        field.Deactivate();
        EXPECT_TRUE(isInSight(placeOf(0))) << "after editing, the beginning must be visible again";
        rect.Object().Destroy();
        Frame();
    }
}

TEST_F(TextTest, EmojisAreColouredPictures) {
    auto& text = *Add<Text>(root, "text", {800, 100}).Object().Get<Text>();
    text.SetColor(Color(1, 0, 0));
    text.SetText("Ana \U0001F3BE");
    const std::vector<Vertex> vertices = text.GetMesh(canvas).vertices;
    ASSERT_EQ(vertices.size(), 16u);
    EXPECT_EQ(vertices.front().color, Color32(255, 0, 0));
    EXPECT_EQ(vertices.back().color, Color32(255, 255, 255));
    EXPECT_EQ(text.GetTexture(), ui.emojis.GetTexture());
    text.SetText("\U0001F468\u200D\U0001F469\u200D\U0001F467");
    EXPECT_EQ(text.GetMesh(canvas).vertices.size(), 4u) << "a family emoji must be a single picture";
    text.SetText("Ana");
    text.GetMesh(canvas);
    EXPECT_FALSE(text.GetTexture());
}

}  // namespace
