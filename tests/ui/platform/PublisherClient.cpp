/*
 * Puts a scripted publisher between the client and the web. Every call of the script hook is
 * recorded and answered from the test's script, then from the built-in connection file, then from
 * the simulated publisher. Log lines are collected along the way, and the destructor searches them
 * for secrets gathered from the build settings, request headers and the user's token.
 */
#include "tests/ui/platform/PublisherClient.h"

#include "core/BuildSettings.h"
#include "core/GData.h"
#include "engine/platform/Application.h"
#include "engine/platform/Browser.h"
#include "engine/ui/Label.h"
#include "libs/settings/SettingIO.h"

namespace game {

PublisherClient::PublisherClient(const Text& player) : TestClient({.Player = player}) {
    Settle();
    Secrets = {BuildSettings::Get().PublisherCacheKey};
}

PublisherClient::~PublisherClient() {
    // Must come first: taking the errors also moves the remaining log lines into the collection
    // searched below. A test that expects errors has to take them before it ends.
    EXPECT_EQ(TakeErrors(), Array<Text>());
    Secrets.Add(Server.Player().Kept<server::PublisherUser>().Token);
    for (const Text& secret : Secrets) {
        // An empty secret is skipped, since every message contains the empty text.
        for (const LogLine& line : _log) EXPECT_TRUE(secret.IsEmpty() || !line.Message.Contains(secret)) << "In the log: " << line.Message;
    }
}

Array<Text> PublisherClient::TakeErrors() {
    Array<Text> errors;
    for (const LogLine& line : Engine.TakeLog()) {
        // Keeps lines of every level, because a secret may appear in a message that is not an
        // error.
        _log.Add(line);
        if (line.Level == engine::LogLevel::Error) errors.Add(line.Message);
    }
    return errors;
}

HttpAnswer PublisherClient::Answer(const HttpCall& call) {
    Calls.Add(call);
    for (const auto& [name, value] : call.Options.Headers) {
        if (name == "Authorization") Secrets.Add(value);
    }
    // The script goes first, so it can override any address, including the connection file. If
    // several parts match, the first in the map's key order wins.
    for (const auto& [part, answer] : Scripted) {
        if (call.Address.Contains(part)) return answer;
    }
    if (call.Address.Contains("connection.xml"))
        return Says(SettingIO::WriteXml<ConnectionSetting>(Array {Publisher.Connection()}, "connection"));
    // A call that the simulated publisher does not handle ends like a lost connection.
    return Line.Answer(call).value_or(Silence());
}

void PublisherClient::StartAgain() {
    QTMHelper::Instance = {};
    // The old client object has to go along with the facade, or its state would survive into the
    // new start.
    if (Handle<SceneObject> client = World::FindNamed("Novakit")) client->Destroy();
    QTMHelper::Initialize();
    Pass(0.5);
}

std::optional<QTMHelper::UserData> PublisherClient::GetUser() {
    std::optional<QTMHelper::UserData> user;
    int calls = 0;
    auto take = [&](const QTMHelper::UserData* got) {
        ++calls;
        if (got) user = *got;
    };
    EXPECT_EQ(Await(Facade().WaitForGetCurrentUser({this, take}, {})), RoutineOutcome::Ended);
    EXPECT_EQ(calls, 1);
    return user;
}

void PublisherClient::HoldPages() {
    Browser::Instead = {};
}

Text PublisherClient::TakePage() {
    Settle();
    const Array<Text> calls = Engine.TakeDeviceCalls();
    return calls.IsEmpty() ? Text("") : calls.Last().Replace("OpenAddress ", "");
}

void PublisherClient::Return(const Text& page, const Text& query) {
    // The return address is read from the page's own query, so the link carries whatever the
    // client asked for.
    Application::LinkOpened.Raise(Url::Query(page, "callback") + "?" + query);
    Pass(0.5);
}

HttpCall PublisherClient::CallTo(std::string_view part) const {
    // Stays a default call if nothing matches.
    HttpCall last;
    for (const HttpCall& call : Calls) {
        if (call.Address.Contains(part)) last = call;
    }
    return last;
}

Text PublisherClient::TakeAlert() {
    // Gives an alert raised by the last step time to appear before its absence is reported as
    // empty text.
    Pass(0.2);
    if (!AlertWnd::Instance) return "";
    const Text words = AlertWnd::Instance->CommentText()->text;
    Click<AlertWnd>("_sureBtn");
    return words;
}

}  // namespace game
