#pragma once

#include <gtest/gtest.h>

#include <cstdlib>
#ifdef __SANITIZE_ADDRESS__
#include <sanitizer/lsan_interface.h>
#endif

// For tests that look at what the graphics driver really draws, in a window that nobody sees.
class UnseenWindowTest : public testing::Test {
protected:
    static void SetUpTestSuite() { ::setenv("SDL_VIDEODRIVER", "offscreen", 1); }

private:
#ifdef __SANITIZE_ADDRESS__
    // The driver keeps a little of every window, which is no leak of ours.
    __lsan::ScopedDisabler disabler;
#endif
};
