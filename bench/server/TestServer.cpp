// Compiles the tests' server into this program.
#include "tests/server/TestServer.cpp"
