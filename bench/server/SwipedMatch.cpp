// Compiles the tests' simulated players into this program.
#include "tests/match/SwipedMatch.cpp"
