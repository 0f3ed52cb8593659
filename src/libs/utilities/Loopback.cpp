#include "libs/utilities/Loopback.h"

#include "libs/utilities/Errors.h"

#include <cstdio>
#include <fstream>
#include <netinet/in.h>
#include <optional>
#include <sstream>
#include <string>
#include <sys/socket.h>
#include <unistd.h>

namespace NX {

namespace {

/// One end of the connection as /proc/net/tcp writes it, like "0100007F:1F90"; empty when the connection is gone.
std::string NameOf(int socket, decltype(getsockname) find) {
    sockaddr_in end {};
    socklen_t size = sizeof end;
    if (find(socket, reinterpret_cast<sockaddr*>(&end), &size) != 0) return "";
    char name[14];
    std::snprintf(name, sizeof name, "%08X:%04X", end.sin_addr.s_addr, ntohs(end.sin_port));
    return name;
}

/// None when the other end has hung up.
std::optional<uid_t> UserAtOtherEnd(int socket) {
    const std::string server = NameOf(socket, &getsockname), client = NameOf(socket, &getpeername);
    // A browser may connect with a socket for both kinds of addresses, which stands in the second list.
    constexpr std::pair<const char*, const char*> kLists[] {{"/proc/net/tcp", ""}, {"/proc/net/tcp6", "0000000000000000FFFF0000"}};
    bool isReadable = false;
    for (const auto& [list, before] : kLists) {
        std::ifstream lines(list);
        for (std::string line; std::getline(lines, line);) {
            isReadable = true;
            std::istringstream words(line);
            std::string number, from, to, state, queues, timer, repeats;
            uid_t user = 0;
            words >> number >> from >> to >> state >> queues >> timer >> repeats >> user;
            const bool isThis = words && from == before + client && to == before + server;
            if (isThis && state == "01") return user;  // an open connection; one that has hung up is listed as root's
        }
    }
    if (!isReadable) throw IoError("The system does not tell whose program calls: /proc/net/tcp cannot be read.");
    return {};
}

}  // namespace

void RequireOwnUser(int socket) {
    const std::optional<uid_t> user = UserAtOtherEnd(socket);
    if (!user) throw IoError("The caller has hung up.");
    if (*user != geteuid()) throw IoError("Another user of this machine calls.");
}

}  // namespace NX
