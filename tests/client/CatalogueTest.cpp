#include "libs/network/ProtocolSerializer.h"
#include "tests/protocol/ServerHash.h"

#include <gtest/gtest.h>

// The whole client is linked here. A class above the catalogue that extended a message would change the hash, and the server would
// refuse every login; the local server has the same classes and does not notice.
TEST(Client, AddsNothingToTheCatalogue) {
    EXPECT_EQ(NX::Network::ProtocolSerializer {NX::Network::ProtocolSerializerOptions()}.ProtocolHash(), kServerHash);
}
