// Compiles the tests' server match into this program.
#include "tests/gameplay/worlds/ServerMatch.cpp"
