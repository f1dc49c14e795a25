#pragma once

#include <gtest/gtest.h>

#include <cstdlib>
#ifdef __SANITIZE_ADDRESS__
#include <sanitizer/lsan_interface.h>
#endif

// For tests that check what the graphics driver really draws. They use a hidden window.
class UnseenWindowTest : public testing::Test {
protected:
    static void SetUpTestSuite() { ::setenv("SDL_VIDEODRIVER", "offscreen", 1); }

private:
#ifdef __SANITIZE_ADDRESS__
    // The graphics driver keeps some memory for every window. That isn't a leak in this program.
    __lsan::ScopedDisabler disabler;
#endif
};
