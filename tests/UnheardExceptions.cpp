// Part of every test program: an exception that an engine caught while nobody listened fails the test.

#include <gtest/gtest.h>

#include "platform/loop/Engine.h"

namespace {

const bool isSet = [] {
    Platform::Engine::onUnheardException = [](const std::string& text) { ADD_FAILURE() << "Exception: " << text; };
    return true;
}();

}  // namespace
