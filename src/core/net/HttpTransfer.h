#pragma once

#include <atomic>
#include <cstdint>
#include <filesystem>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "platform/loop/Task.h"

namespace Platform {
class Engine;
}

namespace Marrowvale {

struct HttpRequest {
    explicit HttpRequest(std::string url, std::string method = "GET")
        : url(std::move(url)), method(std::move(method)) {}

    std::string url;
    std::string method;
    std::vector<std::pair<std::string, std::string>> headers;
    std::string body;
    int timeout = 0;    // for the whole transfer, in seconds; 0 means none
    int patience = 30;  // how many seconds may pass without receiving any data
    // For URLs that other users have entered. Allows only HTTPS, also after redirects, and fails if the response is
    // longer than this many bytes.
    std::optional<size_t> strangersLimit = {};

    // If set, the body is written to this file instead of to the response. Existing content counts as the beginning of
    // the body, so only the rest is requested.
    std::filesystem::path file;
};

struct HttpResponse {
    // A truncated body counts as NoResponse.
    enum class End { Success, NoResponse, ErrorStatus };
    End end = End::NoResponse;
    int status = 0;
    std::map<std::string, std::string> headers = {};  // names are lowercase
    std::string body = {};
    std::string error = {};  // a description of the error
};

// The progress of a transfer in bytes. Can be read at any time, from any thread. The total is 0 while it's unknown, or
// if the server doesn't send it.
struct HttpProgress {
    std::atomic<int64_t> received = 0;
    std::atomic<int64_t> total = 0;
};

// Sends a request and waits for the response. The transfer runs on a background thread; destroying the task cancels it.
// Follows redirects and verifies the server's certificate.
Platform::Task<HttpResponse> Fetch(Platform::Engine& engine, HttpRequest request,
                                   std::shared_ptr<HttpProgress> progress = std::make_shared<HttpProgress>());

}  // namespace Marrowvale
