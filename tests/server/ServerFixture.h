#pragma once

#include <gtest/gtest.h>

#include "tests/server/TestServer.h"

namespace Server {

class ServerFixture : public testing::Test, protected TestServer {};

}  // namespace Server
