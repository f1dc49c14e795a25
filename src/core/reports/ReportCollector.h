#pragma once

#include <deque>

#include "core/reports/ReportLines.h"
#include "platform/loop/CoroutineUtil.h"

namespace Marrowvale {

// Sends reports to a server over HTTP, in order. If the server can't be reached, the reports wait until it can.
class ReportCollector final : public ReportLines {
public:
    ReportCollector(Platform::Engine& engine, std::string url);
    ~ReportCollector() override { coroutines.Destroy(); }

    void CheckDependencies(std::function<void(const std::string&)> answer) override;
    bool HasSentAll() const override { return !isSending; }

private:
    static constexpr size_t MostWaiting = 10'000;  // at most this many lines wait; the oldest are dropped
    static constexpr size_t MostAtOnce = 100;

    void Write(std::string line) override;
    Platform::Task<> SendAll();
    // Sends lines to the server. Retries until the server accepts them, or rejects them with a 4xx status.
    Platform::Task<> Send(std::string lines);

    Platform::Engine& engine;
    const std::string url;
    Platform::CoroutineUtil coroutines;
    std::deque<std::string> waiting;
    bool isSending = false;
};

}  // namespace Marrowvale
