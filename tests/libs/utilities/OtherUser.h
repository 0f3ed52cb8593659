#pragma once

#include <gtest/gtest.h>
#include <sys/syscall.h>
#include <thread>
#include <unistd.h>

/// Runs `deed` as another user of the machine, who is not root. Only root can do that.
template <class Deed>
void AsOtherUser(const Deed& deed) {
    std::thread([&] {
        constexpr int kNobody = 65534;
        ASSERT_EQ(syscall(SYS_setresuid, -1, kNobody, -1), 0);  // changes this thread alone
        deed();
    }).join();
}
