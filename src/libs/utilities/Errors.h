#pragma once

#include "libs/utilities/Text.h"

#include <exception>

namespace NX {

/// The root of every error that this program raises. `what()` is the message that a person reads.
class Error : public std::exception {
public:
    explicit Error(Text message) : _message(std::move(message)), _plain(_message.View()) {}

    const Text& Message() const noexcept { return _message; }
    const char* what() const noexcept override { return _plain.c_str(); }

private:
    Text _message;
    std::string _plain;
};

/// An argument that the operation cannot take. `Parameter` names it and may be empty.
class ArgumentError : public Error {
public:
    explicit ArgumentError(Text message, Text parameter = {}) : Error(std::move(message)), Parameter(std::move(parameter)) {}

    Text Parameter;
};

class ArgumentNull : public ArgumentError {
public:
    explicit ArgumentNull(Text parameter) : ArgumentError("Value cannot be null.", std::move(parameter)) {}
};

/// An argument whose type cannot be null always passes.
template <class T>
void ThrowIfNull(const T& argument, const char* parameter) {
    bool isNull = false;
    if constexpr (requires { argument.IsNull(); }) {
        isNull = argument.IsNull();
    } else if constexpr (requires { argument == nullptr; }) {
        isNull = argument == nullptr;
    }
    if (isNull) throw ArgumentNull(Text(parameter));
}

class ArgumentOutOfRange : public ArgumentError {
public:
    explicit ArgumentOutOfRange(Text parameter) : ArgumentError("Value is out of range.", std::move(parameter)) {}
};

class InvalidOperation : public Error {
    using Error::Error;
};

class NotSupported : public Error {
    using Error::Error;
};

/// A text or value that does not have the form that was asked for.
class FormatError : public Error {
    using Error::Error;
};

class OverflowError : public Error {
    using Error::Error;
};

/// A value whose type does not fit where it is to be stored.
class TypeMismatch : public Error {
    using Error::Error;
};

class KeyNotFound : public Error {
    using Error::Error;
};

class IoError : public Error {
    using Error::Error;
};

class NullReference : public Error {
public:
    NullReference() : Error("Object reference is null.") {}
};

class IndexOutOfRange : public Error {
public:
    IndexOutOfRange() : Error("Index is out of range.") {}
};

class EndOfData : public Error {
public:
    EndOfData() : Error("Unexpected end of stream") {}
};

// The hot paths call these, so that the code that builds an error stays out of them.
[[noreturn]] void ThrowNullReference();
[[noreturn]] void ThrowIndexOutOfRange();

}  // namespace NX
