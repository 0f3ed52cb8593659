#pragma once

namespace NX {

/// For whoever accepts connections on the loopback address, which every user of the machine reaches. Throws `IoError`, which says why,
/// unless a program of our own user holds the other end.
void RequireOwnUser(int socket);

}  // namespace NX
