#pragma once

#include "metagame/clients/BackendClient.h"

namespace Metagame {

// Changes the player's profile, cards and decks. Changes to cards are applied to the caches at once; new names, flags
// and avatars only after the back-end has accepted them.
class PlayerClient final : public BackendClient {
public:
    explicit PlayerClient(Services services) : BackendClient(std::move(services)) {}

    // The first few changes are free, later ones cost gems. Calls invalid if the name isn't allowed.
    void ChangePlayerName(const std::string& name, bool useGems, Success<> success = {}, Success<> invalid = {});
    // Renames the player after their platform account, unless they have already chosen a name. Does nothing if the
    // account's name contains no valid characters.
    void SetupPlayerName(const std::string& candidateName);
    void ChangeRegionFlag(const std::string& regionFlag, Success<> success = {}, Failure failure = {});
    void ChangeAvatar(const std::string& avatarName, Success<> success = {}, Failure failure = {});
    void ChangePlayerInitialCharacter(const std::string& characterId, Success<> success = {}, Failure failure = {});

    // The location says on which screen the player did this, for the analytics.
    void EquipSkin(const std::string& skinId, int32_t deckId, Success<> success = {});
    void EquipItem(const std::string& itemId, int32_t deckId, const std::string& location, Success<> success = {},
                   bool autoEquipped = false);
    void EquipDeck(int32_t deckId, Success<> success = {});
    void ChangeDeckName(int32_t deckId, const std::string& newName, Success<> success = {}, Success<> invalid = {});
    // Equips these cards in the deck. Each replaces the card of its type.
    void CopyDeck(const std::vector<std::string>& itemIds, int32_t deckId, const std::string& location,
                  Success<> success = {});
    // With useGems, gems pay for missing coins. Callers must check beforehand that the player can afford the upgrade
    // and has enough copies.
    void UpgradeItem(const std::string& itemId, bool useGems, Success<> success = {});
    void UpgradeItem(const std::string& itemId, Success<> success) { UpgradeItem(itemId, false, std::move(success)); }
    void UpgradeItemWithGems(const std::string& itemId, Success<> success) {
        UpgradeItem(itemId, true, std::move(success));
    }
    void MarkItemAsSeen(const std::string& itemId, Success<> success = {});

    // Returns the card that this new card would replace in the active deck, or an empty string if there is none.
    std::string GetOldEquippedItem(const std::string& newItemId) const;
};

}  // namespace Metagame
