#pragma once

#include <cstdint>

/// The hash of all messages, which the server compares at the login. It changes with every name, type and place of a field. Whoever changes
/// a message sets it anew, and the real server needs the same message before this client can log in.
///
/// The stand-in server can't read what it has saved with other fields: after a new field of `HeroData`, saved players have only the heroes
/// of a beginner. New state goes into a message of its own: see "New state of a player" in docs/server.md.
inline constexpr uint32_t kServerHash = 0x811A4AAC;
