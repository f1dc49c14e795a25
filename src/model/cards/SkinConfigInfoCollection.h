#pragma once

#include <optional>
#include <vector>

#include "core/time/DateTime.h"
#include "core/util/OrderedMap.h"
#include "model/MetagameConfig.h"
#include "model/cards/attributes/ItemPhysics.h"

namespace Metagame {

// An outfit of one character.
struct SkinConfigInfo {
    std::string Id;
    std::string SkinLocalizationKey;
    int32_t SkinTier = -1;
    std::string EquippableItemId;  // the character
    bool Enable = true;            // whether it is offered
    // Keys of what is shown while it, or its character, is locked, and before its sale.
    std::string LockDescription, LockCharacterDescription, ComingsoonDescription;
    std::optional<Marrowvale::DateTime> AvailableFrom, AvailableTo;  // both or none
    std::vector<PhysicsItemInfo> Physics;

    static SkinConfigInfo FromJson(std::string id, const boost::json::object& json);
    // A character's own look.
    static SkinConfigInfo Default(std::string characterId);

    // Nothing for a skin that changes only looks.
    const PhysicsItemInfo* GetPhysics() const { return Physics.empty() ? nullptr : &Physics.front(); }
};

class SkinConfigInfoCollection : public MetagameConfig {
public:
    void UpdateConfig(const boost::json::object& data) override;
    // See ConfigCollection.
    void Remember(const SkinConfigInfoCollection& former);

    // Also of a skin that has left the game. GetSkinConfig logs an unknown one, and gives one without a name and of
    // tier -1.
    bool HasSkin(const std::string& id) const { return Find(id) != nullptr; }
    const SkinConfigInfo& GetSkinConfig(const std::string& id) const;

    // The collection keeps the skins that these point to.
    using SkinList = std::vector<const SkinConfigInfo*>;
    SkinList GetAllCosmeticsList() const;
    SkinList GetCosmeticsConfig(const std::vector<std::string>& ids) const;
    // Those that are offered.
    SkinList GetAllSkinsForCharacter(const std::string& characterId) const;

private:
    const SkinConfigInfo* Find(const std::string& id) const;

    Utils::OrderedMap<std::string, SkinConfigInfo> skins, remembered;
};

}  // namespace Metagame
