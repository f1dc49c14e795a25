#include <gmock/gmock.h>

#include <cstdlib>

#include "core/config/BuildSettings.h"
#include "platform/data/AssetsFolder.h"
#include "platform/data/Files.h"
#include "platform/data/FolderLock.h"
#include "platform/data/JsonRecord.h"
#include "tests/app/TennisProgram.h"
#include "tests/cluster/ClusterServers.h"
#include "tests/core/HttpTestServer.h"
#include "tests/core/PassUntil.h"

namespace App {
namespace {

// A copy of the program with a settings file and data folder of its own.
class ProgramTest : public testing::Test {
protected:
    ProgramTest() {
        std::filesystem::create_directory(local);
        std::filesystem::create_directory_symlink(Platform::AssetsFolder(), home / "assets");
        std::filesystem::create_directory_symlink(Platform::Application().shippedPath, local / "shipped");
        std::filesystem::copy_file(TennisProgram(), home / "tennis");
        WriteSettings(Marrowvale::BuildSettings::Current());
    }
    void WriteSettings(const Marrowvale::BuildSettings& settings) const {
        Platform::WriteFile(local / "settings.json", Platform::Json::Write(Platform::Json::ToJson(settings)));
    }

    const TemporaryFolder home;
    const std::filesystem::path local = home / "local";
    const std::vector<std::string> game{"env",
                                        "--unset=TENNIS_DEVICE",
                                        "--unset=TENNIS_SETTINGS",
                                        "SDL_VIDEODRIVER=offscreen",
                                        "SDL_AUDIODRIVER=dummy",
                                        home / "tennis",
                                        "--game",
                                        "--size",
                                        "108x234"};  // small, to save time
};

// Starts the game twice. The first window runs the servers for both windows. When the first window is closed, the
// second one must start the servers again.
TEST_F(ProgramTest, SecondWindowTakesOverTheServers) {
    const auto ports = local / "backend/ports.json";
    // Configure a port that is already in use, so that the game must choose free ports. The default port might belong
    // to a game that somebody is playing on this machine.
    const HttpTestServer other([](const auto&) { return HttpTestServer::Response(); });
    Marrowvale::BuildSettings settings = Marrowvale::BuildSettings::Current();
    settings.replayUrl = other.Url("/replay");
    WriteSettings(settings);

    const auto waitFor = [](const std::filesystem::path& file) {
        const auto wait = [] { std::this_thread::sleep_for(std::chrono::milliseconds(20)); };
        return PassFramesUntil(wait, [&] { return std::filesystem::exists(file); }, std::chrono::minutes(2));
    };
    std::optional<ChildProcess> first(game);
    ASSERT_TRUE(waitFor(ports));
    const ChildProcess second(game);
    ASSERT_TRUE(waitFor(local / "device-2/cache/configs")) << "the second window hasn't logged in";
    std::filesystem::remove(ports);
    first.reset();
    // Simulate a third window that takes the folder, but is closed before its servers are ready.
    if (const auto third = Platform::FolderLock::Try(ports.parent_path())) {
        std::this_thread::sleep_for(std::chrono::seconds(4));  // longer than the second window waits for the ports
    }
    EXPECT_TRUE(waitFor(ports));
}

TEST_F(ProgramTest, SaysInThePlayersLanguageIfTheGraphicsAreTooOld) {
    for (const auto& [locale, words] : {std::pair{"en_GB", "too old"}, {"de_DE.UTF-8", "zu alt"}}) {
        // Use Mesa even if the computer has another driver, because only Mesa can pretend to be an old chip.
        std::string command = std::string("LC_ALL=") + locale + " MESA_GLES_VERSION_OVERRIDE=2.0 " +
                              "__EGL_VENDOR_LIBRARY_FILENAMES=/usr/share/glvnd/egl_vendor.d/50_mesa.json timeout 60";
        for (const std::string& word : game) command += " '" + word + "'";
        const std::filesystem::path errors = home / "errors";
        EXPECT_NE(std::system((command + " >/dev/null 2>'" + errors.string() + "'").c_str()), 0);
        EXPECT_THAT(Platform::ReadFile(errors), testing::HasSubstr(words));
    }
}

}  // namespace
}  // namespace App
