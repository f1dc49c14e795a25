#pragma once

#include <utility>

namespace Platform {

// Sets a mark for as long as it lives, also if something is thrown or a routine ends before its time.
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
