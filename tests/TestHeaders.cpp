// Builds the precompiled headers that all test programs share. Contains no code of its own.
