#pragma once

#include <functional>
#include <string>

#include "core/logging/LogEvent.h"

namespace Marrowvale {

enum class ConsoleLine { Message, Warning, Error };
// To whoever develops the game: messages to standard output, the others, which say what they are, to standard error.
void WriteToConsole(ConsoleLine kind, const std::string& text);

// An event as people read it: the message with its values, and then the exception.
std::string RenderMessage(const LogEvent& event);

// A sink for Logger::SetSink that shows events in this form.
class EngineConsoleSink {
public:
    using Formatter = std::function<std::string(const LogEvent&)>;
    explicit EngineConsoleSink(Formatter format = RenderMessage) : format(std::move(format)) {}
    void operator()(const LogEvent& event) const;

private:
    Formatter format;
};

// What tools say. All of it passes the modifier.
namespace Toolbox::Editor::Logger {

extern std::function<std::string(std::string)> LogModifier;
void ResetModifier();

void Log(const std::string& message);
void LogWarning(const std::string& message);
void LogError(const std::string& message);

}  // namespace Toolbox::Editor::Logger

}  // namespace Marrowvale
