#pragma once

#include <string>

#include "core/util/Localization.h"
#include "model/cards/attributes/AttributeIdentifierType.h"

// How screens name an attribute. What has no name or icon is reported, and shown as missing.
namespace Metagame::AttributeIdentifier {

// Also the name of the picture.
std::string GetAttributeIconName(AttributeIdentifierType type);
std::string GetAttributeLabel(AttributeIdentifierType type, const Marrowvale::Localization& texts);
std::string GetAttributeDescription(AttributeIdentifierType type, const Marrowvale::Localization& texts);

}  // namespace Metagame::AttributeIdentifier
