#pragma once

#include "tests/client/ServerLine.h"

namespace game {

/// Makes things go wrong between the client and its servers, and watches over what is spent.
class Mishaps {
public:
    Mishaps(ServerLine& line, server::GameServer& server);
    Mishaps(const Mishaps&) = delete;

    // Each befalls the next request that has a reply. A delay comes on top of the others.

    void DelayReply(double seconds);
    void LoseReply();
    void LoseRequest();
    /// With one of its codes; the number counts round and round through them.
    void Refuse(uint32_t number);

    /// No new one can be made for so long.
    void DropConnection(double seconds);
    /// The connection ends among the records of the next login or resume, and of as many in a row.
    void BreakRecords(int times) { _recordsToBreak = times; }
    /// Half of the money and of each item is spent elsewhere.
    void ChargePlayer();
    /// After so many, the next archive that is needed is neither on the device nor to be fetched, for some seconds.
    void FailArchive(int spared);
    /// Before the clock leaps, by which all that is under way times out.
    void NoteLeap(double seconds);
    /// For the web server.
    bool Fails(const Text& address);

    /// Whether a mishap of late gives the client reason to log this. None does for an exception.
    bool Explain(const Text& logged) const;
    const Array<Text>& FailedArchives() const { return _failedArchives; }
    /// Since the last login or resume, so that the client cannot know all its records.
    bool HasLostReply() const { return _hasLostReply; }
    /// The requests that took something from the player as their like had just done: before its reply had come, or without a press since.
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
