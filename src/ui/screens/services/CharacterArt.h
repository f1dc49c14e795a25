#pragma once

#include "scene/art/CharacterArt.h"
