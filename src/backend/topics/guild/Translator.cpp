#include "backend/topics/guild/Translator.h"

#include <boost/asio/post.hpp>
#include <boost/json.hpp>
#include <thread>

#include "core/logging/Logger.h"
#include "core/net/HttpTransfer.h"
#include "core/util/SimpleJson.h"
#include "platform/data/JsonText.h"
#include "platform/loop/CoroutineUtil.h"
#include "platform/loop/Engine.h"

namespace Backend {

using boost::json::object;
using Marrowvale::HttpResponse;

namespace {

constexpr int Patience = 8;  // in seconds; clients wait for ten

Platform::Task<> Fetch(Platform::Engine& engine, Marrowvale::HttpRequest request, std::optional<HttpResponse>& answer) {
    answer = co_await Marrowvale::Fetch(engine, std::move(request));
}

}  // namespace

Translator::~Translator() {
    isEnding = true;
    callers.join();
}

void Translator::Translate(const std::string& text, const std::string& language,
                           std::function<void(std::string)> translated) {
    boost::asio::post(callers, [=, this] {
        std::string result = isEnding ? "" : Ask(text, language);
        boost::asio::post(io, [translated, result = std::move(result)] { translated(result); });
    });
}

std::string Translator::Ask(const std::string& text, const std::string& language) const {
    Marrowvale::HttpRequest request(url, "POST");
    request.timeout = Patience;
    request.headers = {{"Content-Type", "application/json"}};
    // The service expects languages without a country, such as "pt" instead of "pt-BR".
    request.body = Platform::Json::Write(
        object{{"q", text}, {"source", "auto"}, {"target", language.substr(0, language.find('-'))}});
    Platform::Engine engine;
    std::optional<HttpResponse> answer;
    Platform::CoroutineUtil routines(engine, "Translation");
    routines.StartCoroutine(Fetch(engine, std::move(request), answer));
    while (!answer && !isEnding) {
        engine.RunFrame();
        std::this_thread::sleep_for(std::chrono::milliseconds(5));
    }
    try {
        if (answer && answer->end == HttpResponse::End::Success)
            return Utils::Get<std::string>(Platform::Json::Parse(answer->body).as_object(), "translatedText");
        if (answer) Logger::LogWarning("A translation request has failed: {Reason}", answer->error);
    } catch (const std::exception& error) {
        Logger::LogWarning("The translation service has sent an invalid reply: {Reason}", error.what());
    }
    return "";
}

}  // namespace Backend
