#include "backend/http/HttpRoutes.h"

#include <algorithm>
#include <boost/json.hpp>
#include <fstream>
#include <ranges>

#include "backend/http/Credentials.h"
#include "backend/http/Target.h"
#include "core/reports/ReportFile.h"
#include "core/util/SimpleJson.h"
#include "core/util/Utf16.h"
#include "platform/data/Files.h"
#include "platform/data/JsonText.h"

namespace Backend {

namespace {

// Whether the text is a relative path that can't lead out of its folder.
bool IsPath(std::string_view path) {
    constexpr const char* Allowed = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789._-/";
    const std::string rooted = "/" + std::string(path);
    return rooted.find_first_not_of(Allowed) == rooted.npos && rooted.find("/.") == rooted.npos &&
           rooted.find("//") == rooted.npos && rooted.back() != '/';
}

// Returns the part of the request's URL between the folder and the query.
std::string NameIn(const HttpRequest& request, std::string_view folder) {
    return request.target.substr(folder.size(), request.target.find('?') - folder.size());
}

HttpReply SendFile(const std::filesystem::path& file) {
    std::error_code unfit;  // is_regular_file returns false on errors, such as a name that is too long
    if (!std::filesystem::is_regular_file(file, unfit)) return {404};
    return {200, "", "application/octet-stream", file};
}

void Append(const std::filesystem::path& path, const std::string& lines) {
    std::filesystem::create_directories(path.parent_path());
    Marrowvale::MakeRoomForReports(path, lines.size());
    std::ofstream file(path, std::ios::app);
    file << lines << std::flush;
    if (!file) throw Platform::DataError(path.string() + ": the file cannot be written");
}

}  // namespace

const HttpRoutes::Route* HttpRoutes::FindRoute(const HttpRequest& request) {
    static constexpr Route Routes[] = {
        {"PUT", "/replay/", true, &HttpRoutes::PutReplay}, {"GET", "/replay/", false, &HttpRoutes::GetReplay},
        {"PUT", "/rooms/", true, &HttpRoutes::PutRoom},    {"GET", "/bundles/", false, &HttpRoutes::GetBundle},
        {"GET", "/public/", false, &HttpRoutes::GetNews},  {"POST", "/reports/", false, &HttpRoutes::TakeReports},
    };
    const auto route = std::ranges::find_if(Routes, [&](const Route& candidate) {
        return request.method == candidate.method && request.target.starts_with(candidate.folder);
    });
    return route == std::end(Routes) ? nullptr : route;
}

std::optional<HttpReply> HttpRoutes::Refuse(const HttpRequest& head) const {
    const Route* route = FindRoute(head);
    if (!route || !IsPath(NameIn(head, route->folder))) return HttpReply{404};
    if (route->isForMatchServers && !IsMatchServer(head)) return HttpReply{401};
    return std::nullopt;
}

HttpReply HttpRoutes::Answer(const HttpRequest& request) {
    if (std::optional<HttpReply> refusal = Refuse(request)) return *refusal;
    const Route& route = *FindRoute(request);
    return (this->*route.answer)(NameIn(request, route.folder), request);
}

bool HttpRoutes::IsMatchServer(const HttpRequest& request) const {
    const auto credentials = Credentials::Read(request.authorization);
    return credentials && IsSecret(credentials->password, matchServerPassword);
}

HttpReply HttpRoutes::PutReplay(const std::string& name, const HttpRequest& request) {
    Platform::WriteFile(replayFolder / name, request.body);
    return {201};
}

HttpReply HttpRoutes::GetReplay(const std::string& name, const HttpRequest&) { return SendFile(replayFolder / name); }

HttpReply HttpRoutes::GetBundle(const std::string& path, const HttpRequest&) { return SendFile(bundleFolder / path); }

HttpReply HttpRoutes::GetNews(const std::string& path, const HttpRequest& request) {
    if (path != "news") return {404};
    const Target target(request.target);
    return {200, Platform::Json::Write(mailsOf(target.Get("player"), target.Get("language")))};
}

// Appends a program's reports to a file. Parses them and formats them again, so that the file contains nothing but JSON
// objects.
HttpReply HttpRoutes::TakeReports(const std::string& app, const HttpRequest& request) {
    static constexpr std::string_view Apps[] = {"Client", "GameServer", "Play"};
    if (std::ranges::find(Apps, app) == std::end(Apps)) return {404};
    if (!IsThisMachine(request.caller) &&
        !reports.Take(NetworkOf(request.caller), Marrowvale::DeviceUtcNow(), static_cast<int64_t>(request.body.size())))
        return {429};
    std::string lines;
    try {
        for (const auto line : std::views::split(std::string_view(request.body), '\n')) {
            if (line.empty()) continue;
            // Convert the line to valid UTF-8, because texts may have been cut within a character.
            const std::string text = Utils::ToUtf8(Utils::ToUtf16(std::string_view(line.begin(), line.end())));
            const boost::json::value report = Platform::Json::Parse(text);
            if (!report.is_object()) return {400};
            lines += Platform::Json::Write(report) + '\n';
        }
    } catch (const Platform::DataError&) {
        return {400};
    }
    if (!lines.empty()) Append(reportFolder / (app + ".log"), lines);
    return {200, ""};
}

HttpReply HttpRoutes::PutRoom(const std::string& serverId, const HttpRequest& request) {
    try {
        const boost::json::value report = Platform::Json::Parse(request.body);
        rooms.Update(serverId, request.caller, Utils::Detail::Convert<boost::json::object>(report), rooms.Now());
        return {200, "{}"};
    } catch (const Platform::DataError&) {
        return {400};
    }
}

}  // namespace Backend
