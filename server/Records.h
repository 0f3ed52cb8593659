#pragma once

#include "protocol/Login.h"

namespace server {

using namespace NX;
using namespace protocol;

/// Everything that is stored of a player: the messages that a login sends, and records that only the server knows.
///
/// A copy is cheap: it shares each message with its original until `Get` asks for it. So a request works on a copy, which knows what has
/// changed, and a refusal just drops it.
class Records {
public:
    /// The records of an account that owns nothing.
    explicit Records(const Guid& account);
    /// The original must not change while the copy is in use.
    Records(const Records& original) : _records(original._records) {}
    Records& operator=(const Records& original);

    /// The message of this type that the login sends, to read and to change: `Get<M2C_LoadTower>()->Datas`.
    template <std::derived_from<ProtocolBase> T>
    Ref<T> Get() {
        return Ref<T>::From(Own(TypeOf<T>(), false));
    }
    /// The player's only record of this described type. It starts with its defaults, and is saved but not sent at login.
    template <class T>
    T& Kept() {
        return *Ref<T>::From(Own(TypeOf<T>(), true));
    }
    /// In the order in which a login sends them, its own reply first. Only to be read.
    std::vector<Ref<ProtocolBase>> Messages() const;

    /// A record that was changed, added or removed. `Before` and `After` are both null when a plain field of the message has changed.
    struct Change {
        AnyRef Before;  // null for a new record
        AnyRef After;   // null for one that is gone
        Ref<ProtocolBase> Message;
    };
    std::vector<Change> Changes() const;
    /// True also when only a kept record has changed.
    bool HasChanged() const;
    /// Clears times in the future that were stored while the machine's clock was wrong. Until they have passed, no reset would come.
    void ForgetTimesAhead(DateTime now);
    /// The record of a type of which a player has exactly one, like `CoinData`; null for other types. Only to be read.
    AnyRef FindSingle(const TypeInfo& type) const;

    Bytes Save() const;
    /// False when a record can't be read. That is logged, and the present record stays.
    bool Load(std::span<const uint8_t> file);

private:
    struct Owned {
        size_t Index;
        AnyRef Original;
        AnyRef AtFirst;  // its lists hold our copies, in the order of the originals
    };
    std::vector<AnyRef> _records;  // the messages, then what is kept
    std::vector<Owned> _owned;

    size_t IndexOf(const TypeInfo& type) const;
    AnyRef Own(const TypeInfo& type, bool isKept);
};

/// Calls `visit` with each reference in a record, at any depth. If `visit` replaces a reference, the search goes on in the new record.
void ForEachRef(const AnyRef& record, const std::function<void(AnyRef& ref)>& visit);

inline void* PlaceOf(const FieldInfo& field, const AnyRef& record) {
    return static_cast<char*>(record.Address()) + field.Offset;
}
inline AnyRef& RefAt(const FieldInfo& field, const AnyRef& record) {
    return *static_cast<AnyRef*>(PlaceOf(field, record));
}
inline bool IsListOfRecords(const TypeInfo& type) {
    return type.Kind == TypeKind::Array && type.Element().Kind == TypeKind::Ref;
}
/// For a field that is a list of records.
inline std::span<AnyRef> ListAt(const FieldInfo& field, const AnyRef& record) {
    Items items = field.Type().Ops->View(PlaceOf(field, record));
    return {static_cast<AnyRef*>(items.First), items.Count};
}

/// True for a time that only a wrong clock can have stored. The calendar's last moment means "never".
inline bool IsFromTheFuture(DateTime stored, DateTime now) {
    return stored > now.AddDays(1) && stored.Ticks < DateTime::MaxTicks;
}

}  // namespace server
