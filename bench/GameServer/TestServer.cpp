// The tests' server, for this program too.
#include "tests/GameServer/TestServer.cpp"
