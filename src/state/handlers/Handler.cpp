#include "state/handlers/Handler.h"

#include "protocol/records/Equips.h"

namespace game {

namespace {

/// True for enchantments, whose place in the list is their slot.
bool HasFixedPlaces(const TypeInfo& list) {
    return &list.Element().Element() == &TypeOf<EquipEnchantData>();
}

void DropNullsInList(const TypeInfo& list, void* value) {
    const Items items = list.Ops->View(value);
    const std::span entries {static_cast<AnyRef*>(items.First), items.Count};
    for (const AnyRef& entry : entries) Detail::DropNulls(entry);
    if (HasFixedPlaces(list) || std::ranges::all_of(entries, &AnyRef::operator bool)) return;
    std::vector<AnyRef> kept;
    std::ranges::copy_if(entries, std::back_inserter(kept), &AnyRef::operator bool);
    const Items renewed = list.Ops->Renew(value, std::ssize(kept));
    std::ranges::copy(kept, static_cast<AnyRef*>(renewed.First));
}

void DropNullsIn(const TypeInfo& type, void* value) {
    if (type.Kind == TypeKind::Ref) {
        Detail::DropNulls(*static_cast<AnyRef*>(value));
    } else if (type.Kind == TypeKind::Record) {
        if (type.Base) DropNullsIn(type.Base(), value);
        for (const FieldInfo& field : type.Fields) DropNullsIn(field.Type(), static_cast<char*>(value) + field.Offset);
    } else if (type.Kind == TypeKind::Array && type.Element().Kind == TypeKind::Ref) {
        DropNullsInList(type, value);
    }
}

}  // namespace

void Detail::DropNulls(const AnyRef& message) {
    if (message) DropNullsIn(message.Type(), message.Address());
}

}  // namespace game
