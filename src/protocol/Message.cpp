/*
 * Finds the reply type of a request through the type information of its direct base.
 */
#include "protocol/Message.h"

namespace protocol {

const TypeInfo* ReplyOf(const TypeInfo& request) {
    const TypeInfo* base = request.Base ? &request.Base() : nullptr;
    // M2CBack<T> stores the type of T in Element, so C2M_IAPFree gives M2C_IAPResult. Only one
    // level of base is examined.
    return base && base->Kind == TypeKind::Record && base->Element ? &base->Element() : nullptr;
}

}  // namespace protocol
