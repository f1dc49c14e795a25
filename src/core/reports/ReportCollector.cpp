#include "core/reports/ReportCollector.h"

#include "core/logging/Logger.h"
#include "core/net/HttpTransfer.h"
#include "core/tasks/RetryBackoff.h"
#include "platform/loop/Engine.h"

namespace Marrowvale {

ReportCollector::ReportCollector(Platform::Engine& engine, std::string url)
    : engine(engine), url(std::move(url)), coroutines(engine, "Reports") {}

// Sends an empty report to check whether the server can be reached.
void ReportCollector::CheckDependencies(std::function<void(const std::string&)> answer) {
    const auto check = [](ReportCollector& self, auto answer) -> Platform::Task<> {
        co_await self.Send("");
        answer("");
    };
    coroutines.StartCoroutine(check(*this, std::move(answer)));
}

void ReportCollector::Write(std::string line) {
    if (waiting.size() == MostWaiting) waiting.pop_front();
    waiting.push_back(std::move(line));
    if (!isSending) coroutines.StartCoroutine(SendAll());
}

Platform::Task<> ReportCollector::SendAll() {
    isSending = true;
    co_await engine.NextFrame();  // so that all reports of this frame are sent together
    while (!waiting.empty()) {
        std::string lines;
        for (size_t i = 0; i < MostAtOnce && !waiting.empty(); ++i) {
            lines += waiting.front();
            waiting.pop_front();
        }
        co_await Send(std::move(lines));
    }
    isSending = false;
}

Platform::Task<> ReportCollector::Send(std::string lines) {
    for (int retry = 1;; ++retry) {
        HttpRequest request(url, "POST");
        request.body = lines;
        request.headers = {{"Content-Type", "application/x-ndjson"}};
        request.timeout = 30;
        const HttpResponse response = co_await Fetch(engine, std::move(request));
        if (response.end == HttpResponse::End::Success) co_return;
        if (response.status >= 400 && response.status < 500) {
            Logger::LogError("The report server rejected the reports: {0}", response.error);
            co_return;
        }
        co_await engine.UnscaledSeconds(Utils::CalculateRetryBackoff(engine.random, retry, 1.0f, 60.0f));
    }
}

}  // namespace Marrowvale
