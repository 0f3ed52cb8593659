// Compiled only to carry the tests' precompiled header.
