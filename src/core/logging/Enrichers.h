#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "core/logging/LogEvent.h"

namespace Marrowvale {

// Adds the match's id, its players and the app's name to each event that is logged while the match is simulated.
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

// Adds the names of the app and the machine to events that don't have them yet.
class ProcessEnricher : public ILogEventEnricher {
public:
    explicit ProcessEnricher(std::string app);
    void Enrich(LogEvent& event) const override;

private:
    std::string app, machineName;
};

// Sets the colour in which a console shows the event.
class ColorEnricher : public ILogEventEnricher {
public:
    explicit ColorEnricher(std::string color) : color(std::move(color)) {}
    void Enrich(LogEvent& event) const override { event.Overwrite("color", color); }

private:
    std::string color;
};

// Sets the given fields on every event, and overwrites existing ones.
class FieldEnricher : public ILogEventEnricher {
public:
    using Fields = std::vector<std::pair<std::string, LogValue>>;

    FieldEnricher() = default;
    explicit FieldEnricher(Fields fields) : fields(std::move(fields)) {}
    // Returns a copy with more fields. Throws a std::invalid_argument if a field is already set.
    FieldEnricher WithField(const std::string& key, LogValue value) const;
    FieldEnricher WithFields(const Fields& more) const;
    void Enrich(LogEvent& event) const override;

private:
    Fields fields;
};

}  // namespace Marrowvale
