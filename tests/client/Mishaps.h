#pragma once

#include "tests/client/ServerLine.h"

namespace game {

/// Makes things go wrong between the client and its servers, and notes when the player pays twice.
class Mishaps {
public:
    Mishaps(ServerLine& line, server::GameServer& server);
    Mishaps(const Mishaps&) = delete;

    // These befall the next request that has a reply. A delay can come on top of one of the others.

    void DelayReply(double seconds);
    void LoseReply();
    void LoseRequest();
    /// `number` picks one of the reply's codes, and begins again after the last. A request that can't be refused is delivered.
    void Refuse(uint32_t number);

    /// No new connection can be made for `seconds`.
    void DropConnection(double seconds);
    /// At each of the next `times` logins or resumes, the connection ends in the middle of the player's records.
    void BreakRecords(int times) { _recordsToBreak = times; }
    /// Takes half of the money and of each item, as if it had been spent on another device.
    void ChargePlayer();
    /// Empties the cache of archives. After `spared` more downloads, that of the next archive fails for some seconds.
    void FailArchive(int spared);
    /// Must be called before the clock leaps by `seconds`, since all that is under way then times out.
    void NoteLeap(double seconds);
    /// Whether this download has to fail. The web server asks once for each.
    bool Fails(const Text& address);

    /// True when a recent mishap explains why the client has logged this. Nothing explains an exception.
    bool Explain(const Text& logged) const;
    const Array<Text>& FailedArchives() const { return _failedArchives; }
    /// True when a reply was lost since the last login or resume. The client may then lack some records.
    bool HasLostReply() const { return _hasLostReply; }
    /// The types of the requests that took something from the player twice: again before the first reply had come, or without a press in
    /// between.
    Array<Text> TakeSpentTwice() { return std::exchange(_spentTwice, {}); }

private:
    using Deliver = std::function<void()>;
    enum class Cause : uint8_t { Line, Refusal, Archive };
    struct Spending {
        Ref<ProtocolBase> Reply;
        double At;
        uint64_t Frame;
    };

    ServerLine& _line;
    server::GameServer& _server;
    std::function<void(const Ref<ProtocolBase>& request, const Deliver& deliver)> _next;
    bool _hasLostReply = false;
    int _archivesToFailure = 0, _recordsToBreak = 0;
    Text _failingArchive;
    double _nextDelay = 0, _failsUntil = 0;
    std::map<Cause, double> _explainsUntil;
    std::map<const TypeInfo*, Spending> _lastSpending;
    Array<Text> _failedArchives, _spentTwice;

    void Carry(const Ref<ProtocolBase>& request, const Deliver& deliver);
    void DeliverWatched(const TypeInfo& request, const Deliver& deliver);
    void NoteMishap(Cause cause);
};

}  // namespace game
