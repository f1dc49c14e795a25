#include "server/bots/ECSBotPreEmojiInputSystem.h"

#include "model/bots/BotConfig.h"

namespace Gameplay {

namespace {

const std::string NoEmoji = "no_emoji";

}  // namespace

ECSBotPreEmojiInputSystem::ECSBotPreEmojiInputSystem(const BotWorld& world)
    : world(world),
      idle(world.contexts.game().GetGroup(
          GameMatcher::AllOf(GameMatcher::ECSBotEmoji)
              .NoneOf(GameMatcher::ECSFixedTimer, GameMatcher::ECSExpired, GameMatcher::ECSBotEmojiDecision))),
      due(world.contexts.game().GetGroup(
          GameMatcher::AllOf(GameMatcher::ECSBotEmojiDecision, GameMatcher::ECSOwner, GameMatcher::ECSExpired))),
      startingGames(world.contexts.gameState().GetGroup(GameStateMatcher::ECSStartGame)),
      points(world.contexts.gameState().GetGroup(
          GameStateMatcher::AllOf(GameStateMatcher::ECSPoint, GameStateMatcher::ECSScore, GameStateMatcher::ECSRules))),
      rallies(world.contexts.gameState().GetGroup(GameStateMatcher::ECSRallyCounter)) {
    NeedsOneOf(due, startingGames, points);
}

void ECSBotPreEmojiInputSystem::Execute() {
    for (GameEntity* chat : idle) Decide(*chat);
    for (GameEntity* chat : due) {
        const std::string& emoji = chat->eCSBotEmojiDecision().EmojiId;
        if (emoji != NoEmoji) {
            // Use the current tick. An emoji for the next tick would keep the bot from striking the ball in that tick.
            world.contexts.input().CreateEntity()->AddECSPreEmojiInput(world.GlobalTick(), chat->eCSOwner().Id, emoji);
        }
        chat->RemoveECSBotEmojiDecision();
    }
}

void ECSBotPreEmojiInputSystem::Decide(GameEntity& chat) {
    const Metagame::BotEmojiConfig& config = *chat.eCSBotEmoji().Config;
    if (!startingGames.Empty()) return Choose(chat, config.MatchBeginChance, config.MatchBeginEmojis);
    for (GameStateEntity* point : points) DecideOnPoint(chat, *point);
}

void ECSBotPreEmojiInputSystem::DecideOnPoint(GameEntity& chat, GameStateEntity& point) {
    const Metagame::BotEmojiConfig& config = *chat.eCSBotEmoji().Config;
    for (GameEntity* bot : world.contexts.game().GetEntitiesWithECSBot(chat.eCSOwner().Id)) {
        const Team team = bot->eCSTeam().Team;
        const int32_t score = point.eCSScore().GetTeamScore(team);
        if (team != point.eCSPoint().ScoringTeam || score == lastScore || rallies.Empty()) continue;
        const bool longRally = rallies.GetSingleEntity()->eCSRallyCounter().Rally >= config.LongRallyCount;
        Choose(chat, longRally ? config.LongRallyChance : config.ScorePointChance, config.ScorePointEmojis);
        lastScore = score;
    }
}

void ECSBotPreEmojiInputSystem::Choose(GameEntity& chat, double chance, const std::vector<std::string>& emojis) {
    if (world.random.Value() < chance && !emojis.empty()) {
        const std::string& emoji = emojis[world.random.Index(static_cast<int>(emojis.size()))];
        chat.AddECSFixedTimer(world.Ticks(world.random.Range(1.0f, 4.0f)));
        chat.AddECSBotEmojiDecision(emoji);
    } else {
        chat.AddECSFixedTimer(1);
        chat.AddECSBotEmojiDecision(NoEmoji);
    }
}

}  // namespace Gameplay
