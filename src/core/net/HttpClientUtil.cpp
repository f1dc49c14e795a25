#include "core/net/HttpClientUtil.h"

#include <curl/curl.h>

#include <memory>
#include <stdexcept>

#include "core/security/Base64.h"
#include "platform/data/ParseNumber.h"

using Marrowvale::HttpRequest;
using Marrowvale::HttpResponse;

namespace Utils {

namespace {

void CheckUri(const std::string& uri) {
    const std::unique_ptr<CURLU, decltype(&curl_url_cleanup)> parsed(curl_url(), curl_url_cleanup);
    if (curl_url_set(parsed.get(), CURLUPART_URL, uri.c_str(), 0) != CURLUE_OK) {
        throw std::invalid_argument("invalid URL: " + uri);
    }
}

std::string_view WithoutSlashesBehind(std::string_view text) {
    while (text.ends_with('/')) text.remove_suffix(1);
    return text;
}

HttpRequest Build(HttpRequestHandler&& handler) {
    constexpr const char* Methods[] = {"GET", "POST", "PUT"};
    HttpRequest request(std::move(handler.Uri), Methods[static_cast<int>(handler.RequestMethod)]);
    request.body = std::move(handler.Data);
    request.timeout = handler.Timeout;
    request.maxUntrustedBytes = handler.MaxUntrustedBytes;
    bool hasType = false;
    for (auto& header : handler.RequestHeaders) {
        if (curl_strequal(header.first.c_str(), "Host")) continue;
        hasType |= curl_strequal(header.first.c_str(), "Content-Type") != 0;
        request.headers.push_back(std::move(header));
    }
    if (handler.RequestMethod == HttpRequestMethod::POST && !hasType) {
        request.headers.emplace_back("Content-Type", "application/json;charset=UTF-8");
    }
    if (!handler.User.empty() && !handler.Password.empty()) {
        request.headers.emplace_back("Authorization",
                                     HttpClientUtil::GetBasicAuthValue(handler.User, handler.Password));
    }
    return request;
}

}  // namespace

std::string EscapeUriData(std::string_view text) {
    constexpr char Digits[] = "0123456789ABCDEF";
    std::string escaped;
    for (const char c : text) {
        const auto byte = static_cast<unsigned char>(c);
        if ((byte < 128 && std::isalnum(byte)) || std::string_view("-._~").find(c) != std::string_view::npos) {
            escaped += c;
        } else {
            escaped += {'%', Digits[byte >> 4], Digits[byte & 15]};
        }
    }
    return escaped;
}

std::string UnescapeUriData(std::string_view text) {
    std::string plain;
    for (size_t i = 0; i < text.size(); ++i) {
        const bool isEscaped = text[i] == '%' && i + 2 < text.size();
        if (const auto byte = isEscaped ? Platform::ParseNumber<uint8_t>(text.substr(i + 1, 2), 16) : std::nullopt) {
            plain += static_cast<char>(*byte);
            i += 2;
        } else {
            plain += text[i];
        }
    }
    return plain;
}

HttpClientUtil::~HttpClientUtil() {
    while (!requests.empty()) CancelRequest(requests.begin()->first);
}

int HttpClientUtil::Request(HttpRequestHandler request) {
    CheckUri(request.Uri);
    const int id = ++index;
    requests[id];
    const auto routine = coroutines.StartCoroutine(Run(id, std::move(request)));
    if (const auto pending = requests.find(id); pending != requests.end()) pending->second = routine;
    return id;
}

Platform::Task<> HttpClientUtil::Run(int id, HttpRequestHandler request) {
    const auto callback = std::move(request.Callback);
    const HttpResponse response = co_await Marrowvale::Fetch(engine, Build(std::move(request)));
    // Remove the request first, because the callback might throw or destroy this client.
    requests.erase(id);
    if (callback) callback(response.end == HttpResponse::End::Success, response);
}

void HttpClientUtil::CancelRequest(int id) {
    const auto pending = requests.find(id);
    if (pending == requests.end()) return;
    const auto routine = pending->second;
    requests.erase(pending);
    coroutines.StopCoroutine(routine);
}

std::string HttpClientUtil::GetUri(std::string_view url, std::string_view path, const QueryParameters* parameters) {
    std::string uri(WithoutSlashesBehind(url));
    if (!path.empty()) {
        while (path.starts_with('/')) path.remove_prefix(1);
        uri += "/" + std::string(WithoutSlashesBehind(path));
    }
    if (parameters) {
        char separator = '?';
        for (const auto& [name, value] : *parameters) {
            if (value.empty()) continue;
            uri += std::exchange(separator, '&') + EscapeUriData(name) + "=" + EscapeUriData(value);
        }
        if (separator == '?') uri += '?';
    }
    CheckUri(uri);
    return uri;
}

std::string HttpClientUtil::GetBasicAuthValue(std::string_view user, std::string_view password) {
    return "Basic " + Marrowvale::EncodeBase64(std::string(user) + ":" + std::string(password));
}

}  // namespace Utils
