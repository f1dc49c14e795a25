#include "core/logging/EngineConsole.h"

#include <cstdio>

#include "core/logging/MessageTemplate.h"

namespace Marrowvale {

void WriteToConsole(ConsoleLine kind, const std::string& text) {
    static constexpr const char* Names[] = {"", "Warning: ", "Error: "};
    std::fprintf(kind == ConsoleLine::Message ? stdout : stderr, "%s%s\n", Names[static_cast<int>(kind)], text.c_str());
}

std::string RenderMessage(const LogEvent& event) {
    const std::string_view message = event.messageTemplate;
    std::string text;
    size_t done = 0;
    // Appends the message up to this position, and replaces doubled braces with single ones.
    const auto appendUntil = [&](size_t end) {
        for (; done < end; ++done) {
            text += message[done];
            if ((message[done] == '{' || message[done] == '}') && done + 1 < end && message[done + 1] == message[done])
                ++done;
        }
    };
    for (const MessageHole& hole : FindHoles(message)) {
        const LogValue* value = event.Find(hole.name);
        if (!value) continue;  // without a value, the placeholder stays in the text
        appendUntil(static_cast<size_t>(hole.name.data() - message.data()) - 1);
        text += value->Render(hole.format);
        done = message.find('}', done) + 1;
    }
    appendUntil(message.size());
    return event.exception.empty() ? text : text + "\n" + event.exception;
}

void EngineConsoleSink::operator()(const LogEvent& event) const {
    const ConsoleLine kind = event.level >= LogLevel::Error     ? ConsoleLine::Error
                             : event.level == LogLevel::Warning ? ConsoleLine::Warning
                                                                : ConsoleLine::Message;
    WriteToConsole(kind, format(event));
}

namespace Toolbox::Editor {

std::function<std::string(std::string)> Logger::LogModifier = std::identity();

void Logger::ResetModifier() { LogModifier = std::identity(); }
void Logger::Log(const std::string& message) { WriteToConsole(ConsoleLine::Message, LogModifier(message)); }
void Logger::LogWarning(const std::string& message) { WriteToConsole(ConsoleLine::Warning, LogModifier(message)); }
void Logger::LogError(const std::string& message) { WriteToConsole(ConsoleLine::Error, LogModifier(message)); }

}  // namespace Toolbox::Editor

}  // namespace Marrowvale
