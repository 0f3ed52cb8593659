#include "server/Records.h"

#include "libs/serialization/ObjectSerializer.h"
#include "libs/utilities/Logger.h"
#include "protocol/Raids.h"
#include "protocol/records/Temples.h"

namespace server {

namespace {

/// The messages that a login sends after its reply: all whose names begin with `M2C_Load`, unless they answer a request.
const std::vector<const TypeInfo*>& LoadMessages() {
    static const auto messages = [] {
        std::vector<const TypeInfo*> found, replies;
        for (const TypeInfo* type : AllTypes()) {
            if (type->IsA(TypeOf<ProtocolBase>()) && type->Name.starts_with("GameCore.ProtocolHandler.M2C_Load")) found.push_back(type);
            if (const TypeInfo* reply = ReplyOf(*type)) replies.push_back(reply);
        }
        std::erase_if(found, [&](const TypeInfo* type) { return std::ranges::find(replies, type) != replies.end(); });
        std::erase(found, &TypeOf<M2C_LoadRaidContribution>());  // no client handles it
        std::ranges::sort(found, {}, &TypeInfo::Name);
        return found;
    }();
    return messages;
}

size_t MessageCount() {
    return 1 + LoadMessages().size();
}

/// A message whose single records have their defaults and the account's id, and whose lists are empty.
AnyRef MakeLoadMessage(const TypeInfo& type, const Guid& account) {
    AnyRef message = AnyRef::Make(type);
    for (const FieldInfo& field : type.Fields) {
        if (field.Type().Kind != TypeKind::Ref) continue;
        AnyRef& record = RefAt(field, message);
        record = AnyRef::Make(field.Type().Element());
        const FieldInfo* owner = record.Type().FindField("AccountId");
        if (!owner) owner = record.Type().FindField("UniqueId");
        if (owner) *static_cast<Guid*>(PlaceOf(*owner, record)) = account;
    }
    return message;
}

void ForEachRef(const TypeInfo& type, void* value, const std::function<void(AnyRef&)>& visit) {
    char* bytes = static_cast<char*>(value);
    if (type.Kind == TypeKind::Ref) {
        AnyRef& ref = *static_cast<AnyRef*>(value);
        if (!ref) return;
        visit(ref);
        ForEachRef(ref.Type(), ref.Address(), visit);
    } else if (type.Kind == TypeKind::Record) {
        for (const FieldInfo& field : type.Fields) ForEachRef(field.Type(), bytes + field.Offset, visit);
        if (type.Base) ForEachRef(type.Base(), value, visit);
    } else if (type.Kind == TypeKind::Array || type.Kind == TypeKind::Optional) {
        Items items = type.Ops->View(value);
        for (size_t i = 0; i < items.Count; ++i)
            ForEachRef(type.Element(), static_cast<char*>(items.First) + i * type.Element().Size, visit);
    }
}

AnyRef ShallowCopy(const AnyRef& record) {
    AnyRef copy = AnyRef::Make(record.Type());
    record.Type().Ops->Assign(copy.Address(), record.Address());
    return copy;
}

AnyRef DeepCopy(const AnyRef& record) {
    AnyRef copy = ShallowCopy(record);
    server::ForEachRef(copy, [](AnyRef& ref) { ref = ShallowCopy(ref); });
    return copy;
}

const Serialization::ObjectSerializer& Serializer() {
    static const Serialization::ObjectSerializer serializer;
    return serializer;
}

bool IsSame(const AnyRef& a, const AnyRef& b) {
    return a == b || (a && b && Serializer().Serialize(a) == Serializer().Serialize(b));
}

/// The message without its records.
AnyRef PlainFieldsOf(const AnyRef& message) {
    AnyRef plain = ShallowCopy(message);
    for (const FieldInfo& field : message.Type().Fields) {
        if (field.Type().Kind == TypeKind::Ref) RefAt(field, plain) = nullptr;
        if (IsListOfRecords(field.Type())) field.Type().Ops->Renew(PlaceOf(field, plain), 0);
    }
    return plain;
}

/// True for a time after which the player waits for something, like the next reset. Other times only say that something has happened, or
/// are meant to lie ahead.
bool BarsThePlayer(const TypeInfo& record, const FieldInfo& field) {
    if (&record == &TypeOf<TempleData>()) return false;  // its `ResetTime` is meant to lie ahead
    constexpr std::string_view kOthers[] {"RefreshTime",    "ResetTime",     "DailyMaxDmgTime", "GuildLeaveTime", "GuildLimitTime",
                                          "NextRenameTime", "LoginGiftTime", "HelpedAt",        "ForgottenAt"};
    return &field.Type() == &TypeOf<DateTime>() &&
           (field.Name.ends_with("UpdateTime") || std::ranges::find(kOthers, field.Name) != std::end(kOthers));
}

/// The times in a record, at any depth, that make the player wait because a wrong clock has stored them.
std::vector<DateTime*> TimesAhead(AnyRef record, DateTime now) {
    std::vector<DateTime*> found;
    const auto look = [&](AnyRef& one) {
        for (const FieldInfo& field : one.Type().Fields) {
            if (!BarsThePlayer(one.Type(), field)) continue;
            auto* time = static_cast<DateTime*>(PlaceOf(field, one));
            if (IsFromTheFuture(*time, now)) found.push_back(time);
        }
    };
    look(record);
    server::ForEachRef(record, look);
    return found;
}

}  // namespace

void ForEachRef(const AnyRef& record, const std::function<void(AnyRef&)>& visit) {
    ForEachRef(record.Type(), record.Address(), visit);
}

Records::Records(const Guid& account) {
    _records.push_back(New<M2C_ClientLogin>({.Data = New<AccountData>({.UniqueId = account, .Level = 1})}));
    for (const TypeInfo* type : LoadMessages()) _records.push_back(MakeLoadMessage(*type, account));
}

Records& Records::operator=(const Records& original) {
    _records = original._records;
    _owned.clear();
    return *this;
}

size_t Records::IndexOf(const TypeInfo& type) const {
    size_t index = 0;
    while (index < _records.size() && &_records[index].Type() != &type) ++index;
    return index;
}

AnyRef Records::Own(const TypeInfo& type, bool isKept) {
    const size_t index = IndexOf(type);
    if (isKept != (index >= MessageCount()))
        throw KeyNotFound(Text(type.Name) + (isKept ? " is sent at login." : " is not sent at login."));
    if (index == _records.size()) _records.push_back(AnyRef::Make(type));
    if (std::ranges::find(_owned, index, &Owned::Index) == _owned.end()) {
        const AnyRef original = _records[index];
        _records[index] = DeepCopy(original);
        _owned.push_back({index, original, ShallowCopy(_records[index])});
    }
    return _records[index];
}

std::vector<Ref<ProtocolBase>> Records::Messages() const {
    std::vector<Ref<ProtocolBase>> messages;
    for (size_t i = 0; i < MessageCount(); ++i) messages.push_back(Ref<ProtocolBase>::From(_records[i]));
    return messages;
}

std::vector<Records::Change> Records::Changes() const {
    std::vector<Change> changes;
    for (const auto& [index, original, atFirst] : _owned) {
        if (index >= MessageCount()) continue;
        const auto message = Ref<ProtocolBase>::From(_records[index]);
        auto compare = [&](const AnyRef& before, const AnyRef& after) {
            if (!IsSame(before, after)) changes.push_back({before, after, message});
        };
        if (!IsSame(PlainFieldsOf(original), PlainFieldsOf(message))) changes.push_back({.Message = message});
        for (const FieldInfo& field : message.Type().Fields) {
            if (field.Type().Kind == TypeKind::Ref) compare(RefAt(field, original), RefAt(field, message));
            if (!IsListOfRecords(field.Type())) continue;
            const std::span<AnyRef> originals = ListAt(field, original), copies = ListAt(field, atFirst);
            std::unordered_map<void*, AnyRef> origins;  // by our copies
            for (size_t i = 0; i < copies.size(); ++i) origins[copies[i].Address()] = originals[i];
            for (const AnyRef& record : ListAt(field, message)) {
                AnyRef& origin = origins[record.Address()];
                compare(origin, record);
                origin = nullptr;
            }
            for (const AnyRef& copy : copies) compare(origins[copy.Address()], nullptr);  // those that are gone
        }
    }
    return changes;
}

bool Records::HasChanged() const {
    return std::ranges::any_of(_owned, [&](const Owned& owned) { return !IsSame(owned.Original, _records[owned.Index]); });
}

void Records::ForgetTimesAhead(DateTime now) {
    for (size_t i = 0; i < _records.size(); ++i) {
        if (TimesAhead(_records[i], now).empty()) continue;
        for (DateTime* time : TimesAhead(Own(_records[i].Type(), i >= MessageCount()), now)) *time = {};
    }
}

AnyRef Records::FindSingle(const TypeInfo& type) const {
    for (size_t i = 0; i < MessageCount(); ++i) {
        for (const FieldInfo& field : _records[i].Type().Fields) {
            if (field.Type().Kind == TypeKind::Ref && &field.Type().Element() == &type) return RefAt(field, _records[i]);
        }
    }
    return nullptr;
}

// In the file each record follows its length. If the class of one has changed since, the others can still be read.

Bytes Records::Save() const {
    Serialization::Writer file;
    for (const AnyRef& record : _records) {
        const Bytes bytes = Serializer().Serialize(record);
        file.Write(bytes.Count());
        file.WriteBytes(bytes.begin(), bytes.Count());
    }
    return file.ToBytes();
}

bool Records::Load(std::span<const uint8_t> file) {
    _owned.clear();
    bool isWhole = true;
    while (file.size() > sizeof(uint32_t)) {
        uint32_t length = 0;
        std::memcpy(&length, file.data(), sizeof length);
        const auto bytes = file.subspan(sizeof length, std::min<size_t>(length, file.size() - sizeof length));
        file = file.subspan(sizeof length + bytes.size());
        try {
            AnyRef record = Serializer().Deserialize(bytes);
            const size_t index = IndexOf(record.Type());
            _records.resize(std::max(_records.size(), index + 1));
            _records[index] = record;
        } catch (const Error& error) {
            Logger::Instance().Warning("The saved player has a record that cannot be read: {0}", error.Message());
            isWhole = false;
        }
    }
    return isWhole;
}

}  // namespace server
