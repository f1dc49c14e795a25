#include "core/logging/LogEvent.h"

#include <algorithm>
#include <cstdio>

#include "platform/data/JsonText.h"

using namespace Platform;

void LogValue::AppendJson(std::string& text) const {
    if (const auto* flag = std::get_if<bool>(&value)) {
        text += *flag ? "true" : "false";
    } else if (const auto* integer = std::get_if<int64_t>(&value)) {
        text += std::to_string(*integer);
    } else if (const auto* number = std::get_if<double>(&value)) {
        Json::AppendNumber(text, *number);
    } else if (const auto* string = std::get_if<std::string>(&value)) {
        Json::AppendString(text, *string);
    } else if (const auto* sequence = std::get_if<Sequence>(&value)) {
        text += '[';
        for (const std::string& element : *sequence) {
            if (&element != &sequence->front()) text += ',';
            Json::AppendString(text, element);
        }
        text += ']';
    } else {
        text += "null";
    }
}

std::string LogValue::Render(std::string_view format) const {
    const auto* integer = std::get_if<int64_t>(&value);
    const auto* number = std::get_if<double>(&value);
    if (integer || number) {
        const size_t point = format.find('.');
        const int decimals = point == format.npos ? 0 : static_cast<int>(format.size() - point - 1);
        char text[64];
        std::snprintf(text, sizeof text, "%.*f", decimals, number ? *number : static_cast<double>(*integer));
        return text;
    }
    if (const auto* string = std::get_if<std::string>(&value)) return *string;
    std::string text;
    AppendJson(text);
    return text;
}

const LogValue* LogEvent::Find(std::string_view name) const {
    const auto found = std::ranges::find_if(properties, [&](const auto& property) { return property.first == name; });
    return found == properties.end() ? nullptr : &found->second;
}

void LogEvent::AddIfAbsent(std::string_view name, LogValue value) {
    if (!Find(name)) properties.emplace_back(name, std::move(value));
}

void LogEvent::Overwrite(std::string_view name, LogValue value) {
    if (const LogValue* present = Find(name)) {
        const_cast<LogValue&>(*present) = std::move(value);
    } else {
        properties.emplace_back(name, std::move(value));
    }
}
