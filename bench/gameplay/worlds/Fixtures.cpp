// The tests' whole match, for this program too.
#include "tests/gameplay/worlds/ServerMatch.cpp"
