#pragma once

#include <gtest/gtest.h>
#include <sys/syscall.h>
#include <thread>
#include <unistd.h>

/// Makes this thread another user of the machine. Only root can do that, and not in every container.
inline bool BecomeOtherUser() {
    constexpr int kNobody = 65534;
    return geteuid() == 0 && syscall(SYS_setresuid, -1, kNobody, -1) == 0;  // changes this thread alone
}

inline bool CanBeOtherUser() {
    bool can = false;
    std::thread([&] { can = BecomeOtherUser(); }).join();
    return can;
}

/// Runs as another user of the machine, who is not root.
template <class Deed>
void AsOtherUser(const Deed& deed) {
    std::thread([&] {
        ASSERT_TRUE(BecomeOtherUser());
        deed();
    }).join();
}
