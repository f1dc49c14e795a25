// Who plays in the tests of the match worlds plays here too.
#include "tests/gameplay/worlds/ScriptedPlayer.cpp"
