#include "core/security/SensitiveWordUtil.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "platform/data/AssetsFolder.h"
#include "tests/core/logging/LogListener.h"

namespace {

TEST(SensitiveWords, AreMaskedDespiteOtherCharactersBetweenTheirLetters) {
    Utils::SensitiveWordUtil words;
    EXPECT_EQ(words.ReplaceSensitiveWords("so bad!"), "so bad!") << "no list yet";
    words.InitSensitiveWordMap(std::vector<std::string>{"bad", "ab", "abc", "不好", ""});
    const std::pair<const char*, const char*> cases[] = {{"so bad!", "so****!"},
                                                         {"so  bad.", "so*****."},
                                                         {"b.a.d", "*****"},
                                                         {"baddd", "*****"},
                                                         {"BAD", "BAD"},
                                                         {"ba", "ba"},
                                                         {"", ""},
                                                         {"xabcx", "x**cx"},
                                                         {"bad day", "*****ay"},
                                                         {"真不好!", "真**!"},
                                                         {"é bad é",
                                                          "*****"
                                                          " é"}};
    for (const auto& [text, masked] : cases) EXPECT_EQ(words.ReplaceSensitiveWords(text), masked);
    EXPECT_THAT(words.GetAllSensitiveWords("bad, b-a-d or not"), testing::ElementsAre("bad", ", b-a-d"));

    const LogListener silence;
    EXPECT_FALSE(words.InitSensitiveWordMap(std::filesystem::path("no such file")));
    EXPECT_TRUE(words.ContainsSensitiveWords("bad")) << "the previous list stays";
}

// Forbidden words are also found inside other words and across spaces. So the list must not contain words that appear
// in ordinary texts in this way.
TEST(SensitiveWords, ShippedListDoesNotMatchOrdinaryTexts) {
    Utils::SensitiveWordUtil words;
    ASSERT_TRUE(words.InitSensitiveWordMap(Platform::AssetsFolder() / "resources/WordsBlackList.json"));
    for (const char* text : {"Both shots hit the line", "Das Spiel war sehr gut", "Hay que levantarse", "Larsen",
                             "Marseille", "Scheinbar ein Ass", "Tischlampe", "Schlampermäppchen"})
        EXPECT_EQ(words.ReplaceSensitiveWords(text), text);
    for (const char* text : {"idiot", "Idiot", "IDIOT", "Scheiße", "scheisse", "f o t z e", "Nigger", "FAGGOT"})
        EXPECT_TRUE(words.ContainsSensitiveWords(text)) << text;
}

}  // namespace
