#include "screens/tutorial/UICharacterSelectTutorialViewController.h"

#include "core/logging/Logger.h"
#include "metagame/caches/CacheCollection.h"
#include "metagame/clients/ClientFactory.h"
#include "model/cards/FirstCharacters.h"
#include "platform/scene/WhileAlive.h"
#include "scene/art/ItemAssetsManager.h"
#include "ui/blur/UILastPicture.h"

namespace Marrowvale {

using Metagame::FirstCharacters;

void UICharacterSelectCell::SetState(State newState) {
    if (newState == state) return;
    state = newState;
    confirmButton->Object().SetActive(state == State::Selected);
    // The chosen character steps forward to the middle of the screen. Show the name below their feet, and hide the
    // names of the others.
    constexpr float Alphas[] = {1.0f, 1.0f, 0.0f}, Lower = 145.0f, Seconds = 0.25f;
    texts->SetAnchoredPosition(state == State::Selected
                                   ? Platform::Vector2{confirmButton->GetRect().AnchoredPosition().x, -Lower}
                                   : Platform::Vector2{});
    change.Kill();
    change = GetEngine().tweens.FromTo(0.0f, Alphas[static_cast<size_t>(state)], Seconds,
                                       [this](float alpha) { words->alpha = alpha; });
    change.SetObject(*this);
}

UICharacterSelectTutorialViewController::UICharacterSelectTutorialViewController(UICharacterSelectTutorialView& view,
                                                                                 UIViewControllerFactory& screens,
                                                                                 CharacterSelectRequest newRequest)
    : ViewControllerImplementation(view),
      services(screens.services),
      request(std::move(newRequest)),
      stage(&CharacterStage::Create(UI::Framework::Of(GetEngine()).RootScene())) {
    view.title->SetText(screens.Say("character_select_title"));
    const auto& art = Metagame::ItemAssetsManager::Of(GetEngine());
    for (size_t i = 0; i < std::size(FirstCharacters) && i < view.characterSelectCell.size(); ++i) {
        UICharacterSelectCell& cell = *view.characterSelectCell[i];
        cell.characterId = FirstCharacters[i];
        stage->Add(Playing(cell.characterId));
        cell.characterName->SetText(art.GetItemName(cell.characterId));
        cell.characterDescription->SetText(art.GetCharacterPlayStyle(cell.characterId));
        cell.characterDescription->Object().SetActive(request.showDescriptions);
        cell.confirmButton->Object().SetActive(false);
        Subscribe(cell.card->onClick, [this, &cell] { OnCharClicked(cell); });
        Subscribe(cell.confirmButton->onClick, [this, &cell] { ConfirmSelection(cell.characterId); });
    }
    Subscribe(view.background->onClick, [this] { NeutralSelect(); });
}

// Returns the player's deck, but with this character in it.
Metagame::Deck UICharacterSelectTutorialViewController::Playing(const std::string& characterId) const {
    constexpr int32_t AnyLevel = 0;
    Metagame::Deck deck = services.caches.PlayerInventoryCache.ActiveDeck().Cap(AnyLevel);
    deck.SetItem(Metagame::ItemType::Character,
                 std::make_shared<Metagame::PlayerItemInfo>(Metagame::PlayerItemInfo{.ItemId = characterId}));
    deck.Skin.clear();
    return deck;
}

void UICharacterSelectTutorialViewController::Destroy() {
    if (stage) stage->Object().Destroy();
    ViewController::Destroy();
}

void UICharacterSelectTutorialViewController::OnCharClicked(UICharacterSelectCell& cell) {
    using enum UICharacterSelectCell::State;
    if (chosen.Get() == &cell) return;
    chosen = &cell;
    const auto& cells = TView().characterSelectCell;
    for (size_t i = 0; i < cells.size(); ++i) {
        const bool isChosen = cells[i].Get() == &cell;
        cells[i]->SetState(isChosen ? Selected : Unselected);
        if (isChosen) stage->Choose(i);
    }
    if (request.onClicked) request.onClicked();
}

void UICharacterSelectTutorialViewController::NeutralSelect() {
    chosen = nullptr;
    stage->Choose({});
    for (const auto& cell : TView().characterSelectCell) cell->SetState(UICharacterSelectCell::State::Neutral);
}

void UICharacterSelectTutorialViewController::ConfirmSelection(const std::string& characterId) {
    if (std::exchange(alreadyConfirmedChoice, true)) return;
    if (request.onConfirmed) request.onConfirmed();
    const auto fail = [this](const std::string& code, const boost::json::object&) {
        Logger::LogError("Failed to select character! Error code: {Code}", code);
        alreadyConfirmedChoice = false;
    };
    const auto succeed = [this] {
        const auto next = request.onSelected;
        UI::UILastPicture::Keep(GetEngine());
        Close();
        if (next) next();
    };
    services.clients.CreateMetagamePlayerClient()->ChangePlayerInitialCharacter(
        characterId, Platform::WhileAlive(this, succeed), Platform::WhileAlive(this, fail));
}

}  // namespace Marrowvale
