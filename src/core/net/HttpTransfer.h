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
    int timeout = 0;    // of the whole transfer, in seconds; 0: none
    int patience = 30;  // so many seconds may pass without a single byte
    // For an address that strangers have given: only HTTPS, also where it leads on, and no answer longer than this.
    std::optional<size_t> strangersLimit = {};

    // The body goes into this file instead of into the response. What stands there already is taken for the first
    // part of the answer, and only the rest is asked for.
    std::filesystem::path file;
};

struct HttpResponse {
    // A body cut short counts as no response.
    enum class End { Success, NoResponse, ErrorStatus };
    End end = End::NoResponse;
    int status = 0;
    std::map<std::string, std::string> headers = {};  // names in lower case
    std::string body = {};
    std::string error = {};  // what went wrong, in words
};

// How far a transfer is, readable at any time. The total is 0 until it is known, and for a server that does not tell.
struct HttpProgress {
    std::atomic<int64_t> received = 0;
    std::atomic<int64_t> total = 0;
};

// Runs one request; the transfer itself happens on a thread of its own, and dropping the task ends it. Follows
// redirects and accepts a server by the usual checks of its certificate.
Platform::Task<HttpResponse> Fetch(Platform::Engine& engine, HttpRequest request,
                                   std::shared_ptr<HttpProgress> progress = std::make_shared<HttpProgress>());

}  // namespace Marrowvale
