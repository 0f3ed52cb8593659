/*
 * Plays faults of the line, the server and the archives on a client, and judges how it copes. The
 * constructor takes over the line's carrier, so requests pass through Carry, where a mishap set
 * beforehand strikes the next one that has a reply. Deliveries are watched for spending that
 * repeats without a press or before the earlier reply has come. Each mishap also notes until when
 * it may account for errors in the log, and Explain consults these times.
 */
#include "tests/client/Mishaps.h"

#include "engine/assets/ArchiveCache.h"
#include "engine/http/Http.h"
#include "engine/input/Keys.h"
#include "engine/scene/Frame.h"
#include "engine/time/Clock.h"
#include "network/NetworkExtension.h"
#include "protocol/Battles.h"
#include "server/GameServer.h"

namespace game {

namespace {

constexpr double kAftermath = 45;  // seconds in which time-outs and retries come to their end
constexpr double kArchiveOutage = 5;

/// The last frame in which a finger was on the screen or a key went down.
uint64_t lastPressFrame = 0;

// A finger that stays down counts in each frame, not only in the one in which it touched.
void NotePress() {
    if (!Touches().empty() || Keys::AnyWentDown()) lastPressFrame = Clock::FrameCount();
}
const StepRegistrar pressWatch {Step::Input, &NotePress, 100};

/// Money, points, items, stamina.
std::array<int64_t, 4> WealthOf(server::Player& player) {
    // Amounts are summed over all stacks, so an exchange of one item for another is not seen as a
    // loss.
    int64_t items = 0;
    for (const Ref<ItemData>& stack : player.Items()) items += stack->Amount;
    return {player.Coins().Money, int64_t {player.Coins().FreePoint} + player.ChargePoints(), items, player.AP()};
}

/// `Guard` writes "Class.Call: why"; the path of an asset that cannot be made is no class.
bool IsException(const Text& logged) {
    // "TeamWnd.OnFrame: Unknow Result" has the head "TeamWnd.OnFrame", with a dot and no space or
    // slash, and counts as an exception. "M2C_Rename, Unknow Result = 7" has no ": ", so its head
    // is the whole text and it does not.
    const std::string_view head = logged.View().substr(0, logged.View().find(": "));
    return head.size() < logged.View().size() && head.find_first_of(" /") == head.npos && head.find('.') != head.npos;
}

}  // namespace

Mishaps::Mishaps(ServerLine& line, server::GameServer& server) : _line(line), _server(server) {
    // The carrier keeps this pointer, so the object must stay in place for as long as the line
    // carries requests.
    line.Carrier = [this](const Ref<ProtocolBase>& request, const Deliver& deliver) { Carry(request, deliver); };
}

void Mishaps::DelayReply(double seconds) {
    _nextDelay = std::max(_nextDelay, seconds);
}

void Mishaps::LoseReply() {
    _next = [this](const Ref<ProtocolBase>&, const Deliver& deliver) {
        // The server does act on the request. Replies that were on their way before it are kept,
        // and only those that it caused are lost.
        const uint32_t earlier = _line.OnItsWay().Count();
        deliver();
        _line.LoseAllBut(earlier);
        _hasLostReply = true;
        NoteMishap(Cause::Line);
    };
}

void Mishaps::LoseRequest() {
    // Without a call of deliver the server does not learn of the request.
    _next = [this](const Ref<ProtocolBase>&, const Deliver&) { NoteMishap(Cause::Line); };
}

void Mishaps::Refuse(uint32_t number) {
    _next = [this, number](const Ref<ProtocolBase>& request, const Deliver& deliver) {
        // The number wraps around: with three refusals, 7 picks the one at index 1. A request that
        // cannot be refused is delivered as usual, and no mishap is noted.
        const Array<Ref<ProtocolBase>> refusals = server::MakeAllRefusals(request.Type());
        if (refusals.IsEmpty()) return deliver();
        _server.Send(refusals[number % refusals.Count()]);
        NoteMishap(Cause::Refusal);
    };
}

void Mishaps::DropConnection(double seconds) {
    _line.StayDown(seconds);
    // Has to be read before the next line empties the way.
    _hasLostReply |= !_line.OnItsWay().IsEmpty();
    _line.LoseAllBut(0);
    _server.CutConnections();
    NoteMishap(Cause::Line);
}

void Mishaps::ChargePlayer() {
    const uint32_t told = _server.Change([](server::Player& player) {
        player.Coins().Money /= 2;
        // The added one keeps a stack from reaching zero: 10 becomes 6, and 1 stays 1.
        for (const Ref<ItemData>& stack : player.Items()) stack->Amount = stack->Amount / 2 + 1;
    });
    _hasLostReply |= told == 0;  // then the client does not know of it
}

void Mishaps::FailArchive(int spared) {
    // Archives in the cache would not be requested again, and then none could fail. With spared =
    // 2 the counter starts at 3, so the third archive asked for is the one that fails.
    ArchiveCache::Clear();
    _archivesToFailure = spared + 1;
}

void Mishaps::NoteLeap(double seconds) {
    // Moves the existing ends along with the clock, so that the leap does not use them up. The
    // line's own end is set afterwards, or the seconds would be added to it twice.
    for (auto& [cause, until] : _explainsUntil) until += seconds;
    _explainsUntil[Cause::Line] = Clock::RealNow() + seconds + kAftermath;
}

bool Mishaps::Fails(const Text& address) {
    // The counter falls only for addresses of archives, and at zero it is switched off. The
    // address that brought it there keeps failing for the length of the outage, so quick retries
    // fail too.
    if (_archivesToFailure > 0 && address.Contains("/assets-") && --_archivesToFailure == 0) {
        _failingArchive = address;
        const std::string_view path = address.View().substr(0, address.View().find('?'));
        _failedArchives.Add(Url::Decode(path.substr(path.rfind('/') + 1)));
        _failsUntil = Clock::RealNow() + kArchiveOutage;
        NoteMishap(Cause::Archive);
    }
    return address == _failingArchive && Clock::RealNow() < _failsUntil;
}

bool Mishaps::Explain(const Text& logged) const {
    static constexpr std::pair<Cause, std::string_view> kWords[] {
        {Cause::Line, "ClientLoginTimeOut"},
        {Cause::Refusal, "Unknow Result"},
        {Cause::Archive, "There is no "},
        {Cause::Archive, "there is no "},
        {Cause::Archive, "The battle cannot open: no "},
        {Cause::Archive, "Failed downloading bundle"},
        // A template lacks a piece of another archive.
        {Cause::Archive, "no object has its name"},
        {Cause::Archive, "the object of that name is none"},
    };
    // An exception is not excused by any mishap. Other texts need both a known phrase and a mishap
    // of the matching cause that has not yet expired.
    return !IsException(logged) && std::ranges::any_of(kWords, [&](const auto& entry) {
        const auto until = _explainsUntil.find(entry.first);
        return until != _explainsUntil.end() && Clock::RealNow() < until->second && logged.Contains(entry.second);
    });
}

void Mishaps::Carry(const Ref<ProtocolBase>& request, const Deliver& deliver) {
    // Messages without a reply pass untouched and do not use up the mishap that is waiting.
    if (!ReplyOf(request.Type())) return deliver();
    // Captures by reference, so it may only be called before Carry returns. A login or reconnect
    // clears the mark of a lost reply before it is delivered, so a mishap that loses its own reply
    // can set it again.
    const Deliver watched = [&] {
        if (request.As<C2M_ClientLogin>() || request.As<C2M_ClientReconnect>()) _hasLostReply = false;
        DeliverWatched(request.Type(), deliver);
    };
    // Breaks off the records that follow a login: the first five messages on their way are kept
    // and the connection is cut. A mishap or delay that is waiting stays for a later request.
    if (_recordsToBreak > 0 && (request.As<C2M_ClientLogin>() || request.As<C2M_ClientReconnect>())) {
        constexpr uint32_t kLeft = 5;
        --_recordsToBreak;
        deliver();
        _line.LoseAllBut(kLeft);
        _server.CutConnections();
        return NoteMishap(Cause::Line);
    }
    // Taken out before it runs, so that it strikes one request only.
    const auto mishap = std::exchange(_next, {});
    if (mishap) {
        mishap(request, watched);
    } else {
        watched();
    }
    const double delay = std::exchange(_nextDelay, 0);
    if (delay > 0) _line.HoldBack(delay);
    // A shorter delay should go unnoticed by the client, so it excuses no errors.
    if (delay >= RequestOptions::DefaultTimeoutsSeconds) NoteMishap(Cause::Line);
}

void Mishaps::DeliverWatched(const TypeInfo& request, const Deliver& deliver) {
    const auto before = WealthOf(_server.Player());
    deliver();
    // Spent means that at least one of the four values fell, whatever the others gained: from
    // {100, 5, 3, 10} to {90, 5, 4, 10} counts, because 90 is below 100.
    const bool hasSpent = !std::ranges::equal(WealthOf(_server.Player()), before, std::greater_equal {});
    if (!hasSpent) return;

    const Array<Ref<ProtocolBase>> onItsWay = _line.OnItsWay();
    Spending& last = _lastSpending[&request];
    const bool isAwaited = Clock::RealNow() < last.At + RequestOptions::DefaultTimeoutsSeconds;
    NotePress();  // a press sends its request before `pressWatch` has run
    // Battles that are repeated automatically follow each other without a press.
    const bool isUnasked = last.Reply && last.Frame >= lastPressFrame && &request != &TypeOf<C2M_CreateBattle>();
    // Either no press came after the frame of the last spending by the same type of request, or
    // its reply is still on its way within the time-out. A first spending has no earlier reply and
    // passes as asked for.
    if (isUnasked || (isAwaited && onItsWay.Contains(last.Reply))) _spentTwice.Add(request.Name);
    last = {onItsWay.IsEmpty() ? nullptr : onItsWay.Last(), Clock::RealNow(), Clock::FrameCount()};
}

void Mishaps::NoteMishap(Cause cause) {
    _explainsUntil[cause] = Clock::RealNow() + kAftermath;
}

}  // namespace game
