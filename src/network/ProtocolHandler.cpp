#include "network/ProtocolHandler.h"

#include <unordered_map>

namespace game {

namespace {

// Made on first use, since the handlers in other files register before `main`.
std::unordered_map<const TypeInfo*, IProtocolHandler*>& Handlers() {
    static auto& handlers = *new std::unordered_map<const TypeInfo*, IProtocolHandler*>;
    return handlers;
}

}  // namespace

IProtocolHandler::IProtocolHandler(const TypeInfo& message) : _message(message) {
    if (!Handlers().emplace(&message, this).second) throw ArgumentError(Text(message.Name) + " has a handler already");
}

IProtocolHandler::IProtocolHandler(const TypeInfo& message, StandIn)
    : _message(message), _replaced(std::exchange(Handlers()[&message], this)) {}

IProtocolHandler::~IProtocolHandler() {
    Handlers().erase(&_message);
    if (_replaced) Handlers().emplace(&_message, _replaced);
}

IProtocolHandler* IProtocolHandler::Find(const TypeInfo& message) {
    auto found = Handlers().find(&message);
    return found == Handlers().end() ? nullptr : found->second;
}

}  // namespace game
