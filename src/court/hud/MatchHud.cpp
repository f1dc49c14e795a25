/*
 * Builds the HUD of one match when the function from MatchHud() runs, and lets other code find it
 * afterwards. AddMatchHud() creates a factory and a screen, hands the screen's objects to the
 * match's belongings, fills in both players' data, and then adds the parts for messages,
 * countdown, reviews and stamina. Views and systems meet in the game context: the helpers put
 * pointers to their views on entities there, and the systems in match.rows are given that context.
 * ScreenOf() and ScreenFactoryOf() search the same entities, so AddMatchHud() must have run first.
 */
#include "court/hud/MatchHud.h"

#include "core/tasks/Singleton.h"
#include "court/hud/MatchScreenFactory.h"
#include "court/hud/hints/ECSGameplayShortLivedMessageRequestSystem.h"
#include "court/hud/hints/ECSTapToMoveHintVisualSystem.h"
#include "court/hud/messages/ECSGameplayMessageSystem.h"
#include "court/hud/messages/ECSServeCountdownVisualSystem.h"
#include "court/hud/messages/RefereeCallSystems.h"
#include "court/hud/messages/ShortLivedMessageSystems.h"
#include "court/hud/messages/UICountdownTimerView.h"
#include "court/hud/messages/UIRefereeMessageView.h"
#include "court/hud/review/UIOfficialReviewCameraView.h"
#include "court/hud/scores/ECSGameplayScoresSystem.h"
#include "court/hud/stamina/ECSStaminaVisualSystem.h"
#include "court/presentation/ArrangeForWindow.h"
#include "court/presentation/CourtTemplates.h"
#include "court/presentation/arena/ArenaScoreboard.h"
#include "court/presentation/cameras/Cameras.h"
#include "court/presentation/cameras/OfficialReviewCameraController.h"
#include "court/presentation/characters/Characters.h"
#include "court/presentation/controls/CourtView.h"
#include "ecs/generated/components/core.h"
#include "ecs/generated/components/court_view.h"
#include "ecs/generated/components/hud.h"
#include "scene/art/ItemAssetsManager.h"
#include "scene/art/PeopleArt.h"
#include "ui/blur/UIBlurCamera.h"

namespace Gameplay {

namespace {

// Collects what the HUD shows about one player. The string fields keep their defaults if no
// equipped card is a string.
UIGameplayPlayerData DataOf(const MatchPresentation::Player& whom, const MatchPresentation& match,
                            const MatchHudServices& services) {
    const PlayerProfile& player = whom.profile;
    Platform::Engine& engine = match.belongings.services.engine;
    const Metagame::ItemConfigCollection& items = match.belongings.services.items;
    const auto& art = Metagame::ItemAssetsManager::Of(engine);
    const auto look = GetMatchOutfit(match, whom);
    const auto& people = Marrowvale::ServiceOf<Marrowvale::PeopleArt>(engine);
    UIGameplayPlayerData data{
        .flagId = player->Locale,
        .name = player->Name,
        .trophies = player->Trophies,
        .image = people.Avatar(player->ProviderUserPicUrl, look),
        .cheeringImage = art.GetCharacterSprite(look, Metagame::ItemAssetsManager::CharacterPose::Victory),
        .grievingImage = art.GetCharacterSprite(look, Metagame::ItemAssetsManager::CharacterPose::Defeat)};
    for (const Metagame::ServerItem& card : player->EquippedItems) {
        const Metagame::ItemConfig& item = items.GetItemConfig(card.Id);
        // Only the first string counts, because the loop ends at the break below. If the cards are
        // a non-string, string A and string B, then A supplies the icon, name and attributes.
        if (!item.IsString()) continue;
        data.stringIcon = art.GetItemSprite(card.Id);
        data.stringName = art.GetItemName(card.Id);
        data.stringAttributes = services.attributes.GetConsumableRelevantAttributes(item);
        // Attributes that start at exactly zero are dropped: start values of 0, 5 and 2 leave 5
        // and 2.
        std::erase_if(data.stringAttributes, [](const auto& attribute) { return attribute.StartValue() == 0.0f; });
        break;
    }
    return data;
}

// Adds the views and systems that show the umpire's calls, banners such as "Match point", and short hints.
UIRefereeMessageView& AddMessages(const UIGameplayViewController& screen, MatchScreenFactory& factory,
                                  const Marrowvale::Localization& texts, MatchPresentation& match) {
    GameContext& game = match.contexts.game();
    GameStateContext& gameState = match.contexts.gameState();
    // ScreenFactoryOf() finds the factory through this entity. It asks for a single entity, so the
    // component must not be added a second time in the same match.
    game.CreateEntity()->AddECSViewControllerFactory(&factory);
    UIRefereeMessageView& umpire = factory.CreateRefereeMessageView();
    umpire.Object().SetParent(screen.GetView().Object());
    game.CreateEntity()->AddECSRefereeMessageViewVisual(&umpire);
    match.rows.Add<ECSRefereeMessageSystem>(game, gameState);
    match.rows.Add<ECSRefereeOfficialReviewMessageSystem>(match.belongings.assets->Config, game, gameState);
    match.rows.Add<ECSGameplayMessageSystem>(game, gameState);
    match.rows.Add<ECSGameplayShortLivedMessageRequestSystem>(game, gameState, texts);
    match.rows.Add<ECSGameplayShortLivedMessageShowSystem>(game);
    match.rows.Add<ECSGameplayShortLivedMessageRequestCleanupSystem>(game);
    return umpire;
}

// Adds the serve countdown, which appears next to the local player. In a wide window, the camera is closer to the
// player, so the countdown is placed farther away from them.
void AddServeCountdown(const UIGameplayViewController& screen, MatchScreenFactory& factory, MatchPresentation& match) {
    UICountdownTimerView& countdown = factory.CreateCountdownTimerView();
    countdown.Object().SetParent(screen.GetView().Object());
    GameContext& game = match.contexts.game();
    GameEntity* entity = game.CreateEntity();
    entity->AddECSCountdownTimer(&countdown, 0, false);
    entity->AddECSOwner(match.local.profile.Id);
    entity->AddECSFollowPlayer({.PlayerId = match.local.profile.Id,
                                .Visual = &countdown.Object(),
                                .CanvasRectTransform = &screen.TView().GetRect()});
    // Look up the countdown each time the window's shape changes. A stored pointer could dangle, because lessons may
    // have removed the countdown.
    const auto& countdowns =
        game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSCountdownTimer, GameMatcher::ECSFollowPlayer));
    // The callback captures the group by reference, so the group must outlive it. If the group is
    // empty, the loop does nothing.
    ArrangeForWindow(match.belongings, [&countdowns](bool isWide) {
        for (GameEntity* shown : countdowns) {
            // In a wide window, the offset's length grows from about 318 (280 by 150) to about 453
            // (340 by 300).
            shown->eCSFollowPlayer().Offset =
                isWide ? Platform::Vector3{-340.0f, 300.0f, 0.0f} : Platform::Vector3{-280.0f, 150.0f, 0.0f};
        }
    });
    match.rows.Add<ECSServeCountdownVisualSystem>(match.contexts.game(), match.contexts.gameState());
}

