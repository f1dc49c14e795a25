#include "core/logging/Enrichers.h"

#include <unistd.h>

#include <algorithm>
#include <climits>
#include <stdexcept>

namespace Marrowvale {

void MatchInfoEnricher::Enrich(LogEvent& event) const {
    event.AddIfAbsent("MatchId", matchId);
    event.AddIfAbsent("Players", players);
    event.Overwrite("App", app);
}

void MatchServerEnricher::Enrich(LogEvent& event) const {
    event.AddIfAbsent("MatchId", matchId);
    event.AddIfAbsent("Players", players);
}

ProcessEnricher::ProcessEnricher(std::string app) : app(std::move(app)) {
    char name[HOST_NAME_MAX + 1] = {};
    gethostname(name, sizeof name - 1);
    machineName = name;
}

void ProcessEnricher::Enrich(LogEvent& event) const {
    event.AddIfAbsent("App", app);
    event.AddIfAbsent("MachineName", machineName);
}

FieldEnricher FieldEnricher::WithField(const std::string& key, LogValue value) const {
    return WithFields({{key, std::move(value)}});
}

FieldEnricher FieldEnricher::WithFields(const Fields& more) const {
    FieldEnricher extended = *this;
    for (const auto& field : more) {
        const bool known = std::ranges::any_of(extended.fields, [&](const auto& f) { return f.first == field.first; });
        if (known) throw std::invalid_argument("The log field \"" + field.first + "\" is already set");
        extended.fields.push_back(field);
    }
    return extended;
}

void FieldEnricher::Enrich(LogEvent& event) const {
    for (const auto& [name, value] : fields) event.Overwrite(name, value);
}

}  // namespace Marrowvale
