// Linked into every test program. If an engine catches an exception and no listener handles it, the running test fails.

#include <gtest/gtest.h>

#include "platform/loop/Engine.h"

namespace {

const bool isSet = [] {
    Platform::Engine::onUnheardException = [](const std::string& text) { ADD_FAILURE() << "Exception: " << text; };
    return true;
}();

}  // namespace
