#include "backend/topics/account/Support.h"

#include "backend/players/Dates.h"
#include "backend/topics/events/Brackets.h"
#include "core/util/SimpleJson.h"

namespace Backend {

using boost::json::object;
using Utils::Get;

Support::Support(const Services& services) : services(services) {
    services.routes.Serve("metagame.feedbackHandler.saveFeedback", this, &Support::SaveFeedback);
    services.routes.Serve("metagame.reportHandler.saveReport", this, &Support::SaveReport);
}

Reply Support::Save(const Player& player, const std::string& about, const Body& body) {
    constexpr int64_t MostOfADay = 20;
    constexpr size_t LongestContent = 4000;
    const std::string kind = Get<std::string>(body, "type"), content = Get<std::string>(body, "content");
    if (content.size() > LongestContent || kind.size() > 64) return {Codes::BadRequest, "The text is too long"};
    Rows count = services.database.Find("SELECT count(*) FROM letters WHERE sender = ? AND sentAt > ?", player.publicId,
                                        services.Now() - std::chrono::days(1));
    count.Next();
    if (count.Integer(0) >= MostOfADay) return {Codes::TooManyRequests, "The player has sent too many messages today"};
    services.database.Run("INSERT INTO letters (sender, kind, about, content, sentAt) VALUES (?, ?, ?, ?, ?)",
                          player.publicId, kind, about, content, services.Now());
    return object{{"lastSaveTime", DateText(services.Now())}};
}

Reply Support::SaveFeedback(const Player& player, const Body& body) { return Save(player, "", body); }

Reply Support::SaveReport(const Player& player, const Body& body) {
    const std::string about = Get<std::string>(body, "targetPublicId");
    // Players can also complain about a tournament's bots, which look like players there.
    if (!services.players.FindByPublicId(about) && !Brackets(services).FindRival(about))
        return {Codes::NotFound, "There is no such player"};
    return Save(player, about, body);
}

}  // namespace Backend
