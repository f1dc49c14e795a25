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

// One attempt of a request, reported once and on the main thread. Fails for an answer with an error status, and when
// there is no answer in time.
struct HttpRequestHandler {
    using Headers = std::vector<std::pair<std::string, std::string>>;

    std::string Uri;
    HttpRequestMethod RequestMethod = HttpRequestMethod::GET;
    std::string Data = {};  // text or bytes; a POST sends it as JSON
    std::function<void(bool success, const Marrowvale::HttpResponse& response)> Callback = {};
    Headers RequestHeaders = {};
    std::string User = {};
    std::string Password = {};
    int Timeout = 0;                            // whole seconds; 0: none
    std::optional<size_t> StrangersLimit = {};  // as in HttpRequest
};

// The HTTP client for everything but the metagame's own protocol: pictures, replays, the mailbox.
class HttpClientUtil : public ICancelableClient {
public:
    using QueryParameters = std::vector<std::pair<std::string, std::string>>;

    HttpClientUtil(Platform::Engine& engine, Platform::CoroutineUtil& coroutines)
        : engine(engine), coroutines(coroutines) {}
    HttpClientUtil(const HttpClientUtil&) = delete;
    ~HttpClientUtil() override;

    // Sends it and returns its id: 1, 2, 3... Throws std::invalid_argument for an address that is none.
    int Request(HttpRequestHandler request);
    // Its callback is never called then.
    void CancelRequest(int id) override;
    int Count() const { return static_cast<int>(requests.size()); }

    // Joins them with one slash. Parameters without a value are left out.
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

// One segment of a path, or one side of a query parameter.
std::string EscapeUriData(std::string_view text);
// Back again. What escapes nothing stays as it is.
std::string UnescapeUriData(std::string_view text);

}  // namespace Utils
