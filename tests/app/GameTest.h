#pragma once

#include <gmock/gmock.h>

#include "tests/app/GameWindow.h"

namespace App {

// Runs the game in a single window. Each test starts without an account and without downloads, as on a new device.
class GameTest : public testing::Test, protected GameWindow {};

}  // namespace App
