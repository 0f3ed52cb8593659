#include "libs/utilities/Errors.h"

namespace NX {

void ThrowNullReference() {
    throw NullReference();
}

void ThrowIndexOutOfRange() {
    throw IndexOutOfRange();
}

}  // namespace NX
