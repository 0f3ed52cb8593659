#include "tests/client/Mishaps.h"

#include "engine/assets/ArchiveCache.h"
#include "engine/time/Clock.h"
#include "network/NetworkExtension.h"
#include "server/GameServer.h"

namespace game {

namespace {

constexpr double kAftermath = 45;  // seconds in which time-outs and retries come to their end
constexpr double kArchiveOutage = 5;

/// Money, points, items, stamina.
std::array<int64_t, 4> WealthOf(server::Player& player) {
    int64_t items = 0;
    for (const Ref<ItemData>& stack : player.Items()) items += stack->Amount;
    return {player.Coins().Money, int64_t {player.Coins().FreePoint} + player.ChargePoints(), items, player.AP()};
}

/// `Guard` writes "Class.Call: why".
bool IsException(const Text& logged) {
    const std::string_view head = logged.View().substr(0, logged.View().find(": "));
    return head.size() < logged.View().size() && head.find(' ') == head.npos && head.find('.') != head.npos;
}

}  // namespace

Mishaps::Mishaps(ServerLine& line, server::GameServer& server) : _line(line), _server(server) {
    line.Carrier = [this](const Ref<ProtocolBase>& request, const Deliver& deliver) { Carry(request, deliver); };
}

void Mishaps::DelayReply(double seconds) {
    _next = [this, seconds](const Ref<ProtocolBase>&, const Deliver& deliver) {
        deliver();
        _line.HoldBack(seconds);
        if (seconds >= NetworkExtension::DefaultTimeoutsSeconds) NoteMishap();
    };
}

void Mishaps::LoseReply() {
    _next = [this](const Ref<ProtocolBase>&, const Deliver& deliver) {
        const uint32_t earlier = _line.OnItsWay().Count();
        deliver();
        _line.LoseAllBut(earlier);
        _hasLostReply = true;
        NoteMishap();
    };
}

void Mishaps::LoseRequest() {
    _next = [this](const Ref<ProtocolBase>&, const Deliver&) { NoteMishap(); };
}

void Mishaps::Refuse(uint32_t number) {
    _next = [this, number](const Ref<ProtocolBase>& request, const Deliver& deliver) {
        const Array<Ref<ProtocolBase>> refusals = server::MakeAllRefusals(request.Type());
        if (refusals.IsEmpty()) return deliver();
        _server.Send(refusals[number % refusals.Count()]);
        NoteMishap();
    };
}

void Mishaps::DropConnection() {
    _hasLostReply |= !_line.OnItsWay().IsEmpty();
    _line.LoseAllBut(0);
    _server.CutConnections();
    NoteMishap();
}

void Mishaps::FailArchive() {
    ArchiveCache::Clear();
    _failsNextArchive = true;
}

bool Mishaps::Fails(const Text& address) {
    if (_failsNextArchive && address.Contains("/assets-")) {
        _failsNextArchive = false;
        _failingArchive = address;
        _failsUntil = Clock::RealNow() + kArchiveOutage;
        NoteMishap();
    }
    return address == _failingArchive && Clock::RealNow() < _failsUntil;
}

bool Mishaps::Explain(const Text& logged) const {
    return Clock::RealNow() < _explainsUntil && !IsException(logged);
}

void Mishaps::Carry(const Ref<ProtocolBase>& request, const Deliver& deliver) {
    if (!ReplyOf(request.Type())) return deliver();
    const Deliver watched = [&] {
        if (request.As<C2M_ClientLogin>() || request.As<C2M_ClientReconnect>()) _hasLostReply = false;
        DeliverWatched(request.Type(), deliver);
    };
    const auto mishap = std::exchange(_next, {});
    mishap ? mishap(request, watched) : watched();
}

void Mishaps::DeliverWatched(const TypeInfo& request, const Deliver& deliver) {
    const auto before = WealthOf(_server.Player());
    deliver();
    if (std::ranges::equal(WealthOf(_server.Player()), before, std::greater_equal {})) return;

    const Array<Ref<ProtocolBase>> onItsWay = _line.OnItsWay();
    Spending& last = _lastSpending[&request];
    const bool isAwaited = Clock::RealNow() < last.At + NetworkExtension::DefaultTimeoutsSeconds;
    if (isAwaited && onItsWay.Contains(last.Reply)) _spentTwice.Add(request.Name);
    last = {onItsWay.IsEmpty() ? nullptr : onItsWay.Last(), Clock::RealNow()};
}

void Mishaps::NoteMishap() {
    _explainsUntil = Clock::RealNow() + kAftermath;
}

}  // namespace game
