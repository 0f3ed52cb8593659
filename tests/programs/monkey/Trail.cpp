#include "tests/programs/monkey/Trail.h"

#include "engine/platform/Files.h"

#include <filesystem>
#include <set>

namespace game {

namespace fs = std::filesystem;

Array<Trail> Trail::ReadAll(const Text& folder) {
    const std::set<fs::path> files(fs::directory_iterator(folder.View()), {});
    Array<Trail> trails;
    for (const fs::path& file : files) {
        if (file.extension() != ".walk") continue;
        trails.Add({.Name = file.filename().string()});
        trails.Last().Read(file.string());
    }
    return trails;
}

void Trail::Read(const Text& file) {
    for (const Text& line : Text(AsText(ReadFile(file))).Split("\n")) {
        const Array<Text> words = line.Split(" ", true);
        if (words.IsEmpty() || words[0].StartsWith("#")) continue;
        if (words[0] == "player") {
            Player = words[1];
        } else if (words[0] == "follow") {
            Read((fs::path(file.View()).parent_path() / words[1].View()).string());
        } else {
            HasHome &= !line.StartsWith("before the launch");
            // A picture waits for the screen to rest, and the next line may rely on that.
            Lines.push_back(words[0] == "picture" ? Text("settle") : line);
        }
    }
}

}  // namespace game
