#pragma once

#include <string>
#include <vector>

#include "core/reports/IReportService.h"

// A fake report service that records all reports as texts, for example "JoinGuild guildId=\"g1\"".
class RecordedReports : public Marrowvale::IReportService {
public:
    std::function<void(const std::string& problem)> answer;
    std::vector<std::string> lines;
    std::vector<Marrowvale::DateTime> times;  // times of events and exceptions

    void CheckDependencies(std::function<void(const std::string&)> callback) override { answer = std::move(callback); }
    void LogEvent(const std::string& name, const Marrowvale::AnalyticsParameters& parameters,
                  Marrowvale::DateTime time) override {
        times.push_back(time);
        std::string line = name;
        for (const auto& [parameter, value] : parameters) {
            line += " " + parameter + "=";
            value.AppendJson(line);
        }
        lines.push_back(line);
    }
    void SetUserId(const std::string& id) override { lines.push_back("user " + id); }
    void SetCustomKey(const std::string& key, const std::string& value) override {
        lines.push_back("key " + key + (key == "log-stack" && !value.empty() ? "=..." : "=" + value));
    }
    void RecordException(const std::string& type, const std::string& message, Marrowvale::DateTime time) override {
        times.push_back(time);
        lines.push_back(type + ": " + message.substr(0, message.find(" stackTrace")));
    }
    bool HasSentAll() const override { return true; }
};
