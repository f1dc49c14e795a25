#pragma once

#include <boost/json/object.hpp>

#include "court/match/local/LocalMatch.h"
#include "model/bots/BotManager.h"

namespace Marrowvale {
class Localization;
}
namespace Metagame {
class PlayerCache;
class PlayerInventoryCache;
}  // namespace Metagame

namespace Gameplay {

// Creates tutorial matches against a bot, whose skill depends on the lesson. The player uses their own cards. The
// caller only needs to play the returned match: if the player wins, the match itself reports the finished tutorial step
// to the back-end.
class LocalMatchManager {
public:
    static constexpr const char* KJamesCharacterID = "character-bruno";
    static constexpr const char* KSofiaCharacterID = "character-alma";
    // The coach's own skin. It distinguishes the coach from players who use the same character.
    static constexpr const char* CoachSkinID = "skin-sofia";

    // Reports a finished step of a tutorial to the back-end. If the player gets a reward for this step, it is in the
    // "reward" field of the response.
    using FinishTutorialStepWithReward = std::function<void(const std::string& tutorial, int32_t step,
                                                            std::function<void(const boost::json::object&)> success)>;
    // All objects to which these services refer must outlive the manager and its matches.
    struct Services {
        const MatchServices& match;
        const Metagame::PlayerCache& player;
        const Metagame::PlayerInventoryCache& inventory;
        const Marrowvale::Localization& texts;
        FinishTutorialStepWithReward finishStep;
    };
    explicit LocalMatchManager(Services services) : services(std::move(services)) {}

    static OnboardLocalServerMatchConfiguration GetFakeMatchConfig();
    static OnboardLocalServerMatchConfiguration GetShortMatchConfig();
    static OnboardLocalServerMatchConfiguration GetShortMatchHardConfig();
    static OnboardLocalServerMatchConfiguration GetFullMatchConfig(const std::string& playerId);
    static OnboardLocalServerMatchConfiguration GetStringMatchConfig(const std::string& playerId);
    static OnboardLocalServerMatchConfiguration GetScoreTutorialConfig();

    using Match = std::unique_ptr<LocalMatch>;
    Match CreateOnboardFakeLocalMatch() const { return CreateOnboardRetryFakeLocalMatch(GetFakeMatchConfig()); }
    Match CreateOnboardRetryFakeLocalMatch(const OnboardLocalServerMatchConfiguration& config) const;
    Match CreateOnboardShortLocalMatch(const OnboardLocalServerMatchConfiguration& config) const;
    Match CreateOnboardFullLocalMatch(Team playerTeam) const;
    Match CreateConsumablesTutorialLocalMatch() const;
    Match CreateScoreTutorialMatch() const;

private:
    // The settings that differ between the tutorial matches.
    struct Lesson {
        std::string tutorial;  // winning the match finishes a step of this tutorial
        int32_t step;
        Team playerTeam = Team::A;
        BotSkillLevel skill = BotSkillLevel::Tutorial;
        bool usesFullMatchBot = false;  // the bot is as strong as in the first full match
        bool isPlayerNamed = false;
        std::string botName = {};  // if empty, the bot has the name from the match's configuration
        std::string botPicture = {};
    };
    Match Create(const OnboardLocalServerMatchConfiguration& config, const Lesson& lesson) const;
    std::shared_ptr<const PlayerServerMatchmakingProfile> CreatePlayer(const Lesson& lesson) const;
    std::shared_ptr<const PlayerServerMatchmakingProfile> CreateBot(const OnboardLocalServerMatchConfiguration& config,
                                                                    const Lesson& lesson) const;
    std::string GetBotCharacterId(bool useCoach) const;

    const Services services;
};

}  // namespace Gameplay
