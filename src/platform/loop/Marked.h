#pragma once

#include <utility>

namespace Platform {

// Sets a flag, and restores its former value at the end of the scope, even if an exception is thrown or a routine is
// stopped.
class Marked {
public:
    explicit Marked(bool& mark) : mark(mark), before(std::exchange(mark, true)) {}
    ~Marked() { mark = before; }
    Marked(const Marked&) = delete;
    Marked& operator=(const Marked&) = delete;

private:
    bool& mark;
    const bool before;
};

}  // namespace Platform
