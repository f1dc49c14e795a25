// Makes a test fail if the game engine catches an exception and has no listener for it. Linked into every test program.

#include <gtest/gtest.h>

#include "platform/loop/Engine.h"

namespace {

const bool isSet = [] {
    Platform::Engine::onUnheardException = [](const std::string& text) { ADD_FAILURE() << "Exception: " << text; };
    return true;
}();

}  // namespace
