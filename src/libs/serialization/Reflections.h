#pragma once

#include "libs/utilities/Ref.h"

namespace NX::Serialization::Reflections {

/// The text that stands for a type in type codes and debug texts: "GameCore.Heros.HeroKind", "System.Int32[]", "System.Guid?".
Text FullName(const TypeInfo& type);

/// The code that stands before every value of a type: a hash of its full name and of the names and types of its fields, and in
/// the two lowest bits the number of array levels. Peers with another field list therefore have another code.
uint32_t HashTypeCode(const TypeInfo& type);

/// The fields in the order of the wire: the type's own, then those of its bases.
std::vector<const FieldInfo*> GetSerializableFields(const TypeInfo& type);

/// The debug text of an object, shaped like JSON but without escapes. Texts in the fields named `secrets` show as "***".
Text DumpObject(const AnyRef& object, std::span<const std::string_view> secrets = {});

}  // namespace NX::Serialization::Reflections
