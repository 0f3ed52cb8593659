#include "libs/utilities/Errors.h"

#include "libs/utilities/Calls.h"

namespace NX {

static thread_local Calls lastMisuse;

const Calls& Calls::OfLastMisuse() {
    return lastMisuse;
}

void ThrowNullReference() {
    lastMisuse = Calls::Now();
    throw NullReference();
}

void ThrowIndexOutOfRange() {
    lastMisuse = Calls::Now();
    throw IndexOutOfRange();
}

}  // namespace NX
