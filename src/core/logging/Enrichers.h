#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "core/logging/LogEvent.h"

namespace Marrowvale {

// Marks every event of a match step with the match, its players and the app that runs it.
class MatchInfoEnricher : public ILogEventEnricher {
public:
    MatchInfoEnricher(std::string matchId, std::vector<std::string> players, std::string app)
        : matchId(std::move(matchId)), players(std::move(players)), app(std::move(app)) {}
    void Enrich(LogEvent& event) const override;

private:
    std::string matchId;
    std::vector<std::string> players;
    std::string app;
};

class MatchServerEnricher : public ILogEventEnricher {
public:
    MatchServerEnricher(std::string matchId, std::vector<std::string> players)
        : matchId(std::move(matchId)), players(std::move(players)) {}
    void Enrich(LogEvent& event) const override;

private:
    std::string matchId;
    std::vector<std::string> players;
};

// Names the app and the machine on events that do not do so themselves.
class ProcessEnricher : public ILogEventEnricher {
public:
    explicit ProcessEnricher(std::string app);
    void Enrich(LogEvent& event) const override;

private:
    std::string app, machineName;
};

// For consoles that show lines in colours.
class ColorEnricher : public ILogEventEnricher {
public:
    explicit ColorEnricher(std::string color) : color(std::move(color)) {}
    void Enrich(LogEvent& event) const override { event.Overwrite("color", color); }

private:
    std::string color;
};

// Sets fields of its own choice on every event.
class FieldEnricher : public ILogEventEnricher {
public:
    using Fields = std::vector<std::pair<std::string, LogValue>>;

    FieldEnricher() = default;
    explicit FieldEnricher(Fields fields) : fields(std::move(fields)) {}
    // A copy with more fields; one that is there already is an error.
    FieldEnricher WithField(const std::string& key, LogValue value) const;
    FieldEnricher WithFields(const Fields& more) const;
    void Enrich(LogEvent& event) const override;

private:
    Fields fields;
};

}  // namespace Marrowvale
