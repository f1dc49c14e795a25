#pragma once

#include <gmock/gmock.h>

#include "tests/app/GameWindow.h"

namespace App {

// A window of somebody who has never played before.
class GameTest : public testing::Test, protected GameWindow {};

}  // namespace App
