#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "core/util/InputUtil.h"
#include "core/util/Localization.h"
#include "core/util/TextUtil.h"

using namespace Utils;

namespace {

TEST(InputUtil, RemovesInvalidCharactersFromInput) {
    EXPECT_EQ(InputUtil::RemoveInvalidCharacters("  Blue-Sky 2 "), "BlueSky2");
    EXPECT_EQ(InputUtil::RemoveInvalidCharacters("Zoë 😀 ٣ 네트!?"), "Zoë٣네트");
    EXPECT_EQ(InputUtil::RemoveInvalidCharacters("राहुल วิชัย!"), "राहुलวิชัย") << "vowels may be combining marks";
    EXPECT_EQ(InputUtil::RemoveInvalidCharacters("ก่่่ राााहुल"), "ก่राााहुल")
        << "repeated marks would pile up above the line";
    for (const std::string name : {"ප්\u200Dරියා", "র\u200D্যাচেল", "علی\u200Cرضا"})
        EXPECT_EQ(InputUtil::RemoveInvalidCharacters(name), name)
            << "invisible characters that join or separate letters are kept";
    EXPECT_EQ(InputUtil::RemoveInvalidCharacters("e\u0301 a\u200Db \u0442\u0489"), "eab\u0442")
        << "marks and joiners that these letters don't need are removed";
    EXPECT_EQ(InputUtil::RemoveInvalidSpaces(" "), "");
    EXPECT_EQ(InputUtil::RemoveInvalidSpaces("  a   b  "), "a b ");
    EXPECT_EQ(InputUtil::TruncateAfterMaxSize("abcdef", 4), "abcd");
    EXPECT_EQ(InputUtil::TruncateAfterMaxSize("a😀b", 2), "a") << "half an emoji is dropped";
    EXPECT_EQ(InputUtil::TruncateAfterMaxSize("a😀b", 3), "a😀");
    EXPECT_TRUE(InputUtil::HasValidLength("😀b", 3, 3));
    EXPECT_FALSE(InputUtil::HasValidLength("ab", 3, 16));
    EXPECT_FALSE(InputUtil::HasValidLength("", 0, 16));
}

TEST(StringFormatterUtil, MakesPlayerNamesFromDeviceNames) {
    const std::pair<const char*, const char*> cases[] = {{"Tester's iPhone", "Tester"},
                                                         {"Tester’s iPad Air", "Tester"},
                                                         {"iPhone de Casa", "Casa"},
                                                         {"iPhone", ""},
                                                         {"iPad Uma", "ma"},
                                                         {"Living Room Tablet", "Living Roo"}};
    for (const auto& [device, name] : cases) EXPECT_EQ(StringFormatterUtil::SanitizeDeviceName(device), name) << device;
}

TEST(StringFormatterUtil, RemovesEmojis) {
    const std::pair<const char*, const char*> cases[] = {{"Hi 👋🏽!", "Hi !"},
                                                         {"Room 1 #2 *", "Room 1 #2 *"},
                                                         {"1️⃣ 🇫🇷 🏴󠁧󠁢󠁥󠁮󠁧󠁿", "  "},
                                                         {"👩‍👩‍👧‍👦 ❤️ ™ ©", "   "},
                                                         {"Zoë 네트", "Zoë 네트"}};
    for (const auto& [text, without] : cases) EXPECT_EQ(StringFormatterUtil::WithoutEmojis(text), without) << text;
}

TEST(TextUtil, CutsTextsByBytes) {
    std::string korean, cut;
    for (int i = 0; i < 60; ++i) korean += "네";
    for (int i = 0; i < 33; ++i) cut += "네";
    EXPECT_EQ(ByteSubstring(korean, 0, 100), cut + "\uFFFD");
    EXPECT_EQ(ByteSubstring("abc", 1, 1), "b");
    EXPECT_THROW(ByteSubstring("abc", 1, 3), std::out_of_range);
}

TEST(TextUtil, RepairsWronglyDecodedKorean) {
    EXPECT_EQ(GetKoreanEncodedString("³×Æ®"), "네트");  // EUC-KR bytes that were read as one character each
    EXPECT_EQ(Utf16ToUtf8("é"), "Ã©");
    EXPECT_THAT(GenerateUniqueID(), testing::MatchesRegex("[0-9a-f]{32}"));
}

TEST(TextUtil, ReadsAndWritesColours) {
    EXPECT_EQ(GetColorFromHtmlString("Red"), GetColorFromHtmlString("#f00"));
    EXPECT_EQ(GetHtmlStringFromColor({1, 0.5f, 0, 1}), "FF8000");
    EXPECT_EQ(GetRichTextColorTag({1, 0, 0, 0}), "<color=#FF0000>");
    EXPECT_EQ(GetHtmlStringFromColor(GetColorFromHtmlString("#ff8000")), "FF8000");
    EXPECT_EQ(GetColorFromHtmlString("#f80"), GetColorFromHtmlString("#FF8800FF"));
    EXPECT_EQ(GetColorFromHtmlString("#12345600").a, 0.0f);
    for (const char* text : {"", "#", "ff8000", "#ff800", "#ff800g"}) {
        EXPECT_EQ(GetColorFromHtmlString(text), Platform::Color::Clear) << text;
    }
}

TEST(Localization, MissingNamesAreDerivedFromTheirKeys) {
    const Marrowvale::Localization texts{};  // contains no texts
    EXPECT_EQ(texts.GetName("tournament_spring_cup_name"), "Spring Cup");
    EXPECT_EQ(texts.GetName("shop_badge_easter"), "Easter");
    EXPECT_EQ(texts.GetName("tour_7_name"), "Tour 7");
    EXPECT_EQ(texts.GetName("Lucky 7_8"), "Lucky 7_8") << "a text that isn't a key stays as it is";
}

}  // namespace
