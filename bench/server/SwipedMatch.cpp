// The tests' people with phones, for this program too.
#include "tests/match/SwipedMatch.cpp"
