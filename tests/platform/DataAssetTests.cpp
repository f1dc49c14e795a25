#include "platform/data/DataAsset.h"
#include "platform/data/Fields.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <fstream>

#include "tests/core/TemporaryFolder.h"

using namespace Platform;

namespace {

struct Inner {
    Vector3 point;
    std::vector<int> numbers;
    FIELDS(point, numbers)
};

struct Asset {
    std::string name;
    float size = 3.0f;
    int64_t id = 0;
    AnimationCurve curve;
    std::map<std::string, Inner> inner;
    std::optional<bool> option;
    FIELDS(name, size, id, curve, inner, option)
};

std::string LoadingFails(const std::string& text) {
    const TemporaryFolder folder;
    const auto path = folder / "asset.json";
    std::ofstream(path) << text;
    try {
        LoadDataAsset<Asset>(path);
        return "";
    } catch (const DataError& error) {
        return std::string(error.what()).substr(path.string().size());
    }
}

TEST(DataAsset, ReadsRecordsAndReportsWhereErrorsAre) {
    const std::string good = R"({
        "name": "Court", "size": 0.1, "id": 9223372036854775807,  // exact
        "curve": [[0, 1], [2, 3]], "inner": {"a": {"point": [1, 2, 3], "numbers": [4]}},
    })";
    EXPECT_EQ(LoadingFails(good), "");
    EXPECT_EQ(LoadingFails("\xEF\xBB\xBF" + good), "");
    const auto asset = Json::ReadAs<Asset>(Json::ParseDataFile(good));
    EXPECT_EQ(asset.id, std::numeric_limits<int64_t>::max());
    EXPECT_FLOAT_EQ(asset.curve.Evaluate(1), 2);
    EXPECT_EQ(asset.inner.at("a").point.z, 3);

    const auto with = [&](std::string from, std::string to) {
        return std::string(good).replace(good.find(from), from.size(), to);
    };
    EXPECT_EQ(LoadingFails(with("[4]", "[4, \"x\"]")), ": inner.a.numbers[1]: expected a number in range");
    EXPECT_EQ(LoadingFails(with("\"size\"", "\"sise\"")), ": the field \"size\" is missing");
    EXPECT_EQ(LoadingFails(with("\"name\"", "\"x\": 1, \"name\"")), ": unknown field \"x\"");
    EXPECT_EQ(LoadingFails(with("[1, 2, 3]", "[1, 2]")), ": inner.a.point: expected 3 numbers");
    EXPECT_THAT(LoadingFails("{\n\"a\" 1}"), testing::HasSubstr("line 2"));
}

TEST(Json, WritesStableTextForHashing) {
    EXPECT_EQ(Json::Write(Json::ToJson(Inner{{0.1f, 2, -3}, {1}})), R"({"point":[0.1,2.0,-3.0],"numbers":[1]})");
    EXPECT_EQ(Json::Write(Json::Parse(R"({"b":1e2,"a":"\u0001\"é"})")), R"({"b":100.0,"a":"\u0001\"é"})");
}

TEST(AnimationCurve, IsConstantOutsideItsKeysAndCubicBetweenThem) {
    const AnimationCurve curve({{1, 0, 0, 0}, {0, 1, 0, 0}});
    EXPECT_EQ(curve.Evaluate(-1), 1);
    EXPECT_EQ(curve.Evaluate(9), 0);
    EXPECT_EQ(curve.Evaluate(0.5f), 0.5f);
    EXPECT_FLOAT_EQ(curve.Evaluate(0.25f), 0.84375f);
    EXPECT_EQ(AnimationCurve().Evaluate(1), 0);
}

}  // namespace
