// The tests' server, for this program too.
#include "tests/server/TestServer.cpp"
