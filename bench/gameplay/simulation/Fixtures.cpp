// The tests' scripted match, for this program too.
#include "tests/gameplay/simulation/ScriptedMatch.cpp"
