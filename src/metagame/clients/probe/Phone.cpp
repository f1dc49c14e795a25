#include "metagame/clients/probe/Phone.h"

#include "model/download/ConfigCollection.h"
#include "platform/scene/WhileAlive.h"

namespace Metagame {

namespace {

constexpr float Patience = 1.0f;  // seconds to wait before connecting again

}  // namespace

Phone::Phone(Settings given) : settings(std::move(given)) {
    engine.application.dataPath = settings.folder / "data";
    engine.application.temporaryCachePath = settings.folder / "cache";
}

void Phone::Start() {
    hasToRestart = false;
    if (session) Restarted();
    clients.reset();
    store.reset();
    subscriptions.clear();
    session.reset();
    const ClientHandler::Program program{.presentLoading = [](const std::string&) {},
                                         .dismissLoading = [](const std::string&) {},
                                         .restartGame = [this](bool) { hasToRestart = true; }};
    session.emplace(engine, configuration, texts, program,
                    MetagameSession::Settings{.environmentId = "probe",
                                              .host = settings.host,
                                              .port = settings.port,
                                              .line = settings.line,
                                              .configs = settings.configs,
                                              .configFolder = engine.application.temporaryCachePath / "configs"});
    subscriptions.push_back(session->Loaded.Add([this](const auto&) { OnLoaded(); }));
    subscriptions.push_back(session->Failed.Add([this](const auto& failure) { OnFailed(failure); }));
    session->Connect();
}

void Phone::OnLoaded() {
    if (clients) return;  // the game was already running, and has only reconnected
    ISocialPlatform& platform = settings.platform ? *settings.platform : nobody;
    store.emplace(session->Services());
    clients.emplace(session->Services(),
                    ClientFactory::Platforms{*store, platform, platform, {.placeholder = nullptr, .decode = {}}});
    Ready();
}

void Phone::OnFailed(const MetagameSession::Failure& failure) {
    Failed(failure);
    engine.tweens.Wait(Patience,
                       Platform::WhileAlive(&*session, [this, reason = failure.code] { session->Connect(reason); }));
}

void Phone::Pass(double seconds) {
    clock.Advance(seconds);
    engine.RunFrame();
    if (hasToRestart) Start();
}

}  // namespace Metagame
