#include "scene/quality/QualityUtil.h"

#include <gtest/gtest.h>

#include "stage/Stage.h"

using namespace Platform;

namespace {

TEST(QualityTest, OnlyTheHighestQualityLevelBlurs) {
    Engine engine(std::make_unique<ManualClock>());
    Stage& stage = Stage::Create(engine, {.display = StageSettings::Display::None});
    std::vector<std::string> heard;
    const auto subscription = Utils::QualityUtil::QualityChanged(engine).Add(
        [&] { heard.push_back(Utils::QualityUtil::QualityName(Utils::QualityUtil::Level(engine))); });
    for (const int level : {0, 2, 1}) {
        Utils::QualityUtil::SetQuality(engine, level);
        EXPECT_EQ(Utils::BlurSettingsUtil::IsTiltShiftEnabled(engine), level == 2);
        EXPECT_EQ(Utils::BlurSettingsUtil::IsUiStaticBlurEnabled(engine), level == 2);
        EXPECT_EQ(stage.rendering.sceneQuality.resolution == 1.0f, level == 2);
    }
    EXPECT_EQ(heard, (std::vector<std::string>{"low", "high", "medium"}));
    EXPECT_EQ(Utils::QualityUtil::QualityName(-1), "low");
    EXPECT_EQ(Utils::QualityUtil::QualityName(99), "high");
}

}  // namespace
