#pragma once

#include "engine/assets/FileSource.h"

#include <functional>
#include <map>

namespace game {

using NX::Bytes;
using NX::Text;

/// Returns the content of a file. Runs on any thread.
using Recipe = std::function<Bytes()>;

/// Files that are made anew whenever they are read.
class MadeFiles final : public engine::FileSource {
public:
    explicit MadeFiles(const std::map<Text, Recipe>& recipes);
    Bytes Read(uint32_t index) const override { return _recipes[index](); }

private:
    std::vector<Recipe> _recipes;
};

/// A recipe for each file, which reads it.
std::map<Text, Recipe> RecipesOf(const std::shared_ptr<const engine::FileSource>& files);
Recipe FixedText(Text content);

/// Returns what `make` has returned for this key before, in any checkout on this machine; otherwise runs it. The key must hold all that the
/// result depends on, and a version of the code that makes it.
Bytes Cached(std::string_view key, const Recipe& make);

}  // namespace game
