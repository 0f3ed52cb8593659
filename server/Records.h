#pragma once

#include "protocol/Login.h"

namespace server {

using namespace NX;
using namespace protocol;

/// Everything that is stored of a player: the very messages that load it at login, and what only the server knows.
///
/// A copy is cheap. It shares all with its original, and takes a message of its own when `Get` first hands it out. So a request works on
/// a copy, which knows what has changed, and a refusal just drops it.
class Records {
public:
    /// Of an account without possessions.
    explicit Records(const Guid& account);
    /// The original must not change while the copy is in use.
    Records(const Records& original) : _records(original._records) {}
    Records& operator=(const Records& original);

    /// The message of this type that the login sends, to read and to change: `Get<M2C_LoadTower>()->Datas`.
    template <std::derived_from<ProtocolBase> T>
    Ref<T> Get() {
        return Ref<T>::From(Own(TypeOf<T>(), false));
    }
    /// The one record of this described type that is saved with the player and sent by no login. It starts with its defaults.
    template <class T>
    T& Kept() {
        return *Ref<T>::From(Own(TypeOf<T>(), true));
    }
    /// In the order in which a login sends them, its own reply first. Only to be read.
    std::vector<Ref<ProtocolBase>> Messages() const;

    /// A record of a message that differs from the original's. Both sides are null where a plain field of the message does.
    struct Change {
        AnyRef Before;  // null: it is new
        AnyRef After;   // null: it is gone
        Ref<ProtocolBase> Message;
    };
    std::vector<Change> Changes() const;
    /// Also when only a kept record has.
    bool HasChanged() const;
    /// Clears the times that lie ahead, noted while the clock of the machine stood wrong: no reset would come until they have passed.
    void ForgetTimesAhead(DateTime now);
    /// The record of a type of which a player has exactly one, like `CoinData`; null for other types. Only to be read.
    AnyRef FindSingle(const TypeInfo& type) const;

    Bytes Save() const;
    /// What cannot be read is logged and stays as it is; false when there was any.
    bool Load(std::span<const uint8_t> file);

private:
    struct Owned {
        size_t Index;
        AnyRef Original;
        AnyRef AtFirst;  // its lists name our records in the order of those of `Original`
    };
    std::vector<AnyRef> _records;  // the messages, then what is kept
    std::vector<Owned> _owned;

    size_t IndexOf(const TypeInfo& type) const;
    AnyRef Own(const TypeInfo& type, bool isKept);
};

/// Calls `visit` with each reference in a record, at any depth, before it looks into the record that this names.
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

/// Whether a time can only be of a clock that stood ahead. The calendar's last moment means "never".
inline bool IsFromTheFuture(DateTime stored, DateTime now) {
    return stored > now.AddDays(1) && stored.Ticks < DateTime::MaxTicks;
}

}  // namespace server
