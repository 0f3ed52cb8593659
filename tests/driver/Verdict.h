#pragma once

namespace game {

class Driver;

/// Clears the world, and lets the test fail for each logged error that it has not taken. A failed test prints the end of its log.
void JudgeLog(Driver& driver);

}  // namespace game
