#pragma once

#include "metagame/clients/BackendClient.h"

namespace Metagame {

// Changes the player's profile, cards and decks. Changes to cards and decks appear in the caches immediately. A new
// name, flag, avatar or first character appears there only after the back-end has accepted it.
class PlayerClient final : public BackendClient {
public:
    explicit PlayerClient(Services services) : BackendClient(std::move(services)) {}

    // Changes the player's name. The first few changes are free, and later ones cost gems. Calls `invalid` if the name
    // isn't allowed.
    void ChangePlayerName(const std::string& name, bool useGems, Success<> success = {}, Success<> invalid = {});
    // Gives the player the name of their platform account, unless they have already chosen a name. Does nothing if
    // `candidateName` contains no valid characters.
    void SetupPlayerName(const std::string& candidateName);
    void ChangeRegionFlag(const std::string& regionFlag, Success<> success = {}, Failure failure = {});
    void ChangeAvatar(const std::string& avatarName, Success<> success = {}, Failure failure = {});
    void ChangePlayerInitialCharacter(const std::string& characterId, Success<> success = {}, Failure failure = {});

    // In the functions from here to CopyDeck, `location` is the screen on which the player made the change. It is only
    // used for analytics.
    void EquipSkin(const std::string& skinId, int32_t deckId, Success<> success = {});
    void EquipItem(const std::string& itemId, int32_t deckId, const std::string& location, Success<> success = {},
                   bool autoEquipped = false);
    void EquipDeck(int32_t deckId, Success<> success = {});
    void ChangeDeckName(int32_t deckId, const std::string& newName, Success<> success = {}, Success<> invalid = {});
    // Puts several cards into a deck. Each card replaces the deck's card of the same type.
    void CopyDeck(const std::vector<std::string>& itemIds, int32_t deckId, const std::string& location,
                  Success<> success = {});
    // Raises the level of a card. If useGems is true, gems pay for any missing coins. Callers must check first that the
    // player can afford the upgrade and has enough copies of the card.
    void UpgradeItem(const std::string& itemId, bool useGems, Success<> success = {});
    void UpgradeItem(const std::string& itemId, Success<> success) { UpgradeItem(itemId, false, std::move(success)); }
    void UpgradeItemWithGems(const std::string& itemId, Success<> success) {
        UpgradeItem(itemId, true, std::move(success));
    }
    void MarkItemAsSeen(const std::string& itemId, Success<> success = {});

    // Returns the id of the card that this card would replace in the active deck, or an empty string if there is none.
    std::string GetOldEquippedItem(const std::string& newItemId) const;
};

}  // namespace Metagame
