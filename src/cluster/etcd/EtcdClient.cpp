#include "cluster/etcd/EtcdClient.h"

#include <curl/curl.h>

#include <condition_variable>
#include <memory>
#include <mutex>
#include <sstream>

#include "cluster/ICluster.h"
#include "core/security/Base64.h"
#include "core/util/SimpleJson.h"
#include "platform/data/JsonText.h"

namespace Cluster {

namespace {

constexpr std::chrono::seconds RequestTimeout{5};

template <class T, void (*Free)(T*)>
struct Freed {
    void operator()(T* object) const { Free(object); }
};
using Easy = std::unique_ptr<CURL, Freed<CURL, curl_easy_cleanup>>;
using Headers = std::unique_ptr<curl_slist, Freed<curl_slist, curl_slist_free_all>>;
struct FreeMulti {
    void operator()(CURLM* multi) const { curl_multi_cleanup(multi); }
};

boost::json::object ParseObject(std::string_view text) {
    const boost::json::value json = Platform::Json::Parse(text);
    if (const auto* object = json.if_object()) return *object;
    throw ClusterError("etcd's answer is not a JSON object");
}

// Throws a ClusterError if this document is an error. etcd sends errors like other answers, but with the key "error".
void ThrowIfError(const boost::json::object& answer) {
    if (const auto* error = answer.if_contains("error")) {
        const auto* details = error->if_object();
        throw ClusterError(
            "etcd: " + (details ? Utils::GetWithDefault(*details, "message", "error") : Platform::Json::Write(*error)));
    }
}

}  // namespace

EtcdClient::EtcdClient(const DiscoverySettings& settings, std::stop_token stop)
    : retries(settings.retries), retryDelay(settings.retryDelay), stop(std::move(stop)) {
    [[maybe_unused]] static const CURLcode initialised = curl_global_init(CURL_GLOBAL_DEFAULT);
    std::istringstream list(settings.endpoints);
    for (std::string endpoint; std::getline(list, endpoint, ',');) {
        while (endpoint.ends_with('/')) endpoint.pop_back();
        if (!endpoint.empty()) endpoints.push_back(endpoint);
    }
    if (endpoints.empty()) throw ClusterError("no address of etcd is configured");
}

boost::json::object EtcdClient::Request(std::string_view path, const boost::json::object& body) {
    for (int attempt = 0;; ++attempt) {
        try {
            std::string text;
            const End end = Transfer(path, body, RequestTimeout, [&](std::string_view bytes) {
                text += bytes;
                return true;
            });
            if (end == End::OutOfTime) throw ClusterError("etcd does not answer in time");
            boost::json::object answer = ParseObject(text);
            ThrowIfError(answer);
            return answer;
        } catch (const std::runtime_error& error) {
            if (attempt >= retries || !Wait(retryDelay)) throw ClusterError(error.what());
            current = (current + 1) % endpoints.size();
        }
    }
}

void EtcdClient::Stream(std::string_view path, const boost::json::object& body, std::chrono::seconds duration,
                        const std::function<bool(const boost::json::object&)>& handler) {
    std::string rest;
    const End end = Transfer(path, body, duration, [&](std::string_view bytes) {
        rest += bytes;
        for (size_t lineEnd; (lineEnd = rest.find('\n')) != rest.npos; rest.erase(0, lineEnd + 1)) {
            const boost::json::object document = ParseObject(std::string_view(rest).substr(0, lineEnd));
            ThrowIfError(document);
            if (!handler(document)) return false;
        }
        return true;
    });
    if (end == End::Complete) throw ClusterError("etcd closed the stream");
}

EtcdClient::End EtcdClient::Transfer(std::string_view path, const boost::json::object& body,
                                     std::chrono::seconds timeout, const std::function<bool(std::string_view)>& take) {
    struct State {
        const std::function<bool(std::string_view)>& take;
        std::exception_ptr error = nullptr;
        bool hasEnough = false;
    } state{take};
    const std::string url = endpoints[current] + std::string(path);
    const std::string text = Platform::Json::Write(body);
    const Headers headers(curl_slist_append(curl_slist_append(nullptr, "Expect:"), "Content-Type: application/json"));

    const Easy easy(curl_easy_init());
    const auto set = [&](CURLoption option, auto value) { curl_easy_setopt(easy.get(), option, value); };
    set(CURLOPT_NOSIGNAL, 1L);
    set(CURLOPT_URL, url.c_str());
    set(CURLOPT_PROTOCOLS_STR, "http,https");
    set(CURLOPT_CONNECTTIMEOUT_MS, 2000L);
    set(CURLOPT_TIMEOUT, static_cast<long>(timeout.count()));
    set(CURLOPT_HTTPHEADER, headers.get());
    set(CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(text.size()));
    set(CURLOPT_POSTFIELDS, text.data());
    using Take = size_t (*)(char*, size_t, size_t, State*);
    const Take takeBytes = [](char* bytes, size_t, size_t count, State* state) -> size_t {
        try {
            state->hasEnough = !state->take({bytes, count});
        } catch (...) {  // exceptions must not pass through libcurl
            state->error = std::current_exception();
        }
        return state->hasEnough || state->error ? 0 : count;
    };
    set(CURLOPT_WRITEFUNCTION, takeBytes);
    set(CURLOPT_WRITEDATA, &state);

    const std::unique_ptr<CURLM, FreeMulti> multi(curl_multi_init());
    curl_multi_add_handle(multi.get(), easy.get());
    const std::stop_callback wake(stop, [&] { curl_multi_wakeup(multi.get()); });
    const CURLMsg* done = nullptr;
    while (!done && !stop.stop_requested()) {
        int count = 0;
        curl_multi_perform(multi.get(), &count);
        done = curl_multi_info_read(multi.get(), &count);
        if (!done) curl_multi_poll(multi.get(), nullptr, 0, 1000, nullptr);
    }
    const CURLcode result = done ? done->data.result : CURLE_ABORTED_BY_CALLBACK;
    curl_multi_remove_handle(multi.get(), easy.get());

    if (state.error) std::rethrow_exception(state.error);
    if (state.hasEnough) return End::Enough;
    if (result == CURLE_OPERATION_TIMEDOUT) return End::OutOfTime;
    if (result != CURLE_OK) throw ClusterError(std::string("etcd: ") + curl_easy_strerror(result));
    return End::Complete;
}

bool EtcdClient::Wait(std::chrono::milliseconds duration) {
    std::mutex mutex;
    std::unique_lock lock(mutex);
    return !std::condition_variable_any().wait_for(lock, stop, duration, [] { return false; }) &&
           !stop.stop_requested();
}

std::string EtcdClient::Encode(std::string_view bytes) { return Marrowvale::EncodeBase64(bytes); }

std::string EtcdClient::Decode(const boost::json::object& json, std::string_view key) {
    const auto bytes = Marrowvale::DecodeBase64(Utils::GetWithDefault(json, key, ""));
    return bytes ? *bytes : throw ClusterError("etcd sent invalid base64");
}

int64_t EtcdClient::Number(const boost::json::object& json, std::string_view key) {
    return Utils::GetWithDefault<int64_t>(json, key, 0);
}

}  // namespace Cluster
