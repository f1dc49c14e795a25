#pragma once

#include <functional>
#include <map>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "core/net/HttpTransfer.h"
#include "core/tasks/RequestCanceler.h"
#include "platform/loop/CoroutineUtil.h"

namespace Utils {

enum class HttpRequestMethod { GET, POST, PUT };

// An HTTP request, which is sent once and never repeated. The callback is called once, on the main thread. Its first
// argument is false if the response has an error status or doesn't arrive in time.
struct HttpRequestHandler {
    using Headers = std::vector<std::pair<std::string, std::string>>;

    std::string Uri;
    HttpRequestMethod RequestMethod = HttpRequestMethod::GET;
    std::string Data = {};  // text or bytes; a POST request has the content type JSON by default
    std::function<void(bool success, const Marrowvale::HttpResponse& response)> Callback = {};
    Headers RequestHeaders = {};
    std::string User = {};
    std::string Password = {};
    int Timeout = 0;                               // in whole seconds; 0 means no limit
    std::optional<size_t> MaxUntrustedBytes = {};  // see HttpRequest::maxUntrustedBytes
};

// Sends HTTP requests, for example for pictures, replays and the mailbox. Requests to the metagame server don't use
// this, because they have their own protocol.
class HttpClientUtil : public ICancelableClient {
public:
    using QueryParameters = std::vector<std::pair<std::string, std::string>>;

    HttpClientUtil(Platform::Engine& engine, Platform::CoroutineUtil& coroutines)
        : engine(engine), coroutines(coroutines) {}
    HttpClientUtil(const HttpClientUtil&) = delete;
    ~HttpClientUtil() override;

    // Starts a request and returns its id, by which it can be cancelled. Ids start at 1. Throws std::invalid_argument
    // if the URL is invalid.
    int Request(HttpRequestHandler request);
    // Stops a request. Its callback won't be called.
    void CancelRequest(int id) override;
    int Count() const { return static_cast<int>(requests.size()); }

    // Joins the URL and the path with exactly one slash, and appends the query parameters. Parameters without a value
    // are left out. Throws std::invalid_argument if the result isn't a valid URL.
    static std::string GetUri(std::string_view url, std::string_view path = {},
                              const QueryParameters* parameters = nullptr);
    static std::string GetBasicAuthValue(std::string_view user, std::string_view password);

private:
    Platform::Task<> Run(int id, HttpRequestHandler request);

    Platform::Engine& engine;
    Platform::CoroutineUtil& coroutines;
    int index = 0;
    std::map<int, Platform::RoutineHandle> requests;
};

// Percent-encodes a part of a URL: a segment of the path, or the name or value of a query parameter.
std::string EscapeUriData(std::string_view text);
// Decodes percent-encoded text. Invalid escape sequences aren't changed.
std::string UnescapeUriData(std::string_view text);

}  // namespace Utils
