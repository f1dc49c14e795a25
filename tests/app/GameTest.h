#pragma once

#include <gmock/gmock.h>

#include "tests/app/GameWindow.h"

namespace App {

// Runs the game in a window on a new device, without an account or downloads.
class GameTest : public testing::Test, protected GameWindow {};

}  // namespace App
