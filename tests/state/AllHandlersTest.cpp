#include "network/ProtocolHandler.h"
#include "protocol/Arrives.h"
#include "protocol/Login.h"
#include "protocol/Raids.h"
#include "server/Samples.h"
#include "state/LoginData.h"
#include "tests/driver/BareClient.h"
#include "tests/state/StrangeMessages.h"

using namespace game;
using namespace game::tests;

namespace {

constexpr int64_t kNoSuchRow = 987'654'321;

struct Shape {
    const char* Name;
    int Depth;       // from which records are null
    int Length;      // of all lists
    int64_t Number;  // of all ids and amounts
    bool Succeeds = true;
};
constexpr Shape kShapes[] {
    {"nothing but null", 0, -1, 0},
    {"lists of null", 0, 2, kNoSuchRow},
    {"records without lists", 9, -1, kNoSuchRow},
    {"null in the records", 1, 1, kNoSuchRow},
    {"null in the records of records", 2, 1, 1},
    {"rows that do not exist", 9, 1, kNoSuchRow},
    {"a refusal with null", 0, 1, 0, false},
};

class ShapedMaker final : public MessageMaker {
public:
    explicit ShapedMaker(const Shape& shape) : _shape(shape) {}

private:
    Shape _shape;

    bool HasRecord(int depth) override { return depth < _shape.Depth; }
    int ListLength(int) override { return _shape.Length; }
    int64_t Number() override { return _shape.Number; }
    Text Words() override { return {}; }
    DateTime Time() override { return server::kSampleTime; }
    Guid Id() override { return Guid::NewGuid(); }
    int64_t Member(const TypeInfo& enumeration, int) override {
        if (!_shape.Succeeds) return enumeration.Members.back().Value;
        int64_t success = 0;
        ParseMember(enumeration, "Success", success);
        return success;
    }
};

}  // namespace

TEST(AllHandlers, EveryServerMessageHasOne) {
    // The network takes the first itself. The client has no use for the others.
    const Array<const TypeInfo*> without {&TypeOf<M2C_ClientReconnect>(), &TypeOf<M2C_LoadRaidContribution>(),
                                          &TypeOf<M2C_UpdateRaidContribution>(), &TypeOf<M2C_UpdateArriveBoss>()};
    for (const TypeInfo* message : ServerMessages())
        EXPECT_EQ(!IProtocolHandler::Find(*message), without.Contains(message)) << message->Name;
    EXPECT_EQ(ServerMessages().Count() - without.Count(), 263u);
}

TEST_F(BareClient, NoMessageBreaksTheClientByWhatItLacks) {
    LoadSampleTables();
    for (const TypeInfo* message : ServerMessages()) {
        LogInAnew();
        ASSERT_TRUE(WaitToLoginDataReady().IsDone());
        for (const Shape& shape : kShapes) {
            SCOPED_TRACE(Format("{0}: {1}", message->Name, shape.Name).View());
            EXPECT_NO_THROW(Deliver(ShapedMaker(shape).Make(*message)));
            EXPECT_NO_THROW(AskManagers());
            for (const LogLine& line : Engine.TakeLog()) EXPECT_NE(line.Level, LogLevel::Error) << line.Message;
        }
    }
}
