#include "libs/utilities/Errors.h"
#include "libs/utilities/Loopback.h"

#include <gtest/gtest.h>
#include <netinet/in.h>
#include <sys/socket.h>
#include <sys/syscall.h>
#include <thread>
#include <unistd.h>

namespace NX {
namespace {

/// Whether a program of that user is taken for our own. It may hang up before anybody looks.
bool IsTaken(int user, bool hangsUp) {
    const int server = socket(AF_INET, SOCK_STREAM, 0), client = socket(AF_INET, SOCK_STREAM, 0);
    sockaddr_in address {.sin_family = AF_INET, .sin_addr = {htonl(INADDR_LOOPBACK)}};
    socklen_t size = sizeof address;
    bind(server, reinterpret_cast<sockaddr*>(&address), size);
    listen(server, 1);
    getsockname(server, reinterpret_cast<sockaddr*>(&address), &size);
    std::thread([&] {
        EXPECT_EQ(syscall(SYS_setresuid, -1, user, -1), 0);  // of this thread alone
        const int own = socket(AF_INET, SOCK_STREAM, 0);
        EXPECT_EQ(connect(own, reinterpret_cast<const sockaddr*>(&address), size), 0);
        hangsUp ? close(own) : dup2(own, client);
    }).join();
    if (hangsUp) std::this_thread::sleep_for(std::chrono::milliseconds(100));
    const int accepted = accept(server, nullptr, nullptr);
    bool isTaken = true;
    try {
        RequireOwnUser(accepted);
    } catch (const IoError&) {
        isTaken = false;
    }
    for (const int one : {server, client, accepted}) close(one);
    return isTaken;
}

TEST(Loopback, TellsOurOwnUserFromOthers) {
    if (geteuid() != 0) GTEST_SKIP() << "Only root can be somebody else.";
    constexpr int kNobody = 65534;
    EXPECT_TRUE(IsTaken(0, false));
    EXPECT_FALSE(IsTaken(kNobody, false));
    EXPECT_FALSE(IsTaken(kNobody, true));
}

}  // namespace
}  // namespace NX
