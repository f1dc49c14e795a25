#include <sys/wait.h>

#include <csignal>
#include <random>

#include "tests/app/BackendProcess.h"
#include "tests/core/logging/LogListener.h"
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

// Runs a game and its back-end in a child process, which the test can kill at any moment. The player in this game keeps
// buying gems.
class Game {
public:
    explicit Game(const std::filesystem::path& folder) {
        int ends[2];
        if (pipe(ends) != 0) throw std::runtime_error("could not create a pipe");
        id = fork();
        if (id == 0) {
            Play(folder, ends[1]);
            _exit(0);
        }
        close(ends[1]);
        news = fdopen(ends[0], "r");
    }
    Game(const Game&) = delete;
    ~Game() {
        Kill();
        std::fclose(news);
    }

    // The state of the player's account, which the child process reports at its start and after each purchase. Hear()
    // waits for the next report, and returns nothing once the process has ended.
    struct Purse {
        std::string account;
        int32_t gems = 0;
    };
    std::optional<Purse> Hear() {
        char account[65];
        Purse purse;
        if (std::fscanf(news, "%64s %d", account, &purse.gems) != 2) return std::nullopt;
        purse.account = account;
        return purse;
    }
    void Kill() {
        if (id == 0) return;
        kill(id, SIGKILL);
        waitpid(std::exchange(id, 0), nullptr, 0);
    }

private:
    static void Play(const std::filesystem::path& folder, int line) {
        const LogListener silence;
        const auto cluster = Cluster::InProcessCluster::Create();
        const auto join = [&](Cluster::Newcomer newcomer) {
            return Cluster::InProcessCluster::Join(cluster, std::move(newcomer));
        };
        Backend::BackendSettings settings = BackendOf(folder);
        settings.isOnPlayersDevice = settings.isForDevelopment = true;
        const Backend::BackendServer backend(settings, join);
        Phone phone(PhoneOf(folder, backend.ConnectorPort()));
        phone.Start();
        const auto tell = [&](const auto&...) {
            const PlayerCache& player = phone.Caches().PlayerCache;
            dprintf(line, "%s %d\n", player.PublicId().c_str(), player.HardCurrency());
        };
        bool isTold = false;
        while (true) {
            phone.Pass(0.002);
            if (phone.IsReady() && !std::exchange(isTold, true)) tell();
            const auto shop = phone.IsReady() ? phone.Clients().CreateMetagameShopClient() : nullptr;
            if (shop && !shop->WaitingForIapResponse()) shop->BuyItemAtLocation("tennis.gems.1", tell);
            std::this_thread::sleep_for(std::chrono::microseconds(200));
        }
    }

    pid_t id = 0;
    std::FILE* news = nullptr;
};

// Damages a file as a power cut or a worn disk might: cuts it in half, empties it, fills a page with zeros, or flips a
// bit.
void Damage(const std::filesystem::path& file, std::mt19937& random) {
    std::string bytes = Platform::ReadFile(file);
    const size_t page = std::min<size_t>(4096, bytes.size()),
                 place = random() % (bytes.size() - page + 1) / page * page;
    switch (random() % 4) {
        case 0: bytes.resize(bytes.size() / 2); break;
        case 1: bytes.clear(); break;
        case 2: std::fill_n(bytes.begin() + static_cast<ptrdiff_t>(place), page, '\0'); break;
        default: bytes[random() % bytes.size()] ^= 1;
    }
    Platform::WriteFile(file, bytes);
}

// Kills the game 6 times. For a longer test, set the environment variable TENNIS_KILLS to a higher number.
TEST(KilledGame, KeepsAllPurchasesEvenIfAFileIsDamaged) {
    const TemporaryFolder folder;
    const char* wanted = std::getenv("TENNIS_KILLS");
    std::mt19937 random(1);
    Game::Purse last;
    for (int kills = wanted ? std::atoi(wanted) : 6; kills > 0; --kills) {
        Game game(folder.path);
        const auto first = game.Hear();
        ASSERT_TRUE(first.has_value()) << "the game didn't start, " << kills << " kills before the end";
        if (!last.account.empty()) {
            ASSERT_EQ(first->account, last.account);
            ASSERT_GE(first->gems, last.gems) << kills << " kills before the end";
        }
        std::this_thread::sleep_for(std::chrono::milliseconds(random() % (kills % 3 == 0 ? 2000 : 300)));
        game.Kill();
        for (auto purse = first; purse; purse = game.Hear()) last = *purse;
        Damage(folder / (kills % 2 == 0 ? "backend/backend.db" : "phone/data/preferences"), random);
    }
}

// Players must be able to play even if the disk is full. Their account is saved as soon as there's space again.
TEST(FullDisk, DoesNotKeepPlayersOutOfTheGame) {
    const TemporaryFolder folder;
    const auto cluster = Cluster::InProcessCluster::Create();
    const BackendProcess backend(BackendOf(folder.path), [&](Cluster::Newcomer newcomer) {
        return Cluster::InProcessCluster::Join(cluster, std::move(newcomer));
    });
    const LogListener silence;
    // Simulate a full disk by limiting the size of files. By default, a signal would end the process when it exceeds
    // the limit, so ignore this signal. Writing then fails instead.
    std::signal(SIGXFSZ, SIG_IGN);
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
}

}  // namespace
}  // namespace Metagame
