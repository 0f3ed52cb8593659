#pragma once

#include "protocol/Message.h"
#include "settings/Prelude.h"

// What the test of all handlers and their fuzz target share.

namespace game::tests {

/// Every message that a server can send, by name.
const Array<const TypeInfo*>& ServerMessages();

/// Makes a message of any type, and asks at each field what to put there. `depth` counts the records around the field.
class MessageMaker {
public:
    virtual ~MessageMaker() = default;
    Ref<ProtocolBase> Make(const TypeInfo& message);

protected:
    virtual bool HasRecord(int depth) = 0;
    /// -1 for a null list.
    virtual int ListLength(int depth) = 0;
    virtual int64_t Number() = 0;
    virtual double Fraction() { return static_cast<double>(Number()); }
    virtual int64_t Member(const TypeInfo& enumeration, int depth) = 0;
    virtual Text Words() = 0;
    virtual DateTime Time() = 0;
    virtual Guid Id() = 0;

    /// The field that is being filled.
    std::string_view Field() const { return _field; }

private:
    std::string_view _field;

    void Fill(const TypeInfo& type, void* value, int depth);
};

void LoadSampleTables();
/// Hands the sample player's login to the handlers, in place of whatever the managers held.
void LogInAnew();
/// Runs the message's handler, as the network does. False without one.
bool Deliver(const Ref<ProtocolBase>& message);
/// Calls what windows would call, on all managers that look into their records or at the rows that these name.
void AskManagers();

/// Whether anybody but its message refers to the record.
inline bool IsHeld(const AnyRef& record) {
    return (static_cast<RecordHeader*>(record.Address()) - 1)->Refs > 1;
}

}  // namespace game::tests