// Adds the view for official reviews, which shows a close-up of the bounce mark that the ball has left on the court.
// The view is drawn behind the rest of the HUD.
void AddOfficialReview(const UIGameplayViewController& screen, MatchScreenFactory& factory,
                       UIRefereeMessageView& umpire, MatchPresentation& match) {
    Platform::Engine& engine = match.belongings.services.engine;
    auto& camera = CourtTemplates(engine)
                       .Get("OfficialReviewCamera")
                       .Create<OfficialReviewCameraController>(engine.scenes.Active());
    // The camera is created in the scene, not under the screen, so it needs an owner of its own.
    // The view below becomes a child of the screen's object instead.
    match.belongings.Own(camera.Object());
    UIOfficialReviewCameraView& view = factory.CreateReviewCameraView();
    view.Object().SetParent(screen.GetView().Object());
    // The index counts among the children of the new parent, so this has to follow SetParent().
    view.Object().SetSiblingIndex(0);
    view.SetReviewCamera(&camera);
    // Because of this link, AddMessages() has to create the umpire's view before the review view
    // is added.
    umpire.review = &view.Object();
    match.contexts.game().CreateEntity()->AddECSOfficialReviewVisual(&view);
}

// Adds a hint that tells new players to run back to the middle with a tap. Used only in the first arena.
void AddTapToMoveHint(const Marrowvale::Localization& texts, MatchPresentation& match) {
    Platform::Engine& engine = match.belongings.services.engine;
    GameContext& game = match.contexts.game();
    Platform::SceneObject& marker = CourtTemplates(engine).Get("TapToMoveMarker").Create(engine.scenes.Active());
    GameEntity* hint = game.CreateEntity();
    hint->AddECSTapToMoveVisual({.Visual = &match.belongings.Own(marker)});
    ECSTapToMoveVisualComponent::ScheduleTapToMove(*hint);
    match.rows.Add<ECSTapToMoveHintVisualSystem>(game, match.contexts.gameState(), match.hosting, texts);
}

// Makes the local player's stamina bar smaller in a wide window, because the camera is then so close to the player that
// a full-size bar would cover the net.
void FitToNearPlayer(Platform::SceneObject& bar, MatchPresentation& match) {
    // The bar may be gone when the window changes, so the callback holds a Ref that it can test,
    // rather than a plain reference.
    ArrangeForWindow(match.belongings, [bar = Platform::Ref<Platform::SceneObject>(&bar)](bool isWide) {
        if (!bar) return;
        // Both values are set for either shape, so a window that turns narrow again gets back
        // scale 1 and height 0.
        bar->transform.localScale = Platform::Vector3::One * (isWide ? 0.62f : 1.0f);
        bar->transform.localPosition.y = isWide ? 0.73f : 0.0f;
    });
}

