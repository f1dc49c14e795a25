#include "core/reports/CrashNote.h"

#include <gmock/gmock.h>

#include <csignal>
#include <thread>

#include "platform/data/Files.h"
#include "tests/core/TemporaryFolder.h"

using namespace Marrowvale;

namespace {

TEST(CrashNote, ContainsTheReasonAndTheCallStack) {
    const struct {
        void (*breakOff)();
        int signal;
        const char* reason;
    } cases[] = {
        {[] { raise(SIGSEGV); }, SIGSEGV, "signal 11"},
        {[] { std::thread([] { throw std::runtime_error("broken"); }).join(); }, SIGABRT,
         "signal 6, std::runtime_error: broken"},
    };
    const TemporaryFolder folder;
    for (const auto& [breakOff, signal, reason] : cases) {
        const auto file = folder / reason;
        EXPECT_FALSE(CrashNote::Read(file));
        // The note contains the time in whole seconds, from a clock that can be some milliseconds behind.
        const DateTime begin = DeviceUtcNow() - std::chrono::seconds(2);
        const auto run = [&] {
            CrashNote::WriteOnCrash(file, "1.2.3");
            breakOff();
        };
        EXPECT_EXIT(run(), testing::KilledBySignal(signal), "");
        const auto note = CrashNote::Read(file);
        ASSERT_TRUE(note);
        EXPECT_EQ(note->version, "1.2.3");
        EXPECT_GE(note->time, begin);
        EXPECT_EQ(note->reason, reason);
        EXPECT_THAT(note->callStack, testing::StartsWith("libc.so")) << "the signal is sent by libc";
        EXPECT_THAT(note->callStack, testing::HasSubstr("core_tests+0x"));
    }
}

TEST(CrashNote, EmptyNoteStillShowsTheTimeOfTheCrash) {
    const TemporaryFolder folder;
    Platform::WriteFile(folder / "crash", "");
    const auto note = CrashNote::Read(folder / "crash");
    ASSERT_TRUE(note);
    EXPECT_LT(DeviceUtcNow() - note->time, std::chrono::minutes(1));
}

TEST(CrashNote, UnreadableNoteIsIgnored) {
    const TemporaryFolder folder;
    std::filesystem::create_directory(folder / "crash");  // even root can't read a folder as a file
    EXPECT_FALSE(CrashNote::Read(folder / "crash"));
}

}  // namespace
