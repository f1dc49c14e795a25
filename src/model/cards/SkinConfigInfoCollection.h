#pragma once

#include <optional>
#include <vector>

#include "core/time/DateTime.h"
#include "core/util/OrderedMap.h"
#include "model/MetagameConfig.h"
#include "model/cards/attributes/ItemPhysics.h"

namespace Metagame {

// A skin: an outfit for one character.
struct SkinConfigInfo {
    std::string Id;
    std::string SkinLocalizationKey;
    int32_t SkinTier = -1;
    std::string EquippableItemId;  // the ID of the character that can wear the skin
    bool Enable = true;            // whether the skin is offered to players
    // The keys of the texts that players see while the skin is locked, while its character is locked, and before the
    // skin goes on sale.
    std::string LockDescription, LockCharacterDescription, ComingsoonDescription;
    std::optional<Marrowvale::DateTime> AvailableFrom, AvailableTo;  // both are set, or neither
    std::vector<PhysicsItemInfo> Physics;

    static SkinConfigInfo FromJson(std::string id, const boost::json::object& json);
    // Returns a placeholder for the character's normal look, without any skin.
    static SkinConfigInfo Default(std::string characterId);

    // Returns the attributes that the skin changes, or null if it only changes the character's look.
    const PhysicsItemInfo* GetPhysics() const { return Physics.empty() ? nullptr : &Physics.front(); }
};

class SkinConfigInfoCollection : public MetagameConfig {
public:
    void UpdateConfig(const boost::json::object& data) override;
    // Remembers the skins of an older configuration that are missing in this one, so that they can still be found by
    // ID.
    void Remember(const SkinConfigInfoCollection& former);

    // The next two functions also find skins that are no longer in the game. If the ID is unknown, GetSkinConfig logs
    // an error and returns an empty skin with tier -1.
    bool HasSkin(const std::string& id) const { return Find(id) != nullptr; }
    const SkinConfigInfo& GetSkinConfig(const std::string& id) const;

    // The lists contain pointers to skins that the collection owns.
    using SkinList = std::vector<const SkinConfigInfo*>;
    SkinList GetAllCosmeticsList() const;
    SkinList GetCosmeticsConfig(const std::vector<std::string>& ids) const;
    // Returns the character's skins, but only those that are offered to players.
    SkinList GetAllSkinsForCharacter(const std::string& characterId) const;

private:
    const SkinConfigInfo* Find(const std::string& id) const;

    Utils::OrderedMap<std::string, SkinConfigInfo> skins, remembered;
};

}  // namespace Metagame
