#pragma once

#include <gtest/gtest.h>
#include <sys/syscall.h>
#include <thread>
#include <unistd.h>

/// Does it as a user of the machine who is neither root nor we. Only root can.
template <class Deed>
void AsOtherUser(const Deed& deed) {
    std::thread([&] {
        constexpr int kNobody = 65534;
        ASSERT_EQ(syscall(SYS_setresuid, -1, kNobody, -1), 0);  // of this thread alone
        deed();
    }).join();
}
