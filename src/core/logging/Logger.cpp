#include "core/logging/Logger.h"

#include <cstdio>
#include <mutex>

#include "core/logging/CustomJsonFormatter.h"
#include "core/logging/MessageTemplate.h"
#include "platform/data/TypeName.h"

namespace {

std::mutex mutex;
std::vector<LogEnricher> processEnrichers;
Logger::Sink sink = Logger::WriteToStandardOutput;

// The enrichers of all open LogScopes on this thread. These are raw pointers to save time, because a match opens such
// scopes several times per tick. The code that opens a scope must keep its enrichers alive.
thread_local std::vector<const ILogEventEnricher*> ambient;

}  // namespace

void Logger::AddEnricher(LogEnricher enricher) {
    const std::lock_guard lock(mutex);
    processEnrichers.push_back(std::move(enricher));
}

void Logger::SetSink(Sink newSink) {
    const std::lock_guard lock(mutex);
    sink = std::move(newSink);
}

void Logger::WriteToStandardOutput(const LogEvent& event) {
    const std::string line = CustomJsonFormatter::FormatEvent(event) + '\n';
    std::fwrite(line.data(), 1, line.size(), stdout);
    std::fflush(stdout);
}

bool LoggerInstance::IsEnabled(LogLevel level) { return level >= Logger::level; }

std::string LoggerInstance::Describe(const std::exception& error) {
    return Platform::TypeName(typeid(error)) + ": " + error.what();
}

void LoggerInstance::Write(LogLevel level, std::string exception, std::string_view messageTemplate,
                           std::vector<LogValue> values) const {
    LogEvent event{std::chrono::system_clock::now(), level, std::string(messageTemplate), std::move(exception), {}};
    const auto holes = FindHoles(event.messageTemplate);
    for (size_t i = 0; i < holes.size() && i < values.size(); ++i) {
        event.properties.emplace_back(holes[i].name, std::move(values[i]));
    }
    if (enricher) enricher->Enrich(event);
    for (const ILogEventEnricher* scoped : ambient) scoped->Enrich(event);

    const std::lock_guard lock(mutex);
    for (const LogEnricher& own : processEnrichers) own->Enrich(event);
    sink(event);
}

LogScope::LogScope(const std::vector<LogEnricher>& enrichers) : count(enrichers.size()) {
    for (const LogEnricher& enricher : enrichers) ambient.push_back(enricher.get());
}

LogScope::~LogScope() { ambient.resize(ambient.size() - count); }
