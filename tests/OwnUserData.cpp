#include "tests/engine/TemporaryFolder.h"

// Also a test that does not ask for a folder never touches the options and the player of another run.
static const TemporaryFolder userData;
