// The program that players start in a packaged game. It only starts the real game and waits until it ends. It is linked
// statically, so it also runs on systems whose libraries are missing or too old. If the game fails, the launcher shows
// the error in a window, because players who start a program from the desktop don't see what it prints.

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
// library is missing.
constexpr int CannotBegin = 127;

int WaitFor(pid_t process) {
    int status = 0;
    waitpid(process, &status, 0);
    return WIFEXITED(status) ? WEXITSTATUS(status) : 128 + WTERMSIG(status);
}

using Words = std::vector<std::string>;

int Run(Words command, int output, int errors) {
    std::vector<char*> arguments;
    for (std::string& word : command) arguments.push_back(word.data());
    arguments.push_back(nullptr);
    const pid_t process = fork();
    if (process != 0) return WaitFor(process);
    prctl(PR_SET_PDEATHSIG, SIGTERM);  // the game must end if the launcher is killed
    signal(SIGINT, SIG_DFL);
    dup2(output, STDOUT_FILENO);
    dup2(errors, STDERR_FILENO);
    execvp(arguments.front(), arguments.data());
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

// Returns whether the system's dynamic linker finds all libraries of the program, and none of them is too old.
bool FindsLibraries(const std::string& program) {
    const int found = memfd_create("libraries", MFD_CLOEXEC);
    setenv("LD_TRACE_LOADED_OBJECTS", "1", 1);  // the linker lists the libraries instead of starting the program
    const int code = Run({program}, found, found);
    unsetenv("LD_TRACE_LOADED_OBJECTS");
    return code == 0 && ReadAll(found).find("not found") == std::string::npos;
}

// Returns the command that starts the game with this system's libraries, or with the archive's reserve if the system is
// too old. The linker replaces $ORIGIN with the folder of the program.
Words CommandFor(const std::filesystem::path& program) {
    if (FindsLibraries(program)) return {program};
    setenv("LD_LIBRARY_PATH", "$ORIGIN/reserve/libdecor", 1);  // some newer systems lack only this library
    if (FindsLibraries(program)) return {program};
    return {program.parent_path() / "reserve/tennis", "--library-path", "$ORIGIN/reserve:$ORIGIN/reserve/libdecor",
            program};
}

// Shows a sentence in a window. Uses the first of these three programs that is installed.
void Show(const std::string& sentence) {
    for (const Words& words :
         {Words{"zenity", "--error", "--title=Tennis", "--no-markup", "--text=" + sentence},
          Words{"kdialog", "--title", "Tennis", "--error", sentence}, Words{"xmessage", "-center", sentence}}) {
        if (Run(words, STDOUT_FILENO, STDERR_FILENO) != CannotBegin) return;
    }
}

}  // namespace

int main(int, char** arguments) {
    const std::filesystem::path program =
        std::filesystem::read_symlink("/proc/self/exe").parent_path() / "lib" / "tennis";
    const bool isRead = isatty(STDERR_FILENO);
    const int errors = isRead ? STDERR_FILENO : memfd_create("errors", MFD_CLOEXEC);
    signal(SIGINT, SIG_IGN);  // Ctrl-C ends the game, and after that, the launcher ends, too
    Words command = CommandFor(program);
    while (*++arguments) command.push_back(*arguments);
    const int code = Run(command, STDOUT_FILENO, errors);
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
