#include "app/scenes/ReplayManager.h"

#include "core/config/BuildSettings.h"
#include "core/device/Preferences.h"
#include "core/logging/Logger.h"
#include "court/hud/MatchHud.h"
#include "court/hud/UIGameplayViewController.h"
#include "match/replay/ReplaySerializerUtil.h"
#include "net/messages/SessionMessages.h"
#include "platform/data/Files.h"

namespace Marrowvale {

namespace {

constexpr const char* Folder = "replays";

}  // namespace

std::filesystem::path ReplayManager::Latest(const std::filesystem::path& data) {
    std::filesystem::path latest;
    if (!std::filesystem::exists(data / Folder)) return latest;
    for (const auto& file : std::filesystem::directory_iterator(data / Folder)) {
        if (latest.empty() || file.last_write_time() > std::filesystem::last_write_time(latest)) latest = file.path();
    }
    return latest;
}

const Server::GameMatch& ReplayManager::World() const {
    static const Server::GameMatch none;
    return replay ? replay->World() : none;
}

void ReplayManager::Begin() { options.download.empty() ? Show(ReadReplay()) : Download(); }

void ReplayManager::Download() {
    const auto environment = EnvironmentData::ProductionEnv(BuildSettings::Current(), GetEngine().application.version);
    screens.emplace(GetEngine(), Device(), "");
    client = screens->Factory().services.clients.CreateReplayClient();
    client->GetReplay(
        environment.ReplayFileUrl(options.download), Device().Configs().LocalHash,
        [this](const Gameplay::ReplayInfo& info) { Show(info); },
        [](const std::string& error) { throw Platform::DataError("Cannot download the replay: " + error); });
}

Gameplay::ReplayInfo ReplayManager::ReadReplay() const {
    const std::filesystem::path& data = GetEngine().application.dataPath;
    const auto file = options.replay.empty() ? Latest(data) : data / Folder / (options.replay + ".dkr");
    if (file.empty())
        throw Platform::DataError("There is no replay in " + (data / Folder).string() +
                                  "; play a match in the scene Online first");
    const std::string bytes = Platform::ReadFile(file);
    auto info = Gameplay::ReplaySerializerUtil::Parse({reinterpret_cast<const uint8_t*>(bytes.data()), bytes.size()},
                                                      {}, &Preferences::Of(GetEngine()));
    if (!info) throw Platform::DataError("The replay " + file.string() + " cannot be shown");
    return *std::move(info);
}

void ReplayManager::Show(Gameplay::ReplayInfo info) {
    Device().OpenArena(Device().ArenaOf(info.matchData.tourId), options.isPlayerB);
    const std::string watched = info.matchData.profiles.at(options.isPlayerB ? 1 : 0).playerId;
    replay.emplace(Device().Match(), std::move(info));
    const auto present = [this] {
        handler.emplace(Gameplay::ReplayMatchHandler::Services{
            .world = replay->World(),
            .client = replay->Client(),
            .coroutines = Platform::CoroutineUtil(*this),
            .dismissLoading = [this] { Device().EndLoading(); },
            .showEnd = [this](const Server::ReplayMatchEndedMessage&) { hasEnded = true; },
            .cleanup = [] {}});
        UIGameplayViewController& screen = Gameplay::ScreenOf(replay->World().Contexts());
        screen.SetupSkipCallback([this] { hasEnded = true; });
        Device().Wireframe.PresentViewController(screen);
    };
    replay->Watch(watched, WithView(Device().MatchParts()), present, [](const Server::GameplayErrorMessage& error) {
        Logger::LogError("The replay cannot be watched: {Error}", error.Message);
    });
}

}  // namespace Marrowvale
