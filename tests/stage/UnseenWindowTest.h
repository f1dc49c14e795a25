#pragma once

#include <gtest/gtest.h>

#include <cstdlib>
#ifdef __SANITIZE_ADDRESS__
#include <sanitizer/lsan_interface.h>
#endif

// The base class of tests that check what the graphics driver really draws. They use a hidden window.
class UnseenWindowTest : public testing::Test {
protected:
    static void SetUpTestSuite() { ::setenv("SDL_VIDEODRIVER", "offscreen", 1); }

private:
#ifdef __SANITIZE_ADDRESS__
    // Ignore memory leaks, because the graphics driver keeps some memory for each window.
    __lsan::ScopedDisabler disabler;
#endif
};
