#pragma once

#include "libs/utilities/Types.h"

namespace server {

/// Why a request is refused: one of the result codes of its reply. When it is thrown, all that the rule has done is undone, and the reply
/// holds nothing but the code.
struct Refusal : std::exception {
    const NX::TypeInfo* Type;
    int64_t Code;

    template <class E>
        requires std::is_enum_v<E>
    Refusal(E code) : Type(&NX::TypeOf<E>()), Code(static_cast<int64_t>(code)) {}

    const char* what() const noexcept override {
        const NX::MemberInfo* member = Type->FindMember(Code);
        return member ? member->Name.data() : "refused";
    }
};

[[noreturn]] inline void Refuse(Refusal why) {
    throw why;
}

/// Refuses when `found` is false or null, else returns it:
/// `Row<ShopSetting> shop = Require(player.Tables.Shop.Find(request.ShopId), ShopXmlNull);`
template <class T>
T Require(T found, Refusal otherwise) {
    if (!found) Refuse(otherwise);
    return found;
}

/// Refuses with the result of a check, unless that is `Success`.
template <class E>
void RequireSuccess(E result) {
    if (result != E::Success) Refuse(result);
}

}  // namespace server
