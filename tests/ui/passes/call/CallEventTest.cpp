#include "protocol/NewReturnCalls.h"
#include "rules/events/ActivityRewardRows.h"
#include "tests/client/TestClient.h"
#include "tests/ui/passes/call/CallSamples.h"
#include "ui/passes/call/CallEvent.h"

using namespace game;

namespace {

const Guid kPlayer = server::Neighbours()[0], kFriend = server::Neighbours()[1], kOther = server::Neighbours()[2];
const DateTime kSometime(2026, 6, 1, 0, 0, 0, DateTimeKind::Utc);

CallEvent::Link LinkFrom(const Guid& who, const Guid& to, DateTime time = {}) {
    auto link = New<NewReturnCallLinkClient>();
    link->AccountId = who;
    link->LinkAccountId = to;
    link->LinkTime = time;
    return link;
}

CallEvent EventWith(const Array<CallEvent::Link>& links) {
    CallEvent event;
    event.Client = New<NewReturnCallClient>();
    event.Client->AccountId = kPlayer;
    event.Client->Links = links;
    return event;
}

}  // namespace

TEST(CallEvent, TellsTheDirectionsOfItsLinksApart) {
    const auto waiting = LinkFrom(kFriend, kPlayer), called = LinkFrom(kOther, kPlayer, kSometime);
    const auto asked = LinkFrom(kPlayer, kFriend), own = LinkFrom(kPlayer, kOther, kSometime);
    const CallEvent event = EventWith({called, waiting, nullptr, asked, own});
    EXPECT_EQ(event.WaitingLinks(), Array {waiting});
    EXPECT_EQ(event.ConfirmedLinks(), Array {called});
    // `called` comes first, but somebody else has made it.
    EXPECT_EQ(event.OwnLink(), own);
    EXPECT_FALSE(EventWith({called, asked}).OwnLink());
    EXPECT_FALSE(EventWith(nullptr).OwnLink());
    EXPECT_TRUE(EventWith(nullptr).ConfirmedLinks().IsEmpty());
}

TEST_F(TestClient, QuestsBeginWithALink) {
    CallEvent event = EventWith({});
    event.CallXml = Tables().ActivityRewardNewReturnCalls.Find(kCallEvent);
    const auto count = [&](CallRole role) { return event.Quests(role).Count(); };
    event.Client->IsNew = true;
    EXPECT_EQ(count(CallRole::New), 0u);
    event.Client->LinkCount = 1;
    EXPECT_GT(count(CallRole::New), 0u);
    EXPECT_EQ(count(CallRole::Return) + count(CallRole::Call), 0u);
    event.Client->IsReturn = true;
    for (const QuestCal::Listed& quest : event.Quests(CallRole::Return))
        EXPECT_EQ(quest.Xml->PlaceType, QuestPlaceType::NewReturnCall_Return);
}

TEST_F(TestClient, RepliesShareTheirWordsByNameNotByCode) {
    using Create = M2C_CreateNewReturnCallLink;
    using Confirm = M2C_ConfirmNewReturnCallLink;
    using Load = M2C_LoadNewReturnCall;
    CallTexts<Create>().Show(Create::ResultType::AlreadyLink);
    EXPECT_TRUE(Sees(GetString(32508)));
    Pass(5);
    CallTexts<Confirm>().Show(Confirm::ResultType::AlreadyLink);
    EXPECT_TRUE(Sees(GetString(32508)));
    Pass(5);
    EXPECT_TRUE(CallTexts<Load>().ShowError(New<Load>()));
    EXPECT_TRUE(Sees(GetString(32501)));
    EXPECT_FALSE(CallTexts<Load>().ShowError(New<Load>({.Result = Load::ResultType::Success})));
}
