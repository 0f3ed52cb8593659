#pragma once

#include <cstdint>

/// The hash of all messages, which the server compares at the login. It changes with every name, type and place of a field. Whoever changes
/// a message sets it anew, and the real server needs the same message before this client can log in.
inline constexpr uint32_t kServerHash = 0x811A4AAC;
