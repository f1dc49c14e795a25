#include "app/client/AppInitializer.h"

#include "GameServer/tennis-protos/PitayaCodes.h"
#include "app/LocalSettings.h"
#include "core/device/Region.h"
#include "core/logging/Logger.h"
#include "core/util/SimpleJson.h"
#include "gameplay/court/controls/CourtView.h"
#include "gameplay/court/controls/StageTouchScreen.h"
#include "metagame/model/download/RelativeDates.h"
#include "ui/screens/ScreenPackages.h"
#include "ui/screens/hub/UIMainHubViewController.h"
#include "ui/screens/services/MenuMusic.h"

namespace Marrowvale {

using boost::json::object;
namespace Codes = Server::PitayaCodes;

namespace {

constexpr const char* EnvironmentId = "home";

}  // namespace

AppInitializer::AppInitializer(AppServices given) : services(std::move(given)) {}

void AppInitializer::Init() {
    player = std::make_shared<Metagame::Player>(Preferences::Of(services.engine), EnvironmentId);
    wireframe.emplace(services.basicFactory, services.barriers);
    wireframe->SetAndroidInputHandler(&services.keys);
    popups.emplace(*wireframe, services.basicFactory, services.texts);
    progress = std::make_shared<UI::LoadProgressMap>();
    wireframe->Start(progress);
    wireframe->ShowId(player->PublicId());
    wireframe->PresentLoadingView("main_menu_or_rejoin_match", true);
    for (const char* part : {"connect_progress", "config_progress", "main_menu_progress"}) {
        wireframe->AddLoadProgress(std::make_shared<UI::ZeroLoadProgress>(part));
    }
    isConnecting = true;
}

void AppInitializer::Update() {
    if (isConnecting && (!services.servers || services.servers->TakesMatches())) Connect();
    if (!connection || !connection->IsConnected()) return;
    connection->Update();
    if (connection->IsConnected()) return;
    wireframe->PresentLoadingView("metagame");
    services.engine.tweens.Wait(1.0f, [this] { isConnecting = true; }).SetObject(wireframe->Window());
}

void AppInitializer::Connect() {
    isConnecting = false;
    if (!connection) {
        const uint16_t port = services.servers ? services.servers->ConnectorPort() : App::BackendSettings().connectorPort;
        connection = std::make_unique<App::LineConnection>("127.0.0.1", port);
    }
    try {
        connection->Connect();
    } catch (const std::exception& error) {
        return ConnectionFailure("", error.what());
    }
    wireframe->AddLoadProgress(std::make_shared<UI::CompletedLoadProgress>("connect_progress"));
    Login([this] {
        if (!screens) return LoadPlayer();
        wireframe->DismissLoading("metagame");  // the game goes on where it was
    });
}

void AppInitializer::ConnectionFailure(const std::string& code, const std::string& message, const object& reply) {
    const auto retry = [this] { isConnecting = true; };
    if (popups->Explain(code, reply, retry)) return;
    Logger::LogError("No connection to the back-end: {Code} {Message}", code, message);
    wireframe->connectionHandler.PresentConnectionError("metagame", retry);
}

// A device that has no account yet, or one that the back-end does not know, gets a new one.
void AppInitializer::Login(std::function<void()> onLoggedIn) {
    const object version{{"clientVersion", services.engine.application.version}};
    const auto create = [this, version, onLoggedIn] {
        connection->Request("metagame.playerHandler.create", version,
                            [this, onLoggedIn](const std::string& code, const std::string& message, const object& account) {
                                if (code != Codes::OK) return ConnectionFailure(code, message, account);
                                player->Save(Utils::Get<std::string>(account, "playerAccessToken"),
                                             Utils::Get<std::string>(account, "playerPublicID"));
                                onLoggedIn();
                            });
    };
    if (!player->HasServerAccount()) return create();
    object body = version;
    body["accessToken"] = player->AccessToken();
    connection->Request("metagame.playerHandler.authenticate", std::move(body),
                        [this, create, onLoggedIn](const std::string& code, const std::string& message, const object& reply) {
                            if (code == Codes::URInvalidToken) return create();
                            if (code != Codes::OK) return ConnectionFailure(code, message, reply);
                            onLoggedIn();
                        });
}

std::shared_ptr<Metagame::ConfigCollection> AppInitializer::LoadConfigs() const {
    const auto read = [this](const char* name) {
        const auto file = services.bundles.BundleSharedAssets()->ReadAsset<boost::json::value>(name);
        return Metagame::WithDates(file, clock.ToDateTime()).as_object();
    };
    auto loaded = std::make_shared<Metagame::ConfigCollection>();
    loaded->TourConfig.UpdateConfig(read("Tours"));
    loaded->ItemsConfig.UpdateConfig(read("Items"));
    loaded->SkinsConfig.UpdateConfig(read("Skins"));
    loaded->LeaguesConfig.UpdateConfig(read("Leagues"));
    loaded->PacksConfig.UpdateConfig(read("Packs"));
    loaded->BotsConfig.UpdateConfig(read("Bots"));
    loaded->EventsConfig.UpdateConfig(read("Events"));
    loaded->AttributesConfig.UpdateConfig(read("Attributes"));
    loaded->PassCardConfig.UpdateConfig(read("PassCards"));
    loaded->PlayerRechargePromotionConfig.UpdateConfig(read("RechargePromotion"));
    loaded->TourRankConfig.UpdateConfig(read("TourRanks"));
    return loaded;
}

void AppInitializer::LoadPlayer() {
    connection->Request("metagame.playerHandler.getPlayer", {},
                        [this](const std::string& code, const std::string& message, const object& payload) {
                            if (code != Codes::OK) return ConnectionFailure(code, message, payload);
                            configs = LoadConfigs();
                            Platform::Engine& engine = services.engine;
                            caches = std::make_shared<Metagame::CacheCollection>(
                                Metagame::CacheServices{clock, Preferences::Of(engine), services.configuration, services.texts,
                                                        [&engine] { return Region::Instance(engine)->Id(); },
                                                        engine.application.version},
                                configs, player);
                            caches->UpdatePlayerCache(Utils::Get<object>(payload, "player"));
                            wireframe->AddLoadProgress(std::make_shared<UI::CompletedLoadProgress>("config_progress"));
                            wireframe->DismissLoading("metagame");
                            InitGame();
                        });
}

void AppInitializer::InitGame() {
    Platform::Engine& engine = services.engine;
    matches.emplace(configs->ItemsConfig, configs->BotsConfig);
    attributes.emplace(configs->ItemsConfig, configs->AttributesConfig, configs->SkinsConfig, services.texts);
    matchServices.emplace(Gameplay::MatchServices{.engine = engine,
                                                  .parameters = services.parameters,
                                                  .configuration = services.configuration,
                                                  .items = configs->ItemsConfig,
                                                  .tours = configs->TourConfig,
                                                  .touchScreen = &ServiceOf<Gameplay::StageTouchScreen>(engine),
                                                  .view = &ServiceOf<Gameplay::CourtView>(engine)});
    screens.emplace(ScreenServices{
        .engine = engine,
        .app = services.app,
        .wireframe = *wireframe,
        .basicFactory = services.basicFactory,
        .caches = *caches,
        .configs = *configs,
        .texts = services.texts,
        .analytics = analytics,
        .arenas = services.arenas,
        .hubRequests = hubRequests,
        .match = *matchServices,
        .attributes = *attributes,
        .createMatchmakingClient =
            [this] { return std::make_unique<App::HomeMatchmakingClient>(services.engine, *connection, *matches); },
        .matchParts = services.matchParts,
    });
    AddScreenPackages(*screens);
    wireframe->DismissLoading("starting");
    GotoMenu();
}

void AppInitializer::GotoMenu() {
    PlayMusic(services.engine, Audio::MusicState::MainMenu);
    wireframe->PresentViewController(screens->Create(MainHubRequest()));
}

void AppInitializer::Destroy(bool clearScenePool) {
    if (wireframe) wireframe->Destroy();
    if (clearScenePool) services.scenePool.Dispose();
    PlayMusic(services.engine, Audio::MusicState::None);
}

}  // namespace Marrowvale
