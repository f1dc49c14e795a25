/*
 * Connects the emoji and phrases of a match to its screen, for both sending and showing.
 * AddChatBubbles() gives the screen one handler per player and adds the system that passes
 * messages to the screen, while AddEmojiPanel() lets the local player send ids through
 * ShowEmoji(). The mute preference is read again for each send, so a toggle takes effect at once.
 * The end screen gets separate handlers, which are returned without a position calculator.
 */
#include "court/hud/emoji/MatchTalk.h"

#include "core/device/MatchPreferences.h"
#include "core/tasks/Singleton.h"
#include "court/hud/MatchHud.h"
#include "court/hud/MatchScreenFactory.h"
#include "court/hud/PlayerActions.h"
#include "court/hud/emoji/BubblePositionCalculators.h"
#include "court/hud/emoji/ECSEmojiVisualSystem.h"
#include "court/hud/emoji/UIGameplayEmojiPanelViewController.h"
#include "court/hud/messages/ShortLivedMessageSystems.h"
#include "court/presentation/characters/CharacterVisual.h"
#include "court/presentation/controls/CourtView.h"
#include "ecs/generated/components/court_view.h"
#include "ecs/generated/components/hud.h"
#include "ui/views/Framework.h"

namespace Gameplay {

namespace {

Marrowvale::MatchPreferences PreferencesOf(Platform::Engine& engine) {
    return Marrowvale::MatchPreferences(Marrowvale::Preferences::Of(engine));
}

bool IsChatMuted(Platform::Engine& engine) { return PreferencesOf(engine).GetGameplayChatMuted(); }

// Builds one player's bubbles. The calculator type decides both how they are placed and whether
// they are set up as the opponent's. The player's character visual must already exist, because the
// calculator follows its object.
template <class Calculator>
std::unique_ptr<UIExpressionHandler> CreateExpressionHandler(MatchPresentation& match,
                                                             const MatchPresentation::Player& player) {
    Platform::Engine& engine = match.belongings.services.engine;
    MatchScreenFactory& views = ScreenFactoryOf(match.contexts);
    UIEmojiBubble& emoji = views.CreateEmojiBubble();
    UISpeechBubble& speech = views.CreateSpeechBubble();
    if constexpr (std::is_same_v<Calculator, UIGameplayOpponentBubblePositionCalculator>) {
        emoji.SetOpponent();
        speech.SetOpponent();
    }
    constexpr float BubbleHeight = 2.9f;  // in metres above the court, just above the stamina bar
    auto calculator = std::make_unique<Calculator>();
    // Setup() must be called here, while the concrete type is known: the handler receives an
    // IUIBubblePositionCalculator, which has no such method.
    calculator->Setup(Marrowvale::ServiceOf<CourtView>(engine).camera,
                      player.entity.eCSCharacterVisual().Visual->Object(), BubbleHeight);
    auto handler =
        std::make_unique<UIExpressionHandler>(Marrowvale::ServiceOf<UIEmojiAssetsFactory>(engine), emoji, speech);
    handler->SetPositionCalculator(std::move(calculator));
    return handler;
}

}  // namespace

void AddEmojiPanel(MatchPresentation& match) {
    // A match without gestures gets no panel, so the local player can't send anything from it.
    if (!match.gestures) return;
    UIGameplayViewController& screen = ScreenOf(match.contexts);
    Platform::Engine& engine = match.belongings.services.engine;
    // Holds references to the engine and the contexts, so both must outlive the panel's use of
    // this callback. While the chat is muted, the id isn't passed on, and a short notice appears
    // instead.
    const auto say = [&engine, &contexts = match.contexts](const std::string& id) {
        if (!IsChatMuted(engine)) return ShowEmoji(contexts, id);
        const auto& localize = Marrowvale::UI::Framework::Of(engine).localize;
        RequestShortLivedMessage(contexts.game(), localize("emoji_muted_message"), 1);
    };
    const auto toggle = [&engine] { PreferencesOf(engine).ToggleGameplayChat(); };
    auto& panel = ScreenFactoryOf(match.contexts).CreateGameplayEmojiPanelViewController();
    match.belongings.Own(panel.GetView().Object());
    panel.Setup(say, toggle, IsChatMuted(engine));
    screen.SetEmojiPanelViewController(panel);
}

void AddChatBubbles(MatchPresentation& match) {
    UIGameplayViewController& screen = ScreenOf(match.contexts);
    // Handlers are registered by player id, because ECSEmojiVisualSystem names the speaker by id
    // when it calls the screen.
    screen.SetExpressionHandler(match.local.profile.Id,
                                CreateExpressionHandler<UIGameplayPlayerBubblePositionCalculator>(match, match.local));
    screen.SetExpressionHandler(
        match.opponent->profile.Id,
        CreateExpressionHandler<UIGameplayOpponentBubblePositionCalculator>(match, *match.opponent));
    match.rows.Add<ECSEmojiVisualSystem>(match.contexts.game(), match.contexts.gameState());
}

std::unique_ptr<UIExpressionHandler> CreateMatchEndExpressionHandler(Contexts& match, bool isOpponent) {
    MatchScreenFactory& views = ScreenFactoryOf(match);
    UIEmojiBubble& emoji = views.CreateEmojiBubble();
    UISpeechBubble& speech = views.CreateSpeechBubble();
    isOpponent ? emoji.SetMatchEndOpponent() : emoji.SetMatchEndPlayer();
    isOpponent ? speech.SetMatchEndOpponent() : speech.SetMatchEndPlayer();
    // Takes the engine from a bubble, because this function receives only the contexts.
    const auto& emojis = Marrowvale::ServiceOf<UIEmojiAssetsFactory>(emoji.GetEngine());
    return std::make_unique<UIExpressionHandler>(emojis, emoji, speech);
}

}  // namespace Gameplay
