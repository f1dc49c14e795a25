#include "app/client/OpenWindow.h"

#include <gtest/gtest.h>

#include <future>

#include "stage/Stage.h"
#include "tests/core/PassUntil.h"
#include "tests/core/TemporaryFolder.h"

namespace App {
namespace {

TEST(OpenWindowTest, StartingTheGameTwiceShowsTheOpenWindow) {
    const TemporaryFolder folder;
    Platform::Engine engine;
    ASSERT_TRUE(engine.application.TakeDevice(folder.path));
    engine.application.shippedPath = folder.path;
    Platform::Device& device =
        Platform::Stage::Create(engine, {.display = Platform::StageSettings::Display::None}).device;
    const OpenWindow window(engine.application);
    const auto answers = window.Answer(engine);
    for (const bool mayComeUp : {true, false}) {
        device.SetFocus(mayComeUp);
        const std::string link = mayComeUp ? "https://example.org/replay" : "";
        auto reply = std::async(std::launch::async, [&] { return window.Call(link); });
        const auto isAnswered = [&] { return reply.wait_for(std::chrono::seconds(0)) == std::future_status::ready; };
        ASSERT_TRUE(PassUntil(engine, isAnswered));
        EXPECT_EQ(reply.get(), mayComeUp ? OpenWindow::Reply::Seen : OpenWindow::Reply::Unseen);
        EXPECT_EQ(device.OpenedWith(), "https://example.org/replay");
    }
    // An impatient player might click the game's icon twice. Then two new processes contact the open window, which must
    // answer both.
    std::vector<std::string> opened;
    const auto links = device.onOpened.Add([&opened](const std::string& link) { opened.push_back(link); });
    for (const bool mayComeUp : {true, false}) {
        device.SetFocus(mayComeUp);
        std::vector<std::future<OpenWindow::Reply>> replies;
        for (const char* link : {"first", "second"}) {
            replies.push_back(std::async(std::launch::async, [&window, link] { return window.Call(link); }));
            ASSERT_TRUE(PassUntil(engine, [&] { return !opened.empty() && opened.back() == link; }));
        }
        for (auto& reply : replies) {
            ASSERT_TRUE(PassUntil(
                engine, [&] { return reply.wait_for(std::chrono::seconds(0)) == std::future_status::ready; }));
            if (mayComeUp) {
                EXPECT_EQ(reply.get(), OpenWindow::Reply::Seen);
            }
        }
    }
    // The open game is outdated, and the player has started the new version. The old one must quit.
    engine.application.isOutdated = true;
    auto reply = std::async(std::launch::async, [&window] { return window.Call(""); });
    ASSERT_TRUE(PassUntil(engine, [&engine] { return engine.IsQuitting(); }));
    engine.application = {};  // simulates the end of the program
    EXPECT_EQ(reply.get(), OpenWindow::Reply::Gone);
    EXPECT_TRUE(std::filesystem::is_empty(folder / "data"));
}

}  // namespace
}  // namespace App
