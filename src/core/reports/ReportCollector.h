#pragma once

#include <deque>

#include "core/reports/ReportLines.h"
#include "platform/loop/CoroutineUtil.h"

namespace Marrowvale {

// Brings the reports to a server by HTTP, in their order. What it does not take waits until it is back.
class ReportCollector final : public ReportLines {
public:
    ReportCollector(Platform::Engine& engine, std::string url);
    ~ReportCollector() override { coroutines.Destroy(); }

    void CheckDependencies(std::function<void(const std::string&)> answer) override;
    bool HasSentAll() const override { return !isSending; }

private:
    static constexpr size_t MostWaiting = 10'000;  // lines; the oldest go first
    static constexpr size_t MostAtOnce = 100;

    void Write(std::string line) override;
    Platform::Task<> SendAll();
    // Again and again until the server takes it, or refuses it for good.
    Platform::Task<> Send(std::string lines);

    Platform::Engine& engine;
    const std::string url;
    Platform::CoroutineUtil coroutines;
    std::deque<std::string> waiting;
    bool isSending = false;
};

}  // namespace Marrowvale
