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
    std::string EquippableItemId;  // the character's id
    bool Enable = true;            // whether the skin is offered to players
    // Text keys for what players read while the skin is locked, while its character is locked, and before the sale
    // begins.
    std::string LockDescription, LockCharacterDescription, ComingsoonDescription;
    std::optional<Marrowvale::DateTime> AvailableFrom, AvailableTo;  // either both or neither
    std::vector<PhysicsItemInfo> Physics;

    static SkinConfigInfo FromJson(std::string id, const boost::json::object& json);
    // Returns the look that a character has without any skin.
    static SkinConfigInfo Default(std::string characterId);

    // Returns null if the skin changes only the character's look.
    const PhysicsItemInfo* GetPhysics() const { return Physics.empty() ? nullptr : &Physics.front(); }
};

class SkinConfigInfoCollection : public MetagameConfig {
public:
    void UpdateConfig(const boost::json::object& data) override;
    // Keeps the older configuration's skins that are missing here, so that they can still be found by id.
    void Remember(const SkinConfigInfoCollection& former);

    // These also find skins that are no longer in the game. If the id is unknown, GetSkinConfig logs an error and
    // returns an empty skin with tier -1.
    bool HasSkin(const std::string& id) const { return Find(id) != nullptr; }
    const SkinConfigInfo& GetSkinConfig(const std::string& id) const;

    // The collection owns the skins that these lists point to.
    using SkinList = std::vector<const SkinConfigInfo*>;
    SkinList GetAllCosmeticsList() const;
    SkinList GetCosmeticsConfig(const std::vector<std::string>& ids) const;
    // Returns only the skins that are offered to players.
    SkinList GetAllSkinsForCharacter(const std::string& characterId) const;

private:
    const SkinConfigInfo* Find(const std::string& id) const;

    Utils::OrderedMap<std::string, SkinConfigInfo> skins, remembered;
};

}  // namespace Metagame
