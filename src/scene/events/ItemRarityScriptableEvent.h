#pragma once

#include "model/cards/ItemTypes.h"
#include "scene/events/ScriptableEvent.h"

using ItemRarityScriptableEvent = GenericScriptableEvent<Metagame::ItemRarity>;
using ItemRarityScriptableEventListener = GenericScriptableEventListener<Metagame::ItemRarity>;
