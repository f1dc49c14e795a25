#pragma once

#include <gtest/gtest.h>

#include <cstdlib>
#ifdef __SANITIZE_ADDRESS__
#include <sanitizer/lsan_interface.h>
#endif

// Lets a test open a hidden window, in which the graphics driver really draws. Create it before the window.
class UnseenWindow {
public:
    UnseenWindow() { ::setenv("SDL_VIDEODRIVER", "offscreen", 1); }

private:
#ifdef __SANITIZE_ADDRESS__
    // Ignore memory leaks, because the graphics driver keeps some memory for each window.
    __lsan::ScopedDisabler disabler;
#endif
};

// The base class of tests that check what the graphics driver really draws.
class UnseenWindowTest : public testing::Test, private UnseenWindow {};
