#pragma once

namespace NX {

/// Throws `IoError` unless a program of this user holds the other end. For connections accepted on the loopback address, which every user
/// of the machine can reach.
void RequireOwnUser(int socket);

}  // namespace NX
