/*
 * Lets a newcomer pick one of two characters and sends the choice to the back-end. The constructor
 * fills the cells and wires the taps: a card selects, the background clears the selection, and the
 * confirm button sends the request. Each cell animates its own look, while the controller keeps
 * which cell is chosen and whether a choice is under way. A failed request lets the player confirm
 * again; a successful one closes the screen and then calls onSelected.
 */
#include "ui/screens/tutorial/UICharacterSelectTutorialViewController.h"

#include <cmath>

#include "core/logging/Logger.h"
#include "metagame/clients/ClientFactory.h"
#include "platform/scene/WhileAlive.h"
#include "scene/art/CharacterArt.h"
#include "scene/art/ItemArt.h"

namespace Marrowvale {

namespace {

// The back-end lets newcomers choose between the same two.
constexpr const char* Characters[] = {"character-alma", "character-bruno"};

// Takes the id by value because it edits it: "character-alma" becomes "character_alma_play_style".
std::string PlayStyleKey(std::string characterId) {
    std::ranges::replace(characterId, '-', '_');
    return characterId + "_play_style";
}

}  // namespace

void UICharacterSelectCell::SetState(State newState) {
    // A repeated state must not start the animation again.
    if (newState == state) return;
    state = newState;
    confirmButton->Object().SetActive(state == State::Selected);
    struct Look {
        float size, alpha;
    };
    // One row for each State, in the order of the enum: Neutral, Selected, Unselected.
    constexpr Look Looks[] = {{1.0f, 1.0f}, {1.06f, 1.0f}, {0.9f, 0.55f}};
    constexpr float Seconds = 0.25f;
    // Starts from what is on screen now, so a change in the middle of an animation doesn't jump.
    const Look from{figure->Object().transform.localScale.x, figure->alpha}, to = Looks[static_cast<size_t>(state)];
    // Two tweens running at once would both write the scale and the alpha.
    change.Kill();
    change = GetEngine().tweens.FromTo(0.0f, 1.0f, Seconds, [this, from, to](float share) {
        figure->Object().transform.localScale = Platform::Vector3::One * std::lerp(from.size, to.size, share);
        // The OutBack ease runs past 1 before it settles. The size may overshoot, but the alpha
        // may not: from 1 to 0.55, a share of 1.1 would give 0.505, and on the way back more than
        // 1.
        figure->alpha = std::lerp(from.alpha, to.alpha, std::min(share, 1.0f));
    });
    change.SetObject(*this).SetEase(Platform::Ease::OutBack);
}

UICharacterSelectTutorialViewController::UICharacterSelectTutorialViewController(UICharacterSelectTutorialView& view,
                                                                                 UIViewControllerFactory& screens,
                                                                                 CharacterSelectRequest newRequest)
    : ViewControllerImplementation(view), services(screens.services), request(std::move(newRequest)) {
    view.title->SetText(screens.Say("character_select_title"));
    // Stops at the shorter of the two lists. Cells beyond the characters get no id and no tap
    // handlers, though they still change their look with the rest.
    for (size_t i = 0; i < std::size(Characters) && i < view.characterSelectCell.size(); ++i) {
        UICharacterSelectCell& cell = *view.characterSelectCell[i];
        cell.characterId = Characters[i];
        cell.characterSprite->SetSprite(
            CharacterArt::Of(cell.characterId, "").Picture(GetEngine(), CharacterArt::Pose::Figure));
        cell.characterName->SetText(NameOfItem(cell.characterId, services.texts));
        cell.characterDescription->SetText(screens.Say(PlayStyleKey(cell.characterId)));
        cell.characterDescription->Object().SetActive(request.showDescriptions);
        // Hidden by hand, as SetState does nothing for a cell that is already Neutral.
        cell.confirmButton->Object().SetActive(false);
        Subscribe(cell.card->onClick, [this, &cell] { OnCharClicked(cell); });
        Subscribe(cell.confirmButton->onClick, [this, &cell] { ConfirmSelection(cell.characterId); });
    }
    Subscribe(view.background->onClick, [this] { NeutralSelect(); });
}

void UICharacterSelectTutorialViewController::OnCharClicked(UICharacterSelectCell& cell) {
    using enum UICharacterSelectCell::State;
    // A second tap on the chosen card is no new choice, so onClicked isn't called again. After
    // NeutralSelect the same card counts anew.
    if (chosen.Get() == &cell) return;
    chosen = &cell;
    for (const auto& other : TView().characterSelectCell) other->SetState(other.Get() == &cell ? Selected : Unselected);
    if (request.onClicked) request.onClicked();
}

void UICharacterSelectTutorialViewController::NeutralSelect() {
    chosen = nullptr;
    for (const auto& cell : TView().characterSelectCell) cell->SetState(UICharacterSelectCell::State::Neutral);
}

void UICharacterSelectTutorialViewController::ConfirmSelection(const std::string& characterId) {
    // Sets the flag and reads its old value in one step, so further taps are dropped while the
    // request is on its way. After success it stays set.
    if (std::exchange(alreadyConfirmedChoice, true)) return;
    // Called before the back-end has answered, and once more for each new try after a failure.
    if (request.onConfirmed) request.onConfirmed();
    const auto fail = [this](const std::string& code, const boost::json::object&) {
        Logger::LogError("Failed to select character! Error code: {Code}", code);
        alreadyConfirmedChoice = false;
    };
    const auto succeed = [this] {
        // Copied before closing, because the controller and its request may be gone once Close
        // returns.
        const auto next = request.onSelected;
        Close();
        if (next) next();
    };
    services.clients.CreateMetagamePlayerClient()->ChangePlayerInitialCharacter(
        characterId, Platform::WhileAlive(this, succeed), Platform::WhileAlive(this, fail));
}

}  // namespace Marrowvale
