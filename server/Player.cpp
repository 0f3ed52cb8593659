#include "server/Player.h"

#include "libs/serialization/Reflections.h"

namespace server {

namespace {

void* PlaceOf(const FieldInfo& field, const AnyRef& record) {
    return static_cast<char*>(record.Address()) + field.Offset;
}

/// The messages that a login sends: the server says them unasked, and their names begin so.
std::vector<const TypeInfo*> LoadMessages() {
    std::vector<const TypeInfo*> found;
    std::vector<const TypeInfo*> replies;
    for (const TypeInfo* type : AllTypes()) {
        if (type->IsA(TypeOf<ProtocolBase>()) && type->Name.starts_with("GameCore.ProtocolHandler.M2C_Load")) found.push_back(type);
        if (const TypeInfo* reply = ReplyOf(*type)) replies.push_back(reply);
    }
    std::erase_if(found, [&](const TypeInfo* type) { return std::ranges::find(replies, type) != replies.end(); });
    std::ranges::sort(found, {}, &TypeInfo::Name);
    return found;
}

/// With a record in each place for a single one. Lists stay empty.
Ref<ProtocolBase> MakeLoadMessage(const TypeInfo& type, const Guid& account) {
    AnyRef message = AnyRef::Make(type);
    for (const FieldInfo& field : type.Fields) {
        if (field.Type().Kind != TypeKind::Ref) continue;
        AnyRef record = AnyRef::Make(field.Type().Element());
        const FieldInfo* owner = record.Type().FindField("AccountId");
        if (owner) *static_cast<Guid*>(PlaceOf(*owner, record)) = account;
        *static_cast<AnyRef*>(PlaceOf(field, message)) = record;
    }
    return Ref<ProtocolBase>::From(message);
}

}  // namespace

Player::Player() {
    auto account = New<AccountData>({.UniqueId = Guid::NewGuid(), .Level = 1});
    _messages.push_back(New<M2C_ClientLogin>({.Result = ClientLoginResult::SuccessNew, .Data = account}));
    for (const TypeInfo* type : LoadMessages()) _messages.push_back(MakeLoadMessage(*type, account->UniqueId));
}

const Ref<ProtocolBase>& Player::Find(const TypeInfo& type) const {
    for (const auto& message : _messages) {
        if (&message.Type() == &type) return message;
    }
    throw KeyNotFound(Text(type.Name) + " is not sent at login.");
}

void Player::Set(const Ref<ProtocolBase>& message) {
    const_cast<Ref<ProtocolBase>&>(Find(message.Type())) = message;
}

}  // namespace server
