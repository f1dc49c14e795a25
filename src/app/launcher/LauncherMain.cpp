// The program that players start in a packaged game. It only starts the real game and waits until it ends. It is linked
// statically, so it also runs on systems that are too old for the game. If the game fails, the launcher shows the error
// in a window, because players who start a program from the desktop don't see what it prints.

#include <sys/mman.h>
#include <sys/prctl.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <csignal>
#include <cstdio>
#include <filesystem>
#include <initializer_list>
#include <string>
#include <vector>

namespace {

// The exit code for a program that couldn't be started. Shells use the same code, and so does the dynamic linker if a
// library is missing or too old.
constexpr int CannotBegin = 127;

int WaitFor(pid_t process) {
    int status = 0;
    waitpid(process, &status, 0);
    return WIFEXITED(status) ? WEXITSTATUS(status) : 128 + WTERMSIG(status);
}

int Run(const std::string& program, char* const* arguments, int errors) {
    const pid_t process = fork();
    if (process != 0) return WaitFor(process);
    prctl(PR_SET_PDEATHSIG, SIGTERM);  // the game must end if the launcher is killed
    signal(SIGINT, SIG_DFL);
    dup2(errors, STDERR_FILENO);
    execvp(program.c_str(), arguments);
    _exit(CannotBegin);
}

std::string ReadAll(int file) {
    std::string text(static_cast<size_t>(lseek(file, 0, SEEK_END)), '\0');
    text.resize(static_cast<size_t>(std::max<ssize_t>(pread(file, text.data(), text.size(), 0), 0)));
    return text;
}

std::string LastLine(std::string text) {
    while (text.ends_with('\n')) text.pop_back();
    return text.substr(text.rfind('\n') + 1);
}

// Shows a sentence in a window. Uses the first of these three programs that is installed.
void Show(const std::string& sentence) {
    using Words = std::vector<std::string>;
    for (Words words :
         {Words{"zenity", "--error", "--title=Tennis", "--no-markup", "--text=" + sentence},
          Words{"kdialog", "--title", "Tennis", "--error", sentence}, Words{"xmessage", "-center", sentence}}) {
        std::vector<char*> arguments;
        for (std::string& word : words) arguments.push_back(word.data());
        arguments.push_back(nullptr);
        if (Run(words.front(), arguments.data(), STDERR_FILENO) != CannotBegin) return;
    }
}

}  // namespace

int main(int, char** arguments) {
    const std::filesystem::path program =
        std::filesystem::read_symlink("/proc/self/exe").parent_path() / "lib" / "tennis";
    const bool isRead = isatty(STDERR_FILENO);
    const int errors = isRead ? STDERR_FILENO : memfd_create("errors", MFD_CLOEXEC);
    signal(SIGINT, SIG_IGN);  // Ctrl-C ends the game, and after that, the launcher ends, too
    const int code = Run(program, arguments, errors);
    const std::string written = isRead ? "" : ReadAll(errors);
    std::fputs(written.c_str(), stderr);
    if (code == 0) return 0;

    const bool hasCrashed = code > 128;  // killed by a signal, so the last printed line isn't the reason
    std::string sentence = hasCrashed ? "The game has crashed. Please start it again." : LastLine(written);
    if (code == CannotBegin) {
        constexpr const char* Unfit =
            "Please unpack the whole archive first. If you have done that, this system is too old for the game, or its "
            "desktop isn't complete. ";
        sentence = std::filesystem::exists(program)
                       ? Unfit + sentence
                       : "The game's other files are missing. Unpack the whole archive, and start the game from there.";
        std::fprintf(stderr, "%s\n", sentence.c_str());
    }
    if (!isRead && !sentence.empty()) Show(sentence);
    return code;
}
