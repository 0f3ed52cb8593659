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
    /// `number` picks one of the codes that refuse it, and begins again after the last.
    void Refuse(uint32_t number);

    /// No new connection can be made for `seconds`.
    void DropConnection(double seconds);
    /// The next `times` logins or resumes lose the connection among the player's records.
    void BreakRecords(int times) { _recordsToBreak = times; }
    /// Takes half of the money and of each item, as if spent on another device.
    void ChargePlayer();
    /// Empties the cache of archives. After `spared` more downloads, that of the next archive fails for some seconds.
    void FailArchive(int spared);
    /// To be called before the clock leaps by `seconds`: all that is under way then times out.
    void NoteLeap(double seconds);
    /// Whether this download has to fail. The web server asks once for each.
    bool Fails(const Text& address);

    /// Whether a recent mishap explains this line of the log. Nothing explains an exception.
    bool Explain(const Text& logged) const;
    const Array<Text>& FailedArchives() const { return _failedArchives; }
    /// Since the last login or resume, so the client may lack some records.
    bool HasLostReply() const { return _hasLostReply; }
    /// The requests that took something from the player again before the first reply had come, or without a press in between.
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
