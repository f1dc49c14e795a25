#include "screens/matches/UIMatchResultView.h"

#include "court/hud/emoji/BubblePositionCalculators.h"
#include "court/hud/emoji/MatchTalk.h"
#include "model/download/ConfigCollection.h"
#include "scene/art/OpponentLook.h"
#include "scene/art/PeopleArt.h"
#include "screens/cards/widgets/CardTexts.h"
#include "screens/matches/PlayedDeck.h"
#include "stage/ui/Ui.h"
#include "ui/views/Framework.h"

namespace Marrowvale {

void UIEndMatchSideView::Setup(const Profile& profile, const std::string& locale, const ScreenServices& services) {
    name->SetText(Platform::RichText::Escape(profile.Name));
    region->SetSprite(ServiceOf<PeopleArt>(GetEngine()).Flag(locale));
    winnerText->SetText(services.texts.GetLocalizedString("end_match_winner"));
    loserText->SetText(services.texts.GetLocalizedString("end_match_loser"));
    const auto string = PlayedDeck(profile, services.configs.ItemsConfig).TryGetItemInfo(Metagame::ItemType::String);
    const bool hasString = string && !string->ItemId.empty();
    stringIcon->Object().Parent()->SetActive(hasString);
    if (!hasString) return;
    const auto& art = Metagame::ItemAssetsManager::Of(GetEngine());
    stringIcon->SetSprite(art.GetItemSprite(string->ItemId));
    stringName->SetText(art.GetItemName(string->ItemId));
}

void UIEndMatchSideView::ShowWinner(bool won) {
    winner->SetActive(won);
    loser->SetActive(!won);
}

void UIEndMatchSideView::ShowForfeit() { loserText->SetText(SayOnCard(GetEngine(), "matchlog_forfeit_label")); }

void UIMatchResultView::OnCreated() {
    CanvasView::OnCreated();
    click = compareButton->onClick.Add([this] { ShowAttributes(!attributesPanel->Object().IsActive()); });
}

void UIMatchResultView::SetupPlayers(const Profile& own, const std::string& ownLocale, const Profile& other,
                                     UIViewControllerFactory& screens) {
    const ScreenServices& services = screens.services;
    const auto& items = services.configs.ItemsConfig;
    player->Setup(own, ownLocale, services);
    opponent->Setup(other, other.Locale, services);
    const auto& art = Metagame::ItemAssetsManager::Of(GetEngine());
    playerLook = art.GetVisualItemAssets(own.EquippedItems, own.EquippedSkin);
    opponentLook =
        OpponentLook(playerLook, art.GetVisualItemAssets(other.EquippedItems, other.EquippedSkin), art.skins);
    attributesPanel->SetupAttributes(PlayedDeck(own, items).GetDeckAttributes(services.attributes),
                                     PlayedDeck(other, items).GetDeckAttributes(services.attributes));
    continueText->SetText(screens.Say("end_match_continue"));
}

void UIMatchResultView::ShowScore(int32_t ownScore, int32_t opponentScore, bool won) {
    using enum Metagame::ItemAssetsManager::CharacterPose;
    const auto& art = Metagame::ItemAssetsManager::Of(GetEngine());
    labelScore->SetText(std::to_string(ownScore) + " : " + std::to_string(opponentScore));
    player->ShowWinner(won);
    opponent->ShowWinner(!won);
    winnerFigure->SetSprite(art.GetCharacterSprite(won ? playerLook : opponentLook, Victory));
    loserFigure->SetSprite(art.GetCharacterSprite(won ? opponentLook : playerLook, Defeat));
    confetti->SetActive(won);
    figures->transform.localScale.x = won ? 1.0f : -1.0f;
}

void UIMatchResultView::ShowAttributes(bool shown) {
    attributesPanel->Object().SetActive(shown);
    results->SetActive(!shown);
    compareButtonText->SetText(UI::Framework::Of(GetEngine()).localize(shown ? "hide_attributes" : "show_attributes"));
}

void UIMatchResultView::SetupExpressionHandlers(Contexts& world, const Metagame::MatchData& match,
                                                const std::string& ownId) {
    for (const auto& [publicId, id] : match.GameIds()) {
        const bool isOpponent = publicId != ownId;
        SetupExpressionHandler(id, Gameplay::CreateMatchEndExpressionHandler(world, isOpponent), isOpponent);
    }
}

void UIMatchResultView::SetupExpressionHandler(int32_t id, std::unique_ptr<UIExpressionHandler> handler,
                                               bool isOpponent) {
    auto place = std::make_unique<UIMatchEndBubblePositionCalculator>();
    place->Setup(isOpponent ? *rectOpponent : *rectPlayer);
    handler->SetPositionCalculator(std::move(place));
    handler->SetParent(*rectPlayer->Object().Parent());
    expressionHandlers[id] = std::move(handler);
}

UIExpressionHandler* UIMatchResultView::Expression(int32_t id) const {
    const auto found = expressionHandlers.find(id);
    return found == expressionHandlers.end() ? nullptr : found->second.get();
}

void UIMatchResultView::ShowEmoji(int32_t id, const std::string& emojiId) {
    if (auto* speaker = Expression(id)) speaker->SetupEmojiBubble(emojiId);
}

void UIMatchResultView::ShowSpeech(int32_t id, const std::string& messageId) {
    if (auto* speaker = Expression(id)) speaker->SetupSpeechBubble(messageId);
}

void UIMatchResultView::HideExpression(int32_t id) {
    if (auto* speaker = Expression(id)) speaker->Hide();
}

void UIMatchResultView::ShowForfeit(int32_t id) {
    for (const auto& side : {player, opponent}) side->ShowForfeit();  // only the loser's side shows this text
    auto* speaker = Expression(id);
    if (!speaker) return;
    speaker->SetupForfeitBubble(Platform::Ui::Of(GetEngine()).sprites.Load("flag"));
    speaker->ChangeBg();
}

}  // namespace Marrowvale
