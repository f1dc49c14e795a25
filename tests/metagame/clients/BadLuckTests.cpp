#include <sys/wait.h>

#include <csignal>

#include "core/logging/Logger.h"
#include "tests/app/BackendProcess.h"
#include "tests/metagame/clients/ClientsTest.h"

namespace Metagame {
namespace {

Backend::BackendSettings BackendOf(const std::filesystem::path& folder) {
    return {.httpPort = 0,
            .connectorPort = 0,
            .matchServerPassword = "secret",
            .linkedAccountsKey = "links",
            .socialServerKey = "social key",
            .assetsFolder = Platform::AssetsFolder(),
            .dataFolder = folder / "backend"};
}

Phone::Settings PhoneOf(const std::filesystem::path& folder, uint16_t port) {
    return {.port = port,
            .configs = Platform::LoadDataAsset<DownloadableConfigsAsset>(Platform::AssetsFolder() /
                                                                         "metagame/DownloadableConfigs.json"),
            .folder = folder / "phone"};
}

// A game with a back-end of its own, in a process that can be killed.
class Game {
public:
    explicit Game(const std::filesystem::path& folder) {
        int ends[2];
        if (pipe(ends) != 0) throw std::runtime_error("no pipe");
        id = fork();
        if (id == 0) {
            Play(folder, ends[1]);
            _exit(0);
        }
        close(ends[1]);
        line = ends[0];
    }
    Game(const Game&) = delete;
    ~Game() {
        kill(id, SIGKILL);
        waitpid(id, nullptr, 0);
        close(line);
    }

    std::string Account() const {
        std::string publicId(64, ' ');
        const ssize_t size = read(line, publicId.data(), publicId.size());
        publicId.resize(static_cast<size_t>(std::max<ssize_t>(size, 0)));
        return publicId;
    }

private:
    static void Play(const std::filesystem::path& folder, int line) {
        Logger::SetSink([](const LogEvent&) {});
        const auto cluster = Cluster::InProcessCluster::Create();
        const auto join = [&](Cluster::Newcomer newcomer) {
            return Cluster::InProcessCluster::Join(cluster, std::move(newcomer));
        };
        const Backend::BackendServer backend(BackendOf(folder), join);
        Phone phone(PhoneOf(folder, backend.ConnectorPort()));
        phone.Start();
        bool isTold = false;
        for (int frame = 0;; ++frame) {
            phone.Pass(0.002);
            if (!isTold && phone.IsReady()) {
                const std::string& publicId = phone.Caches().PlayerCache.PublicId();
                isTold = write(line, publicId.data(), publicId.size()) > 0;
            }
            if (isTold && frame % 50 == 0) phone.Clients().CreateMetagamePlayerClient()->ChangeAvatar("cat", {}, {});
            std::this_thread::sleep_for(std::chrono::microseconds(200));
        }
    }

    pid_t id = 0;
    int line = 0;
};

TEST(KilledGame, ComesBackIntoItsAccount) {
    const TemporaryFolder folder;
    const std::string account = Game(folder.path).Account();
    ASSERT_FALSE(account.empty());
    for (const int milliseconds : {50, 150, 250, 400, 600}) {
        const Game game(folder.path);
        std::this_thread::sleep_for(std::chrono::milliseconds(milliseconds));
    }
    EXPECT_EQ(Game(folder.path).Account(), account);
}

// The account reaches the disk as soon as there is room.
TEST(FullDisk, KeepsNobodyOutOfTheGame) {
    const TemporaryFolder folder;
    const auto cluster = Cluster::InProcessCluster::Create();
    const BackendProcess backend(BackendOf(folder.path), [&](Cluster::Newcomer newcomer) {
        return Cluster::InProcessCluster::Join(cluster, std::move(newcomer));
    });
    Logger::SetSink([](const LogEvent&) {});
    std::signal(SIGXFSZ, SIG_IGN);  // a write beyond the limit fails then, as on a full disk
    const auto limitFiles = [](rlim_t size) {
        const rlimit limit{size, RLIM_INFINITY};
        setrlimit(RLIMIT_FSIZE, &limit);
    };
    const auto account = [&](const auto& then) {
        Phone phone(PhoneOf(folder.path, backend.ConnectorPort()));
        phone.Start();
        for (int frame = 0; frame < 10000 && !phone.IsReady(); ++frame) {
            phone.Pass(0.002);
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        then();
        Marrowvale::Preferences::Of(phone.Engine()).Save();
        return phone.IsReady() ? phone.Caches().PlayerCache.PublicId() : "";
    };
    limitFiles(0);
    const std::string first = account([&] { limitFiles(RLIM_INFINITY); });
    EXPECT_NE(first, "");
    limitFiles(0);
    const std::string again = account([] {});
    limitFiles(RLIM_INFINITY);
    EXPECT_EQ(again, first);
    Logger::SetSink(Logger::WriteToStandardOutput);
}

}  // namespace
}  // namespace Metagame
