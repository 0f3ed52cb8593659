#pragma once

#include "engine/testing/TestEngine.h"
#include "libs/utilities/Format.h"
#include "network/Network.h"
#include "network/ProtocolHandler.h"
#include "protocol/Account.h"
#include "protocol/WinningStreaks.h"
#include "server/GameServer.h"

#include <thread>

namespace game::tests {

/// A client with the real `Network` and a real server. The client's handlers only take notes.
class NetworkWorld final : public Owner, public NetworkHost {
public:
    TestEngine Engine;
    std::unique_ptr<server::GameServer> Server;
    std::optional<ConnectionSetting> Listed;  // the server in the connection list
    bool IsListBroken = false;
    Array<Text> Notes;          // the messages that reached their handlers, and what the test adds
    bool HoldsLoads = false;    // the managers never have their data
    bool IsConnecting = false;  // the overlay is shown
    uint32_t AlertText = 0;     // of the open alert; 0 for none
    int Questions = 0;          // how many were asked
    Handle<SceneObject> Question;
    Action<> Yes, No;
    Ref<AccountData> Account;
    Handle<Network> Front;

    explicit NetworkWorld(server::GameServerOptions options = {}) {
        StartServer(std::move(options));
        for (const TypeInfo* type : AllTypes()) {
            bool isReply = type->Name.starts_with("GameCore.ProtocolHandler.M2C_") && type->IsA(TypeOf<ProtocolBase>());
            if (isReply && type != &TypeOf<M2C_ClientReconnect>()) _handlers.push_back(std::make_unique<NoteHandler>(*type, *this));
        }
        Front = Network::Create(std::shared_ptr<NetworkHost>(std::shared_ptr<void>(), this));
    }

    void StartServer(server::GameServerOptions options = {}) {
        Server = std::make_unique<server::GameServer>(std::move(options));
        Listed = Server->Connection();
    }
    Action<> Note(const char* note) {
        return {this, [this, note] { Notes.Add(note); }};
    }
    template <class TReply>
    Action<Ref<TReply>> NoteReply(const char* note) {
        return {this, [this, note](Ref<TReply>) { Notes.Add(note); }};
    }
    bool Has(const char* note) const { return Notes.Contains(note); }
    /// Returns and clears the notes, without the messages that a login loads.
    Array<Text> TakeNotes() {
        Notes.RemoveIf([](const Text& note) { return note.StartsWith("M2C_Load"); });
        return std::exchange(Notes, {});
    }
    Array<Text> TakeRequests() {
        Array<Text> requests;
        for (const Text& name : Server->TakeRequests()) requests.Add(ShortName(name));
        return requests;
    }

    /// Runs frames until `isSo` is true. No time passes in them.
    template <class F>
    void Until(F isSo) {
        auto end = std::chrono::steady_clock::now() + std::chrono::seconds(20);
        while (!isSo()) {
            if (std::chrono::steady_clock::now() > end) {
                Text log = "What the test waits for does not happen.";
                for (const LogLine& line : Engine.TakeLog()) log = log + "\n" + line.Message;
                throw InvalidOperation(log);
            }
            Engine.Step(1, 0);
            std::this_thread::yield();
        }
    }
    void Pass(double seconds) {
        for (; seconds > 0; --seconds) Engine.Advance(std::min(seconds, 1.0), std::min(seconds, 1.0));
    }

    void Connect() {
        Front->ReConnect();
        Until([&] { return Front->Connected(); });
    }
    void Login() {
        Connect();
        ResetLoginData();
        NetworkExtension::SendProtocol(New<C2M_ClientLogin>({.ProtocolHash = Network::ProtocolHash(), .Account = "linden"}));
        Until([&] { return IsLoginDataReady(); });
    }
    /// Ends the connection from the server's side and waits until the client has noticed.
    void LoseConnection() {
        Server->CutConnections();
        Until([&] { return !Front->Connected(); });
    }
    void Press(const Action<>& button) {
        AlertText = 0;
        button();
        if (Question) Question->Destroy();
    }

    Routine LoadConnection(Action<const ConnectionSetting&> onSuccess) override {
        co_await NextFrame();
        if (IsListBroken) throw FormatError("The connection list is broken.");
        if (Listed) onSuccess(*Listed);
    }
    Ref<C2M_ClientReconnect> MakeResumeRequest() override {
        return New<C2M_ClientReconnect>({.AccountId = Account->UniqueId, .LoginCheckKey = Account->LoginCheckKey});
    }
    void OnResumed(const Ref<LoginResultData>&) override { Notes.Add("resumed"); }
    void ResetLoginData() override { _lastLoad = false; }
    bool IsLoginDataReady() override { return _lastLoad && !HoldsLoads; }
    void ShowConnecting(bool shown) override { IsConnecting = shown; }
    void LetPlayerLook() override {}
    void Alert(uint32_t textId, Action<> sure) override {
        AlertText = textId;
        Yes = sure;
        No = {};
    }
    bool IsAlertOpen() override { return AlertText != 0; }
    Handle<SceneObject> AlertYesNo(uint32_t textId, Action<> yes, Action<> no) override {
        ++Questions;
        AlertText = textId;
        Yes = yes;
        No = no;
        Question = game::World::Make("Question");
        return Question;
    }

private:
    class NoteHandler final : public IProtocolHandler {
    public:
        NoteHandler(const TypeInfo& message, NetworkWorld& world) : IProtocolHandler(message, StandIn()), _world(world) {}
        void HandleBase(const Ref<ProtocolBase>& recv) override {
            _world.Notes.Add(ShortName(recv.Type().Name));
            if (auto login = recv.As<M2C_ClientLogin>()) _world.Account = login->Data;
            if (recv.As<M2C_LoadWinningStreak>()) _world._lastLoad = true;
        }

    private:
        NetworkWorld& _world;
    };
    std::vector<std::unique_ptr<IProtocolHandler>> _handlers;
    bool _lastLoad = false;

    static Text ShortName(std::string_view name) { return Text(name.substr(name.rfind('.') + 1)); }
};

}  // namespace game::tests
