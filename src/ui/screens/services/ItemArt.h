#pragma once

#include "scene/art/ItemArt.h"
