#pragma once

#include <functional>
#include <string>

#include "core/logging/LogEvent.h"

namespace Marrowvale {

enum class ConsoleLine { Message, Warning, Error };
// Prints a line for developers. Messages go to standard output; warnings and errors go to standard error and begin with
// "Warning: " or "Error: ".
void WriteToConsole(ConsoleLine kind, const std::string& text);

// Returns an event as readable text: the message with its values, followed by the exception, if any.
std::string RenderMessage(const LogEvent& event);

// A sink for Logger::SetSink that prints each event to the console in a readable form.
class EngineConsoleSink {
public:
    using Formatter = std::function<std::string(const LogEvent&)>;
    explicit EngineConsoleSink(Formatter format = RenderMessage) : format(std::move(format)) {}
    void operator()(const LogEvent& event) const;

private:
    Formatter format;
};

// Prints messages of developer tools. LogModifier can change each text before it is printed.
namespace Toolbox::Editor::Logger {

extern std::function<std::string(std::string)> LogModifier;
void ResetModifier();

void Log(const std::string& message);
void LogWarning(const std::string& message);
void LogError(const std::string& message);

}  // namespace Toolbox::Editor::Logger

}  // namespace Marrowvale
