#include "court/hud/messages/ECSStrokeTypeIndicatorSystem.h"

#include "court/hud/messages/IUIStrokeIndicatorViews.h"
#include "ecs/generated/components/core.h"
#include "ecs/generated/components/flight.h"
#include "ecs/generated/components/hud.h"
#include "gameplay/simulation/strokes/StrokeTypeExtensionUtil.h"
#include "platform/scene/SceneObject.h"

namespace Gameplay {

namespace {

const Ecs::Group<GameEntity>& Strikers(GameContext& game, auto with) {
    return game.GetGroup(
        GameMatcher::AllOf(GameMatcher::ECSStroking, GameMatcher::ECSPlayer, GameMatcher::ECSClock, with));
}

bool Has(StrokeType type, StrokeType flag) { return (type & flag) != StrokeType::None; }

}  // namespace

ECSStrokeTypeIndicatorSystem::ECSStrokeTypeIndicatorSystem(GameContext& game)
    : game(game),
      stroking(Strikers(game, GameMatcher::ECSStrokeTypeIndicator)),
      critical(Strikers(game, GameMatcher::ECSPowerBuff)),
      quickCatches(Strikers(game, GameMatcher::ECSQuickCatch)),
      longCatches(Strikers(game, GameMatcher::ECSLongCatchBoost)),
      counters(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSStrokeContact, GameMatcher::ECSPlayer,
                                                GameMatcher::ECSClock, GameMatcher::ECSScoreBuff))),
      balls(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSFlightState, GameMatcher::ECSOwner))) {}

void ECSStrokeTypeIndicatorSystem::Execute() {
    requests.clear();
    for (const GameEntity* player : stroking) {
        if (IsFirstStrokingFrame(*player))
            requests[player->eCSPlayer().Id] = GetStrokeRequest(player->eCSStroking().StrokeType);
    }
    const std::pair<const Ecs::Group<GameEntity>&, Request> skills[] = {
        {critical, Request::Critical}, {quickCatches, Request::QuickCatch}, {longCatches, Request::LongCatch}};
    for (const auto& [players, request] : skills) {
        for (const GameEntity* player : players) {
            if (IsFirstStrokingFrame(*player)) requests[player->eCSPlayer().Id] = request;
        }
    }
    RequestCounters();
    for (const auto& [playerId, request] : requests) CallAnimation(playerId, request);
}

void ECSStrokeTypeIndicatorSystem::RequestCounters() {
    for (const GameEntity* player : counters) {
        if (!IsStrokeContactFrame(*player)) continue;
        const int32_t id = player->eCSPlayer().Id;
        for (const GameEntity* ball : balls) {
            const StrokeType type = ball->eCSFlightState().StrokeType;
            if (ball->eCSOwner().Id == id || !Has(type, StrokeType::Ground)) continue;
            if (Has(type, StrokeType::Forehand)) requests[id] = Request::ForehandCounter;
            if (Has(type, StrokeType::Backhand)) requests[id] = Request::BackhandCounter;
        }
    }
}

bool ECSStrokeTypeIndicatorSystem::IsFirstStrokingFrame(const GameEntity& player) {
    return player.eCSClock().Tick == player.eCSStroking().StartTick + 1;
}

bool ECSStrokeTypeIndicatorSystem::IsStrokeContactFrame(const GameEntity& player) {
    const ECSStrokeContactComponent& contact = player.eCSStrokeContact();
    return player.eCSClock().Tick == contact.StrokeTick - contact.TicksFromInitialPosition + 1;
}

ECSStrokeTypeIndicatorSystem::Request ECSStrokeTypeIndicatorSystem::GetStrokeRequest(StrokeType type) {
    return Has(type, StrokeType::Volley) || Has(type, StrokeType::Smash) ? Request::Volley
           : Has(type, StrokeType::Service)                              ? Request::Serve
           : Has(type, StrokeType::Backhand)                             ? Request::Backhand
           : Has(type, StrokeType::Forehand)                             ? Request::Forehand
                                                                         : Request::None;
}

void ECSStrokeTypeIndicatorSystem::CallAnimation(int32_t playerId, Request request) {
    using TypeCall = void (IUIStrokeTypeIndicatorView::*)();
    using SkillCall = void (IUIStringSkillIndicatorView::*)();
    const TypeCall type = request == Request::Serve      ? &IUIStrokeTypeIndicatorView::PlayServeAnimation
                          : request == Request::Volley   ? &IUIStrokeTypeIndicatorView::PlayVolleyAnimation
                          : request == Request::Forehand ? &IUIStrokeTypeIndicatorView::PlayForehandAnimation
                          : request == Request::Backhand ? &IUIStrokeTypeIndicatorView::PlayBackhandAnimation
                                                         : TypeCall{};
    const SkillCall skill =
        request == Request::Critical          ? &IUIStringSkillIndicatorView::PlayCritical
        : request == Request::ForehandCounter ? &IUIStringSkillIndicatorView::PlayForehandCatchAnimation
        : request == Request::BackhandCounter ? &IUIStringSkillIndicatorView::PlayBackhandCatchAnimation
        : request == Request::QuickCatch      ? &IUIStringSkillIndicatorView::PlayQuickCatchAnimation
        : request == Request::LongCatch       ? &IUIStringSkillIndicatorView::PlayLongCatchAnimation
                                              : SkillCall{};
    const auto id = static_cast<int16_t>(playerId);
    if (type) {
        // Show the player's shout as text only for the hardest strokes. Other shouts can only be heard.
        bool isRead = false;
        for (const GameEntity* player : game.GetEntitiesWithECSPlayer(playerId)) {
            isRead = StrokeTypeExtensionUtil::IsSuperStrong(player->eCSStroking().StrokeType);
        }
        for (GameEntity* view : game.GetEntitiesWithECSStrokeTypeIndicatorView(id)) {
            // Place the text next to the player immediately, instead of moving it there smoothly.
            view->eCSFollowPlayer().Lerp = false;
            view->eCSFollowPlayer().Visual->SetActive(isRead);
            ((*view->eCSStrokeTypeIndicatorView().View).*type)();
        }
    }
    if (skill) {
        for (const GameEntity* view : game.GetEntitiesWithECSStringSkillIndicatorView(id))
            ((*view->eCSStringSkillIndicatorView().View).*skill)();
    }
}

}  // namespace Gameplay
