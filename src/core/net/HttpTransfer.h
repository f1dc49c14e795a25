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
    int timeout = 0;    // in seconds, for the whole transfer; 0 means no limit
    int patience = 30;  // fail if no data arrives for this many seconds
    // The response's maximum size in bytes. Set this for URLs that other users have entered. Setting it also forbids
    // plain HTTP, even after redirects.
    std::optional<size_t> maxUntrustedBytes = {};

    // If set, the response's body is written to this file. If the file already exists, only the rest of the body is
    // requested and appended, so that an interrupted download continues.
    std::filesystem::path file;
};

struct HttpResponse {
    // How the transfer has ended. An incomplete body also counts as NoResponse.
    enum class End { Success, NoResponse, ErrorStatus };
    End end = End::NoResponse;
    int status = 0;
    std::map<std::string, std::string> headers = {};  // the names are in lowercase
    std::string body = {};
    std::string error = {};  // a description of the error
};

// The progress of a transfer, in bytes. Can be read on any thread. The total is 0 until the server has sent it.
struct HttpProgress {
    std::atomic<int64_t> received = 0;
    std::atomic<int64_t> total = 0;
};

// Sends a request and waits for the response. Follows redirects and verifies the server's certificate. The transfer
// runs on a background thread; to cancel it, destroy the task.
Platform::Task<HttpResponse> Fetch(Platform::Engine& engine, HttpRequest request,
                                   std::shared_ptr<HttpProgress> progress = std::make_shared<HttpProgress>());

}  // namespace Marrowvale
