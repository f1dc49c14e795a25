#pragma once

#include <string>

#include "core/util/Localization.h"
#include "model/cards/attributes/AttributeIdentifierType.h"

// Functions that return the icons and texts of attributes. If an attribute has no icon or text, they log an error and
// return "icnMissing" or an empty string.
namespace Metagame::AttributeIdentifier {

// Returns the name of the attribute's icon. ItemAssetsCollection::GetAbilitySprite finds the picture for this name.
std::string GetAttributeIconName(AttributeIdentifierType type);
std::string GetAttributeLabel(AttributeIdentifierType type, const Marrowvale::Localization& texts);
std::string GetAttributeDescription(AttributeIdentifierType type, const Marrowvale::Localization& texts);

}  // namespace Metagame::AttributeIdentifier
