#include "app/Reports.h"

#include <chrono>
#include <thread>

#include "core/config/BuildInfo.h"
#include "core/config/BuildSettings.h"
#include "core/logging/ExceptionReports.h"
#include "core/reports/AnalyticsManager.h"
#include "core/reports/CrashNote.h"
#include "core/reports/ReportCollector.h"
#include "core/reports/ReportFile.h"
#include "core/util/Resources.h"
#include "platform/data/LocalFolder.h"

namespace App {

namespace {

// Returns the game's version and build number. With the exact build, developers can find the functions that belong to
// the addresses in a call stack.
std::string VersionOf(const Platform::Application& application) {
    const auto build = Utils::LoadTextResource(application, "BuildInfo.txt");
    return application.version + (build ? "(" + Marrowvale::BuildInfoData::Load(*build).BuildNumber + ")" : "");
}

}  // namespace

void StartReports(Platform::Engine& engine, const std::string& app) {
    const std::string& url = Marrowvale::BuildSettings::Current().reportsUrl;
    const std::filesystem::path reportFolder = Platform::LocalFolder() / "reports";
    std::shared_ptr<Marrowvale::IReportService> service;
    if (url.empty()) {
        service = std::make_shared<Marrowvale::ReportFile>(reportFolder / (app + ".log"));
    } else {
        service = std::make_shared<Marrowvale::ReportCollector>(engine, url + "/" + app);
    }
    auto& reports = *Marrowvale::AnalyticsManager::Instance(engine);
    reports.Init(std::move(service));
    const bool isPlayers = app == "Client";
    if (isPlayers) reports.FollowPlayer();
    // If the program crashes, it writes a note, which is reported at the next start. The game keeps this file next to
    // the player's account, so that the report names the right player. Servers use the reports folder, because they
    // might not be allowed to write anywhere else.
    const auto note = isPlayers ? engine.application.dataPath / "crash" : reportFolder / (app + ".crash");
    std::error_code ignored;  // if the folder can't be created, crashes leave no notes
    std::filesystem::create_directories(note.parent_path(), ignored);
    if (reports.ReportCrash(note)) SendReports(engine);  // send it now, in case the program crashes again
    const std::string version = VersionOf(engine.application);
    reports.SetKeyValue("Version", version);
#ifndef __SANITIZE_ADDRESS__  // the address sanitizer describes crashes better
    Marrowvale::CrashNote::WriteOnCrash(note, version);
#endif
}

Platform::Subscription ReportExceptions(Platform::Engine& engine) {
    return engine.onException.Add([](const std::string&) { Marrowvale::LogCaughtException("Unhandled exception"); });
}

void SendReports(Platform::Engine& engine) {
    const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(3);
    while (!Marrowvale::AnalyticsManager::Instance(engine)->HasSentAll() && std::chrono::steady_clock::now() < end) {
        engine.RunFrame();
        std::this_thread::sleep_for(std::chrono::milliseconds(5));
    }
}

}  // namespace App
