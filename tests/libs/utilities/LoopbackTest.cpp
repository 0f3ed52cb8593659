#include "libs/utilities/Errors.h"
#include "libs/utilities/Loopback.h"
#include "tests/libs/utilities/OtherUser.h"

#include <netinet/in.h>
#include <sys/socket.h>

namespace NX {
namespace {

/// Connects as our own user or another, and tells whether it counts as ours. With `hangsUp` it closes the connection before the check.
bool CountsAsOurs(bool isOurs, bool hangsUp) {
    const int server = socket(AF_INET, SOCK_STREAM, 0);
    int client = -1;
    sockaddr_in address {.sin_family = AF_INET, .sin_addr = {htonl(INADDR_LOOPBACK)}};
    socklen_t size = sizeof address;
    bind(server, reinterpret_cast<sockaddr*>(&address), size);
    listen(server, 1);
    getsockname(server, reinterpret_cast<sockaddr*>(&address), &size);
    const auto call = [&] {
        client = socket(AF_INET, SOCK_STREAM, 0);
        EXPECT_EQ(connect(client, reinterpret_cast<const sockaddr*>(&address), size), 0);
        if (hangsUp) close(std::exchange(client, -1));
    };
    isOurs ? call() : AsOtherUser(call);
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
    if (!CanBeOtherUser()) GTEST_SKIP() << "This user cannot be somebody else.";
    EXPECT_TRUE(CountsAsOurs(/*isOurs=*/true, /*hangsUp=*/false));
    EXPECT_FALSE(CountsAsOurs(/*isOurs=*/false, /*hangsUp=*/false));
    EXPECT_FALSE(CountsAsOurs(/*isOurs=*/false, /*hangsUp=*/true));
}

}  // namespace
}  // namespace NX
