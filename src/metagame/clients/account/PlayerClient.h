#pragma once

#include "metagame/clients/BackendClient.h"

namespace Metagame {

// What players do with their profile, their cards and their decks. Cards change in the caches at once; names,
// flags and pictures when the back-end has agreed.
class PlayerClient final : public BackendClient {
public:
    explicit PlayerClient(Services services) : BackendClient(std::move(services)) {}

    // After some free ones every change costs gems. The invalid callback hears of a name that nobody may
    // have.
    void ChangePlayerName(const std::string& name, bool useGems, Success<> success = {}, Success<> invalid = {});
    // Names a player who has not chosen a name yet after his account of a platform, if that makes a name.
    void SetupPlayerName(const std::string& candidateName);
    void ChangeRegionFlag(const std::string& regionFlag, Success<> success = {}, Failure failure = {});
    void ChangeAvatar(const std::string& avatarName, Success<> success = {}, Failure failure = {});
    void ChangePlayerInitialCharacter(const std::string& characterId, Success<> success = {}, Failure failure = {});

    // The location says where the player did it, for the analytics.
    void EquipSkin(const std::string& skinId, int32_t deckId, Success<> success = {});
    void EquipItem(const std::string& itemId, int32_t deckId, const std::string& location, Success<> success = {},
                   bool autoEquipped = false);
    void EquipDeck(int32_t deckId, Success<> success = {});
    void ChangeDeckName(int32_t deckId, const std::string& newName, Success<> success = {}, Success<> invalid = {});
    // Puts these cards into the deck, each in its place.
    void CopyDeck(const std::vector<std::string>& itemIds, int32_t deckId, const std::string& location,
                  Success<> success = {});
    // Gems may stand in for missing coins. Whether the player can pay and has the copies, callers ask before.
    void UpgradeItem(const std::string& itemId, bool useGems, Success<> success = {});
    void UpgradeItem(const std::string& itemId, Success<> success) { UpgradeItem(itemId, false, std::move(success)); }
    void UpgradeItemWithGems(const std::string& itemId, Success<> success) {
        UpgradeItem(itemId, true, std::move(success));
    }
    void MarkItemAsSeen(const std::string& itemId, Success<> success = {});

    // The card in the active deck whose place a new one would take; empty without one.
    std::string GetOldEquippedItem(const std::string& newItemId) const;
};

}  // namespace Metagame
