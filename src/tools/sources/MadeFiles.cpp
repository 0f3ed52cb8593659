/*
 * Serves files whose content is computed by recipes, and keeps costly results on disk. RecipesOf
 * and FixedText wrap existing files and plain text as recipes, MadeFiles offers a set of them as a
 * file source, and Cached can be used inside a recipe to skip work done before.
 */
#include "tools/sources/MadeFiles.h"

#include "engine/assets/Hash128.h"
#include "engine/platform/Files.h"

namespace game {

MadeFiles::MadeFiles(const std::map<Text, Recipe>& recipes) {
    // Both lists grow together, since Read finds the recipe by the index of its path.
    for (const auto& [path, recipe] : recipes) {
        _paths.Add(path);
        _recipes.push_back(recipe);
    }
}

std::map<Text, Recipe> RecipesOf(const std::shared_ptr<const engine::FileSource>& files) {
    std::map<Text, Recipe> recipes;
    for (uint32_t i = 0; i < files->Paths().Count(); ++i) recipes[files->Paths()[i]] = [files, i] { return files->Read(i); };
    return recipes;
}

Recipe FixedText(Text content) {
    return [content = std::move(content)] { return Bytes(content.View().begin(), content.View().end()); };
}

static Text CacheFolder() {
    if (const char* cache = std::getenv("XDG_CACHE_HOME"); cache && *cache == '/') return Text(cache) + "/lindenhall/made/";
    return Text(std::getenv("HOME")) + "/.cache/lindenhall/made/";
}

Bytes Cached(std::string_view key, const Recipe& make) {
    Text file = CacheFolder() + engine::Hash128::Of(engine::AsBytes(key)).Text();
    // An empty file counts as unknown, so an empty result is made again each time.
    if (Bytes known = engine::ReadFile(file); !known.IsEmpty()) return known;
    Bytes made = make();
    try {
        engine::WriteFile(file, made);
    } catch (const NX::IoError&) {
        // Without a cache it only takes longer.
    }
    return made;
}

}  // namespace game
