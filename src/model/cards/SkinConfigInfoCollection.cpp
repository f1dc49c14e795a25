/*
 * Reads skins from JSON and finds them by ID, by character or as a whole list. Lookups by ID fall
 * back to skins remembered from earlier configurations, but the full list and the list for a
 * character contain only current ones. An unknown ID doesn't throw here; it yields a shared empty
 * skin.
 */
#include "model/cards/SkinConfigInfoCollection.h"

#include "core/logging/Logger.h"
#include "core/util/SimpleJson.h"
#include "model/text/MetagameUtil.h"

namespace Metagame {

using boost::json::object;
using Utils::Get;
using Utils::GetWithDefault;

SkinConfigInfo SkinConfigInfo::FromJson(std::string id, const object& json) {
    // A skin without "enable" counts as disabled, although the member's own default is true.
    SkinConfigInfo skin{
        .Id = std::move(id),
        .SkinLocalizationKey = Get<std::string>(json, "name"),
        .SkinTier = Get<int32_t>(json, "tier"),
        .EquippableItemId = Get<std::string>(json, "equippableItem"),
        .Enable = GetWithDefault(json, "enable", false),
        .LockDescription = GetWithDefault(json, "lockDescription", ""),
        .LockCharacterDescription = GetWithDefault(json, "lockCharacterDescription", ""),
        .ComingsoonDescription = GetWithDefault(json, "comingsoonDescription", ""),
        .AvailableFrom = {},
        .AvailableTo = {},
        .Physics = GetWithDefault(json, "physics", std::vector<PhysicsItemInfo>()),
    };
    const std::string from = GetWithDefault(json, "availableFrom", ""), to = GetWithDefault(json, "availableTo", "");
    // A single date is ignored, which keeps the rule that both dates are set or neither is.
    if (!from.empty() && !to.empty()) {
        skin.AvailableFrom = MetagameUtil::ParseStringDate(from);
        skin.AvailableTo = MetagameUtil::ParseStringDate(to);
    }
    return skin;
}

SkinConfigInfo SkinConfigInfo::Default(std::string characterId) {
    // The ID stays empty, and Enable keeps its default of true. Tier 1 distinguishes this
    // placeholder from the empty skin with tier -1 that GetSkinConfig returns for an unknown ID.
    SkinConfigInfo skin;
    skin.SkinLocalizationKey = "default_skin_name";
    skin.SkinTier = 1;
    skin.EquippableItemId = std::move(characterId);
    return skin;
}

void SkinConfigInfoCollection::UpdateConfig(const object& data) {
    skins.clear();
    hash = Get<std::string>(data, "hash");
    for (const auto& member : Get<object>(data, "content")) {
        Utils::Within(member.key(), [&] {
            skins[member.key()] = SkinConfigInfo::FromJson(member.key(), Utils::Convert<object>(member.value()));
        });
    }
}

void SkinConfigInfoCollection::Remember(const SkinConfigInfoCollection& former) {
    // Start with the older memory, then overwrite it with the former collection's skins, so that
    // the latest known version of a skin wins.
    remembered = former.remembered;
    for (const auto& [id, skin] : former.skins) remembered[id] = skin;
}

const SkinConfigInfo* SkinConfigInfoCollection::Find(const std::string& id) const {
    const SkinConfigInfo* skin = skins.Find(id);
    return skin ? skin : remembered.Find(id);
}

const SkinConfigInfo& SkinConfigInfoCollection::GetSkinConfig(const std::string& id) const {
    // Static, because the function returns a reference that must stay valid after the call.
    static const SkinConfigInfo none;
    if (const SkinConfigInfo* skin = Find(id)) return *skin;
    Logger::LogError("Error while getting SkinConfig for id = {skinId}", id);
    return none;
}

SkinConfigInfoCollection::SkinList SkinConfigInfoCollection::GetAllCosmeticsList() const {
    SkinList list;
    for (const auto& [id, skin] : skins) list.push_back(&skin);
    return list;
}

SkinConfigInfoCollection::SkinList SkinConfigInfoCollection::GetCosmeticsConfig(
    const std::vector<std::string>& ids) const {
    SkinList list;
    // Unknown IDs add the empty skin, so the list has the same length and order as the IDs.
    for (const std::string& id : ids) list.push_back(&GetSkinConfig(id));
    return list;
}

SkinConfigInfoCollection::SkinList SkinConfigInfoCollection::GetAllSkinsForCharacter(
    const std::string& characterId) const {
    SkinList list = GetAllCosmeticsList();
    // Only the Enable flag decides whether a skin is offered here; AvailableFrom and AvailableTo
    // aren't checked, so callers have to look at the dates themselves.
    std::erase_if(list,
                  [&](const SkinConfigInfo* skin) { return skin->EquippableItemId != characterId || !skin->Enable; });
    return list;
}

}  // namespace Metagame
