#include "app/client/OpenWindow.h"

#include <gtest/gtest.h>

#include <future>

#include "stage/Stage.h"
#include "tests/core/PassUntil.h"
#include "tests/core/TemporaryFolder.h"

namespace App {
namespace {

TEST(OpenWindowTest, ComesUpForWhoOpensTheGameAgain) {
    const TemporaryFolder folder;
    Platform::Engine engine;
    engine.application.dataPath = folder.path;
    Platform::Device& device =
        Platform::Stage::Create(engine, {.display = Platform::StageSettings::Display::None}).device;
    const OpenWindow window(engine.application);
    const auto answers = window.Answer(engine);
    for (const bool mayComeUp : {true, false}) {
        device.SetFocus(mayComeUp);
        const std::string link = mayComeUp ? "https://example.org/replay" : "";
        auto isSeen = std::async(std::launch::async, [&] { return window.Call(link); });
        const auto isAnswered = [&] { return isSeen.wait_for(std::chrono::seconds(0)) == std::future_status::ready; };
        ASSERT_TRUE(PassUntil(engine, isAnswered));
        EXPECT_EQ(isSeen.get(), mayComeUp);
        EXPECT_EQ(device.OpenedWith(), "https://example.org/replay");
    }
    EXPECT_TRUE(std::filesystem::is_empty(folder.path));
}

}  // namespace
}  // namespace App
