#pragma once

#include "platform/data/Fields.h"
#include "scene/art/ItemAssetsManager.h"
#include "screens/cards/UIMatchmakingEquipConsumableView.h"
#include "screens/matches/matchmaking/UIPanelCompareStatsView.h"
#include "stage/ui/widgets/Button.h"
#include "stage/ui/widgets/Slider.h"
#include "ui/views/CanvasView.h"

namespace Marrowvale {

// The data that the matchmaking screen shows about one of the two players.
struct MatchmakingCard {
    std::string name;
    int32_t trophies = 0;
    std::string region;
    Metagame::CharacterEquippedAssets look;
    std::string level;  // the character's level as text
};

class UIMatchmakingView final : public UI::CanvasView {
public:
    using Text = Platform::Ref<Platform::Text>;
    using Picture = Platform::Ref<Platform::Picture>;

    Platform::Ref<Platform::SceneObject> opponentSearch, opponentFound, versus, searchingBall;
    Text textSearching, estimatedTimeValue, cancelLabel;
    Platform::Ref<Platform::Button> cancelButton;
    Picture playerFigure, opponentFigure, playerRegion, opponentRegion;
    Text playerName, opponentName, playerTrophies, opponentTrophies;
    std::vector<Text> level;  // the opponent's level, then the player's
    Platform::Ref<UIPanelCompareStatsView> statsView;
    Text go;  // shown instead of the statistics when the countdown ends
    Text timeLeft;
    // The cards of the racket strings that the player can choose from, and the button that shows all racket strings.
    Platform::Ref<UIMatchmakingConsumableCardView> consumableEquipped, consumableRecommended,
        consumableSecondRecommended;
    Platform::Ref<UIMatchmakingEquipConsumableView> consumableEquipView;
    Platform::Ref<Platform::Button> consumableButton;
    Platform::Ref<Platform::SceneObject> consumableText, consumableContent;
    Platform::Ref<Platform::Slider> consumableClock;
    // Tournament matches show the match's number and the level cap. All other matches show the players' trophies.
    Text matchNumber, levelCap;
    std::vector<Platform::Ref<Platform::SceneObject>> trophies;

    void SetupPlayer(const MatchmakingCard& player);
    void ShowTournamentMatch(int32_t number, int32_t last, const std::string& cap);
    // Hides the choice of racket strings for players who can't choose one yet. Only the countdown stays visible.
    void HideStrings();
    // Hides the cancel button for this many seconds. If a match is found in this time, the button stays hidden.
    void HideCancel(float seconds);
    void HideCancelForever();
    bool CancelButtonVisible() const { return cancelButton->Object().IsActiveInHierarchy(); }
    void SetEstimatedTime(float seconds) { estimatedSeconds = seconds; }

    // Shows the opponent, and calls completion after a moment.
    void MatchFoundOnFindMatch(const MatchmakingCard& opponent, const Metagame::AttributeList& opponentAttributes,
                               const Metagame::AttributeList& playerAttributes, std::function<void()> completion);
    void MatchFoundAndStarting(int32_t startDelay, bool hasPicker, std::function<void()> start);

    void OnFrame() override;

    // These callbacks return texts and durations in the player's language.
    std::function<std::string(const std::string& key, const std::vector<std::string>& arguments)> say;
    std::function<std::string(std::chrono::seconds)> sayTime;

    FIELDS_AFTER(CanvasView, opponentSearch, opponentFound, versus, searchingBall, textSearching, estimatedTimeValue,
                 cancelLabel, cancelButton, playerFigure, opponentFigure, playerRegion, opponentRegion, playerName,
                 opponentName, level, playerTrophies, opponentTrophies, statsView, go, timeLeft, consumableEquipped,
                 consumableRecommended, consumableSecondRecommended, consumableEquipView, consumableButton,
                 consumableText, consumableContent, consumableClock, matchNumber, levelCap, trophies)

private:
    void ShowSearching();
    void ShowEstimatedTime();
    void ShowCountdown();
    void ShowStart();

    float waitTime = 1.0f;
    float estimatedSeconds = 0.0f;
    bool isFound = false;
    Platform::RoutineHandle showCancel;

    float startingTotal = 0.0f, startingLeft = 0.0f;
    int32_t shownSeconds = -1;
    std::function<void()> start;  // set only while the countdown runs
};

}  // namespace Marrowvale
