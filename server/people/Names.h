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

/// A name for everybody and everything else: "ShyOtter". Each number below 1,600 has one of its own, then they get a number too.
Text PlainName(Player& player, uint32_t number);

}  // namespace server
