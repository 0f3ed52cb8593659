#include "tests/client/TestClient.h"

#include "tests/driver/Verdict.h"

namespace game {

TestClient::TestClient(const ClientOptions& options) : SampleClient(options) {}

TestClient::~TestClient() {
    JudgeLog(*this);
}

}  // namespace game
