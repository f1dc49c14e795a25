// The fixtures of the tests that are measured here.
#include "tests/match/SwipedMatch.cpp"
