#include "network/NetworkExtension.h"

#include "core/Game.h"
#include "core/MissedNews.h"
#include "core/Window.h"
#include "libs/utilities/Format.h"
#include "network/Network.h"
#include "network/ProtocolHandler.h"
#include "protocol/GuildWars.h"
#include "protocol/Raids.h"

namespace game {

namespace {

Text DescribeReceive(const TypeInfo& reply, std::string_view what) {
    return "SendProtocol ReceiveType(" + Text(reply.Name) + ") " + what;
}

bool IsReply(const TypeInfo& message) {
    static const std::set<const TypeInfo*> replies = [] {
        std::set<const TypeInfo*> found;
        for (const TypeInfo* type : AllTypes()) found.insert(ReplyOf(*type));
        return found;
    }();
    return replies.contains(&message);
}

}  // namespace

NetworkExtension::WaitRef NetworkExtension::Send(const Ref<ProtocolBase>& sendProtocol, WaitProtocolBack wait) {
    Network* network = Game::GetService<Network>();
    if (!IProtocolHandler::Find(wait.ReplyType)) {
        Log::Info("Each reply needs a HANDLER in src/state/handlers/, also one that only its window reads.");
        Log::Error(DescribeReceive(wait.ReplyType, "no handler"));
        return {};
    }
    if (!network) {
        Log::Error(DescribeReceive(wait.ReplyType, "network null"));
        return {};
    }
    if (sendProtocol.As<C2M_ClientLogin>()) network->ForgetSession();

    NetworkExtension& self = network->_requests;
    const TypeInfo& sendType = sendProtocol.Type();
    if (self._lastSendType == &sendType) {
        Log::Warning(Format("Busy To SendProtocol And No Wait Back, Please Check : {0}", sendType.Name));
        return {};
    }
    if (wait.Options.CoversScreen && network->Host().IsAlertOpen())
        network->EndDoubt();  // behind an alert only the game itself sends requests, and these may wait for the resume
    WaitRef armed = self.Arm(std::move(wait));
    const bool coversScreen = armed->Options.CoversScreen;
    if (coversScreen) {
        self._lastSendType = &sendType;  // only here, since a background request must not bar a press that sends the same
        network->Host().ShowConnecting(true);
    }
    try {
        network->Send(sendProtocol, armed->Options.IsBeforehand,
                      {.Sent = {&self, [&self, armed] { self.StartTimeOut(armed); }},
                       .GivenUp = {&self, [&self, armed] { self.TimeOut(armed); }},
                       .CoversScreen = coversScreen,
                       .IsInBackground = !coversScreen});
    } catch (...) {
        self.End(*armed, WaitProtocolBackStatus::TimeOut);
        if (coversScreen) network->Uncover();
        throw;
    }
    return armed;
}

/// A request that covers the screen takes the place of an older such request for the same type of reply. Background requests all wait.
NetworkExtension::WaitRef NetworkExtension::Arm(WaitProtocolBack wait) {
    WaitRef place = wait.Options.CoversScreen ? Find(wait.ReplyType, true) : nullptr;
    if (!place) return _waitHandles.emplace_back(std::make_shared<WaitProtocolBack>(std::move(wait)));
    Log::Warning(DescribeReceive(wait.ReplyType, "cover old"));
    place->WaitTimeOut.Stop();
    place->Recv = std::move(wait.Recv);
    place->Options = std::move(wait.Options);
    return place;
}

NetworkExtension::WaitRef NetworkExtension::Find(const TypeInfo& reply, bool isAwaited) const {
    const auto found = std::ranges::find_if(
        _waitHandles, [&](const WaitRef& wait) { return &wait->ReplyType == &reply && (wait->Options.CoversScreen || !isAwaited); });
    return found == _waitHandles.end() ? nullptr : *found;
}

void NetworkExtension::StartTimeOut(const WaitRef& wait) {
    wait->WaitTimeOut.Stop();
    if (wait->Options.TimeoutsSeconds > 0) wait->WaitTimeOut = Network::Instance->Start(TimeOutRoutine(wait));
}

Routine NetworkExtension::TimeOutRoutine(WaitRef wait) {
    Network& network = *Network::Instance;
    const uint64_t before = network._eventsTaken;
    co_await Until {network.IsLateAfter(wait->Options.TimeoutsSeconds)};
    if (network._eventsTaken == before) network.DoubtLine();
    if (!wait->Options.CoversScreen) _overdue.insert(&wait->ReplyType);
    TimeOut(wait);
}

/// Ends the request and returns its options. The request keeps no callbacks, so what these hold is freed.
RequestOptions NetworkExtension::End(WaitProtocolBack& wait, WaitProtocolBackStatus status) {
    wait.Status = status;
    wait.WaitTimeOut.Stop();
    _lastSendType = nullptr;
    std::erase_if(_waitHandles, [&](const WaitRef& other) { return other.get() == &wait; });
    wait.Recv = {};
    return std::exchange(wait.Options, {});
}

void NetworkExtension::TimeOut(const WaitRef& wait) {
    if (wait->Status != WaitProtocolBackStatus::Waiting) return;
    const RequestOptions options = End(*wait, WaitProtocolBackStatus::TimeOut);
    Guard("NetworkExtension", "TimeOut", [&] { options.TimeOutWithType(wait->ReplyType); });
    Guard("NetworkExtension", "TimeOut", options.TimeOut);
    if (options.CoversScreen) return Network::Instance->Uncover();
    MissedNews::Note();  // a window that could not renew itself tries again the next time
}

void NetworkExtension::LeaveLine() {
    _overdue.clear();
    for (const WaitRef& wait : std::vector(_waitHandles)) {
        if (!wait->Options.CoversScreen && wait->WaitTimeOut.IsRunning()) TimeOut(wait);
    }
}

void NetworkExtension::GiveUpAll() {
    for (const WaitRef& wait : std::vector(_waitHandles)) TimeOut(wait);
}

bool NetworkExtension::IsWaiting() {
    const Handle<Network>& network = Network::Instance;
    auto isWaitedFor = [](const WaitRef& wait) { return wait->Options.CoversScreen; };
    return network && (network->IsResuming() || std::ranges::any_of(network->_requests._waitHandles, isWaitedFor));
}

bool NetworkExtension::IsIdle() {
    return !Network::Instance || Network::Instance->_requests._waitHandles.empty();
}

bool NetworkExtension::ProtocolRecv(const Ref<ProtocolBase>& recv) {
    NetworkExtension& self = Network::Instance->_requests;
    // A late reply to a background request must not renew the windows again: on a slow connection that would never end.
    const auto late = self._overdue.find(&recv.Type());
    const bool isNews = late == self._overdue.end();
    if (!isNews) {
        self._overdue.erase(late);
    } else if (WaitRef wait = self.Find(recv.Type())) {
        self.SetRecvProtocol(wait, recv);
        return true;
    }
    if (isNews && (IsReply(recv.Type()) || Network::Instance->IsResuming())) MissedNews::Note();
    IProtocolHandler* handler = IProtocolHandler::Find(recv.Type());
    if (handler) handler->HandleBase(recv);
    // These two come every few seconds in a shared battle, and only tell that battle how it stands.
    if (isNews && !recv.As<M2C_UpdateRaid>() && !recv.As<M2C_UpdateGuildWarRaid>()) Window::Outdate();
    return handler;
}

void NetworkExtension::SetRecvProtocol(const WaitRef& wait, const Ref<ProtocolBase>& recv) {
    wait->ResultBase = recv;
    const auto recvAction = wait->Recv;
    if (End(*wait, WaitProtocolBackStatus::Complete).CoversScreen) Network::Instance->Uncover();
    // A handler that fails must not leave the window waiting.
    Guard("NetworkExtension", "Handle", [&] { IProtocolHandler::Find(recv.Type())->HandleBase(recv); });
    recvAction(recv);
}

}  // namespace game
