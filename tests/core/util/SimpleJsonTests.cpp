#include "core/util/SimpleJson.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "platform/data/JsonText.h"

using namespace Utils;
using Marrowvale::DateTime;
using Platform::DataError;
using testing::ElementsAre;
using testing::Pair;

namespace {

boost::json::object Parse(std::string_view text) { return Platform::Json::Parse(text).as_object(); }

TEST(SimpleJson, ConvertsBetweenValueTypes) {
    const auto json =
        Parse(R"({"number": 3, "text": " 3 ", "half": 2.5, "flag": true, "flagText": "False", "null": null,
        "big": 18446744073709551615, "word": "x", "date": "2026-01-05T10:00:00+01:00", "large": 1e10, "object": {"a": 1}})");
    EXPECT_EQ(Get<int32_t>(json, "number"), 3);
    EXPECT_EQ(Get<int32_t>(json, "text"), 3);
    EXPECT_EQ(Get<int32_t>(json, "half"), 2);
    EXPECT_EQ(Get<int32_t>(json, "flag"), 1);
    EXPECT_EQ(Get<float>(json, "number"), 3.0f);
    EXPECT_EQ(Get<std::string>(json, "number"), "3");
    EXPECT_EQ(Get<std::string>(json, "half"), "2.5");
    EXPECT_EQ(Get<std::string>(json, "flag"), "True");
    EXPECT_EQ(Get<std::string>(json, "null"), "");
    EXPECT_EQ(Get<uint64_t>(json, "big"), 18446744073709551615u);
    EXPECT_EQ(Get<int64_t>(json, "large"), 10000000000);
    EXPECT_TRUE(Get<bool>(json, "half"));
    EXPECT_FALSE(Get<bool>(json, "flagText"));
    EXPECT_EQ(Get<DateTime>(json, "date"), *Marrowvale::ParseDateTime("2026-01-05 09:00"));
    EXPECT_EQ(Get<int16_t>(Get<boost::json::object>(json, "object"), "a"), 1);

    EXPECT_EQ(GetWithDefault(json, "null", 7), 7);
    EXPECT_EQ(GetWithDefault(json, "missing", 7), 7);
    EXPECT_EQ(GetWithDefault(json, "missing", "seven"), "seven");
    EXPECT_THROW(GetWithDefault(json, "word", 7), DataError);
    EXPECT_THROW(Get<int32_t>(json, "null"), DataError);
    EXPECT_THROW(Get<int32_t>(json, "large"), DataError);
    EXPECT_THROW(Get<int64_t>(json, "big"), DataError);
    EXPECT_THROW(Get<bool>(json, "word"), DataError);
    EXPECT_THROW(Get<boost::json::object>(json, "number"), DataError);
    try {
        Get<int32_t>(json, "missing");
        FAIL();
    } catch (const DataError& error) {
        EXPECT_STREQ(error.what(), "Key not present on JSON: missing");
    }
}

TEST(SimpleJson, DictionariesKeepTheirOrder) {
    EXPECT_THAT(ToDictionary<int32_t>(Parse(R"({"b": 2, "a": "1"})")), ElementsAre(Pair("b", 2), Pair("a", 1)));
    const auto length = [](const std::string& key) { return key.size(); };
    EXPECT_THAT(ToDictionary<int32_t>(Parse(R"({"bb": 2, "a": 1})"), length), ElementsAre(Pair(2u, 2), Pair(1u, 1)));
    EXPECT_THROW(ToDictionary<int32_t>(Parse(R"({"b": 2, "a": 1})"), length), DataError);
}

}  // namespace
