#include "app/client/ShowGame.h"

#include <malloc.h>
#include <unistd.h>

#include <cstdlib>

#include "app/LocalSettings.h"
#include "app/Reports.h"
#include "app/Signals.h"
#include "app/client/GameVisitor.h"
#include "app/client/OpenWindow.h"
#include "core/bundles/ShippedAssets.h"
#include "core/device/Preferences.h"
#include "core/device/Region.h"
#include "core/logging/ExceptionReports.h"
#include "modules/languages/LocalizationManager.h"
#include "platform/data/DataError.h"
#include "stage/window/TooOldGraphics.h"

namespace App {

Marrowvale::AppManager& OpenGame(Platform::Engine& engine, Platform::StageSettings stage, const SceneOptions& options) {
    stage.files = Gameplay::OpenShippedAssets(engine.application);
    Platform::Stage& opened = Platform::Stage::Create(engine, stage);
    opened.SetWindowIcon("ball.png");
    opened.device.Open(options.link);
    // Give the screens their own scene, so that they are destroyed before the services that they use.
    engine.scenes.SetActive(engine.scenes.Add("ClientScene"));
    return engine.scenes.Persistent().Create("AppManager").Add<Marrowvale::AppManager>(options);
}

namespace {

// A temporary folder for the player's data, so that the game starts as on a new device. Deleted at the end.
struct NewDevice {
    NewDevice() { std::filesystem::remove_all(folder); }
    NewDevice(const NewDevice&) = delete;
    ~NewDevice() { std::filesystem::remove_all(folder); }

    const std::filesystem::path folder =
        std::filesystem::temp_directory_path() / ("tennis-pictures-" + std::to_string(getpid()));
};

// Returns the desktop's language and region, for example "de_DE.UTF-8", or an empty text.
std::string DesktopLocale() {
    for (const char* variable : {"LC_ALL", "LC_MESSAGES", "LANG"}) {
        if (IsSet(variable)) return std::getenv(variable);
    }
    return {};
}

void TakePictures(const SceneSettings& settings, const Platform::PictureSettings& show) {
    const NewDevice device;
    Platform::Photographer photographer(show);
    const auto signals = Signals::Quit(photographer.engine);
    photographer.engine.application.dataPath = device.folder;
    Marrowvale::Region::Instance(photographer.engine)->SetDesktopLocale(DesktopLocale());
    SceneOptions options = settings.options;
    options.knowsHowToPlay = true;
    Marrowvale::AppManager& game = OpenGame(photographer.engine, show.stage, options);
    show.KeepNotchFree(Platform::Stage::Of(photographer.engine)->screen);
    GameVisitor(photographer, game).Visit(settings.visit);
    photographer.TakePictures();
}

// Returns a text in the desktop's language. Use this only if the game can't open, because the game has its own texts.
std::string SayWithoutGame(Platform::Engine& engine, const std::string& key) {
    auto& texts = engine.scenes.Persistent().Create("Texts").Add<Marrowvale::LocalizationManager>();
    texts.Initialize(Marrowvale::LocalizationManager::EnglishLangId);
    const auto language = texts.GetSystemLanguage();
    return texts.LoadMergedLocalAndRemoteStrings(language ? language->Id : texts.EnglishLangId)[key];
}

void ShowInWindow(const SceneSettings& settings, const Platform::PictureSettings& show) {
    Platform::Engine engine;
    std::string failure;
    auto failures = engine.onException.Add([&failure](const std::string& error) { failure = error; });
    // If the player starts a packaged game a second time, it only shows the window that is already open. In a
    // developer's working tree, each new window has its own player instead.
    using enum Platform::Application::Devices;
    const bool isGiven = Platform::PackedFolder() != Platform::LocalFolder();
    while (!engine.application.TakeDevice(DeviceFolder(), isGiven ? One : Several)) {
        const auto reply = OpenWindow(engine.application).Call(settings.options.link);
        if (reply == OpenWindow::Reply::Seen) return;
        if (reply == OpenWindow::Reply::Unseen) throw Platform::DataError("The game is open already.");
    }
    Marrowvale::Preferences::Of(engine);  // load the preferences now, to report a damaged file before the game opens
    Marrowvale::Region::Instance(engine)->SetDesktopLocale(DesktopLocale());
    StartReports(engine, "Client");
    const auto reports = ReportExceptions(engine);
    try {
        OpenGame(engine, show.stage, settings.options);
    } catch (const std::exception& error) {
        Marrowvale::LogException(error, "The game cannot open");
        const bool isTooOld = dynamic_cast<const Platform::TooOldGraphics*>(&error);
        failure = isTooOld ? SayWithoutGame(engine, "graphics_too_old") : error.what();
    }
    if (!failure.empty()) {  // the game couldn't start, for example because the disk is full
        SendReports(engine);
        throw std::runtime_error(failure);
    }
    failures.End();
    show.KeepNotchFree(Platform::Stage::Of(engine)->screen);
    const auto signals = Signals::Quit(engine), calls = OpenWindow(engine.application).Answer(engine);
    engine.Run(FrameRate());
    OpenWindow::EndIfReplaced(engine);
}

}  // namespace

int ShowGame(const SceneSettings& settings) {
    // Make malloc return large blocks to the operating system as soon as they are freed, such as images that have been
    // copied to the graphics card.
    mallopt(M_MMAP_THRESHOLD, 256 * 1024);
    mallopt(M_TRIM_THRESHOLD, 8 * 1024 * 1024);
    if (!settings.name.empty()) throw Platform::Arguments::Unknown(settings.name);
    if (settings.show.IsLive() && settings.visit != GameVisit())
        throw Platform::DataError("--open, --touch, --player and --state need --picture, --film or --sound");
    Signals::Watch();
    if (IsSet("LOG_LEVEL")) SetLogLevel(Marrowvale::ServerDefines::FromEnvironment());
    for (const Platform::PictureSettings& show : settings.show.SplitBySize()) {
        (show.IsLive() ? ShowInWindow : TakePictures)(settings, show);
    }
    return 0;
}

}  // namespace App
