#pragma once

#include "libs/network/ProtocolBase.h"

// Descriptions of the catalogue's classes, for its source files. Nearly all have their wire name in one namespace; the others use
// MESSAGE_FIELDS, RECORD_FIELDS and ENUM_NAMES. The order of the fields is the order on the wire.

#define FIELDS(Class, ...) MESSAGE_FIELDS("GameCore.ProtocolHandler." #Class, Class, __VA_ARGS__)
#define ENUM_MEMBERS(Enum, ...) ENUM_NAMES("GameCore.ProtocolHandler." #Enum, Enum, __VA_ARGS__)
#define FLAG_MEMBERS(Enum, ...) FLAG_NAMES("GameCore.ProtocolHandler." #Enum, Enum, __VA_ARGS__)
#define NESTED_ENUM_MEMBERS(Class, Enum, ...) ENUM_NAMES("GameCore.ProtocolHandler." #Class "+" #Enum, Class::Enum, __VA_ARGS__)
#define NESTED_FLAG_MEMBERS(Class, Enum, ...) FLAG_NAMES("GameCore.ProtocolHandler." #Class "+" #Enum, Class::Enum, __VA_ARGS__)
