#pragma once

#include "engine/assets/FileSource.h"

#include <functional>
#include <map>

namespace game {

using NX::Bytes;
using NX::Text;

/// Gives the content of a file, on any thread.
using Recipe = std::function<Bytes()>;

/// Files that are made anew whenever they are read.
class MadeFiles final : public engine::FileSource {
public:
    explicit MadeFiles(const std::map<Text, Recipe>& recipes);
    Bytes Read(uint32_t index) const override { return _recipes[index](); }

private:
    std::vector<Recipe> _recipes;
};

/// For each of the files the recipe that reads it.
std::map<Text, Recipe> RecipesOf(const std::shared_ptr<const engine::FileSource>& files);
Recipe FixedText(Text content);

/// What `make` gave for this key before, in any checkout of this machine; else it is called. The key holds all that the result depends
/// on, and a word that changes with the code that makes it.
Bytes Cached(std::string_view key, const Recipe& make);

}  // namespace game
