#include "model/cards/attributes/AttributeIdentifier.h"

#include "core/logging/Logger.h"

namespace Metagame::AttributeIdentifier {

namespace {

struct Names {
    const char* icon;
    const char* key;  // the middle of the text keys "attribute_..._label" and "attribute_..._description"
};

// One entry for each attribute, in the order of AttributeIdentifierType.
constexpr Names AllNames[] = {
    {"icon_energy", nullptr},
    {"Skill_Accuracy", nullptr},
    {"icon_serve", "serve"},
    {"icon_volley", "volley"},
    {"icon_backhand", "backhand"},
    {"icon_forehand", "forehand"},
    {"icon_reaction", "agility"},
    {nullptr, nullptr},
    {"icon_energy", "stamina"},
    {nullptr, nullptr},
    {"Skill_Extra_energy", "stamina_buff"},
    {"Skill_Smash", "critical_buff"},
    {"Skill_Save", "long_catch"},
    {"Skill_Slice", "quick_catch"},
    {"Skill_Backhand_block", "score_buff_backhand"},
    {"Skill_Forehand_block", "score_buff_forehand"},
};

Names NamesOf(AttributeIdentifierType type) {
    const auto index = static_cast<size_t>(type);
    return index < std::size(AllNames) ? AllNames[index] : Names{nullptr, nullptr};
}

std::string TextOf(AttributeIdentifierType type, const char* ending, const char* whatIsMissing,
                   const Marrowvale::Localization& texts) {
    if (const char* key = NamesOf(type).key) return texts.GetLocalizedString(std::string("attribute_") + key + ending);
    Logger::LogError(whatIsMissing, static_cast<int>(type));
    return {};
}

}  // namespace

std::string GetAttributeIconName(AttributeIdentifierType type) {
    if (const char* icon = NamesOf(type).icon) return icon;
    Logger::LogError("Missing Icon for: {attributeType}", static_cast<int>(type));
    return "icnMissing";
}

std::string GetAttributeLabel(AttributeIdentifierType type, const Marrowvale::Localization& texts) {
    return TextOf(type, "_label", "Missing Label for: {attributeType}", texts);
}

std::string GetAttributeDescription(AttributeIdentifierType type, const Marrowvale::Localization& texts) {
    return TextOf(type, "_description", "Missing Description for: {attributeType}", texts);
}

}  // namespace Metagame::AttributeIdentifier
