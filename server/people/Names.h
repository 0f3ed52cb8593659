#pragma once

#include "server/Wording.h"

// What people and guilds are called, and what they have to say. Names have at most 12 characters, messages 40, notices 100.

namespace server {

struct Introduction {
    Phrase Name, Words;
};
/// The neighbours, by their numbers.
std::span<const Introduction> NeighbourWords();
/// The guilds that somebody has thought of a name for, by their numbers.
std::span<const Introduction> GuildWords();

/// A name for all others: "ShyOtter". From the number 1,600 on the names repeat, with a figure added.
Text PlainName(Player& player, uint32_t number);

}  // namespace server
