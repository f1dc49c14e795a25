#pragma once

#include <map>

#include "court/hud/emoji/UIExpressionHandler.h"
#include "match/data/MatchData.h"
#include "platform/data/Fields.h"
#include "scene/art/ItemAssetsManager.h"
#include "screens/UIViewControllerFactory.h"
#include "screens/matches/matchmaking/UIPanelCompareStatsView.h"
#include "stage/ui/drawing/Picture.h"
#include "stage/ui/text/Text.h"
#include "stage/ui/widgets/Button.h"
#include "ui/views/CanvasView.h"

class Contexts;

namespace Marrowvale {

// The part of the result sheet that shows one of the two players.
class UIEndMatchSideView final : public UI::RegularView {
public:
    using Profile = Gameplay::PlayerMatchmakingProfile;

    void Setup(const Profile& profile, const std::string& locale, const ScreenServices& services);
    void ShowWinner(bool won);
    void ShowForfeit();

    FIELDS(region, name, winner, loser, winnerText, loserText, stringIcon, stringName)

private:
    Platform::Ref<Platform::Picture> region, stringIcon;
    Platform::Ref<Platform::Text> name, winnerText, loserText, stringName;
    Platform::Ref<Platform::SceneObject> winner, loser;
};

// The result sheet of a match. It shows the two players, the match's score and a comparison of the players' attributes.
class UIMatchResultView : public UI::CanvasView {
public:
    using Text = Platform::Ref<Platform::Text>;
    using Picture = Platform::Ref<Platform::Picture>;
    using Profile = Gameplay::PlayerMatchmakingProfile;

    Text labelScore, continueText, labelTrophiesPlayer, labelTrophiesOpponent;
    Platform::Ref<Platform::Button> continueButton;

    void SetupPlayers(const Profile& own, const std::string& ownLocale, const Profile& opponent,
                      UIViewControllerFactory& screens);
    void ShowScore(int32_t own, int32_t opponent, bool won);
    void ShowAttributes(bool shown);
    // Hides the button that compares the players' attributes. Used if the opponent was the tutorial's coach.
    void HideCompare() { compareButton->Object().SetActive(false); }

    // The next functions show the emojis and messages that players send after the match. "id" is the player's id in the
    // match.
    void SetupExpressionHandlers(Contexts& world, const Metagame::MatchData& match, const std::string& ownId);
    void ShowEmoji(int32_t id, const std::string& emojiId);
    void ShowSpeech(int32_t id, const std::string& messageId);
    void ShowForfeit(int32_t id);
    void HideExpression(int32_t id);

    void OnCreated() override;

    FIELDS_AFTER(CanvasView, labelScore, continueText, labelTrophiesPlayer, labelTrophiesOpponent, continueButton,
                 compareButton, compareButtonText, attributesPanel, results, player, opponent, winnerFigure,
                 loserFigure, figures, confetti, rectPlayer, rectOpponent)

private:
    void SetupExpressionHandler(int32_t id, std::unique_ptr<UIExpressionHandler> handler, bool isOpponent);
    UIExpressionHandler* Expression(int32_t id) const;

    Platform::Ref<Platform::Button> compareButton;
    Text compareButtonText;
    Platform::Ref<UIPanelCompareStatsView> attributesPanel;
    Platform::Ref<Platform::SceneObject> results;
    Platform::Ref<UIEndMatchSideView> player, opponent;
    Picture winnerFigure, loserFigure;
    Platform::Ref<Platform::SceneObject> figures;  // the two players' characters; mirrored if the local player has lost
    Platform::Ref<Platform::SceneObject> confetti;
    Metagame::CharacterEquippedAssets playerLook, opponentLook;
    Platform::Ref<Platform::RectTransform> rectPlayer, rectOpponent;  // where the players' speech bubbles appear
    std::map<int32_t, std::unique_ptr<UIExpressionHandler>> expressionHandlers;
    Platform::Subscription click;
};

}  // namespace Marrowvale