// Adds the stamina bars on the scoreboard and over the players' heads.
void AddStamina(const UIGameplayViewController& screen, MatchPresentation& match) {
    GameContext& game = match.contexts.game();
    // Each of the three bars gets an entity of its own. Only the two over the players' heads carry
    // a root transform.
    game.CreateEntity()->AddECSStaminaVisual(screen.GetStaminaView());
    GameEntity* own = game.CreateEntity();
    own->AddECSStaminaVisual(screen.GetStaminaView3D());
    own->AddECSRootTransform(&screen.GetBarTransform());
    // The bar's object must have a child named "bar", since the result of Find() is dereferenced
    // at once. Only that child is resized, not the root that ECSRootTransform points to.
    FitToNearPlayer(*screen.GetBarTransform().Find("bar"), match);
    own->setECSCameraAnchor(true);
    GameEntity* opponent = game.CreateEntity();
    opponent->AddECSStaminaVisual(screen.GetStaminaView3DOpponent());
    opponent->AddECSRootTransform(&screen.GetOpponentBarTransform());
    match.rows.Add<ECSStaminaVisualSystem>(game);
}

void AddMatchHud(MatchPresentation& match, const MatchHudServices& services) {
    MatchBelongings& belongings = match.belongings;
    GameContext& game = match.contexts.game();
    Platform::Camera& camera = *Marrowvale::ServiceOf<CourtView>(belongings.services.engine).camera;
    auto& factory =
        belongings.Create<MatchScreenFactory>(belongings.services.engine, services.analytics, match.hosting);
    // One or more entities with ECSOnboardShortMatch mark a new player's first match. They must
    // exist before the HUD is added, because the choice of screen is made once, here.
    const bool isFirstMatch = !match.contexts.gameState().GetGroup(GameStateMatcher::ECSOnboardShortMatch).Empty();
    UIGameplayViewController& screen =
        isFirstMatch ? factory.CreateShortMatchGameplayViewController() : factory.CreateGameplayViewController(camera);
    // The two bars are created in the scene beside the screen, not under it, so handing over the
    // screen's object alone would leave them without an owner.
    for (Platform::SceneObject* object :
         {&screen.GetView().Object(), &screen.GetBarTransform(), &screen.GetOpponentBarTransform()}) {
        belongings.Own(*object);
    }
    screen.GetView().Hide();
    if (!isFirstMatch) HideNumbersBehindScores(match);
    if (belongings.services.configuration.RemoteConfiguration().HideHosting) screen.HideHosting();
    // The opponent is dereferenced here, so this HUD needs a match that has one.
    screen.Setup(DataOf(match.local, match, services), DataOf(*match.opponent, match, services),
                 camera.Object().Get<UIBlurCamera>(),
                 belongings.assets->Config.IntermissionParameters.IntermissionDuration);
    // The callback keeps a reference to the game context, so the screen must not call it once the
    // match world is gone.
    screen.UpdateUiScreenHeightRatioCallback = [&game](float ratio) { UpdateCameraAngle(game, ratio); };
    // ScreenOf() finds the screen through this component, and expects just one entity to have it.
    game.CreateEntity()->AddECSGameplayViewController(&screen);

    GameEntity* told = game.CreateEntity();
    told->AddECSGameplayMessageVisual(&screen);
    told->AddECSGameplayScoresVisual(&screen);
    match.rows.Add<ECSGameplayScoresSystem>(game, match.contexts.gameState());
    UIRefereeMessageView& umpire = AddMessages(screen, factory, services.texts, match);
    // match.hosting is null when nobody plays on this device. A replay of a match in Tour1
    // therefore gets neither the countdown nor the hint.
    if (match.hosting) AddServeCountdown(screen, factory, match);
    if (match.hosting && match.match.TourId == "Tour1") AddTapToMoveHint(services.texts, match);
    AddOfficialReview(screen, factory, umpire, match);
    AddStamina(screen, match);
}

}  // namespace

PresentationPart MatchHud(const MatchHudServices& services) {
    // The struct is captured by copy, so the argument may be a temporary. Its members are
    // references, though, so the services themselves aren't copied.
    return [services](MatchPresentation& match) { AddMatchHud(match, services); };
}

UIGameplayViewController& ScreenOf(Contexts& match) {
    const GameEntity* entity = match.game().GetGroup(GameMatcher::ECSGameplayViewController).SingleEntity();
    // The component stores the view under a more general type. The cast throws std::bad_cast if
    // the view is of another class.
    return dynamic_cast<UIGameplayViewController&>(*entity->eCSGameplayViewController().View);
}

MatchScreenFactory& ScreenFactoryOf(Contexts& match) {
    return *match.game()
                .GetGroup(GameMatcher::ECSViewControllerFactory)
                .SingleEntity()
                ->eCSViewControllerFactory()
                .Value;
}

}  // namespace Gameplay
