#include "engine/platform/Memory.h"
#include "tests/client/Walk.h"

#include <filesystem>
#include <iostream>

int main(int count, char** arguments) {
    if (count != 3) {
        std::cerr << "play PACKED WALK\n";
        return 2;
    }
    const std::filesystem::path file = arguments[2];
    game::Walk walk(arguments[1], "build/walks/" + file.stem().string(), std::cout);
    if (!walk.Play(file.string())) return 1;
    std::cout << file.string() << ": walked, " << static_cast<int>(engine::Clock::RealNow()) << " s of the game's time, at most "
              << engine::PeakMemory() / 1'000'000 << " MB of memory\n";
}
