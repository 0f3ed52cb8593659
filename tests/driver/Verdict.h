#pragma once

namespace game {

class Driver;

/// Ends a test: it fails for each logged error that it has not taken, and one that has failed prints its log.
void JudgeLog(Driver& driver);

}  // namespace game
