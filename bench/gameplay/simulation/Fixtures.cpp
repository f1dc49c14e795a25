// Compiles the tests' scripted match into this program.
#include "tests/gameplay/simulation/ScriptedMatch.cpp"
