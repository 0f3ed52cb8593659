#pragma once

#include "engine/scene/Fields.h"

namespace engine {

/// A field that a template may leave empty. For a plain `Handle` it must have an object.
template <class T>
class OptionalHandle : public Handle<T> {
public:
    using Handle<T>::Handle;
    OptionalHandle(const Handle<T>& handle) : Handle<T>(handle) {}
};

inline constexpr std::string_view kOptionalHandle = "OptionalHandle";

}  // namespace engine

template <class T>
struct NX::Detail::DescriptionOf<engine::OptionalHandle<T>> {
    using H = engine::OptionalHandle<T>;
    static const TypeInfo& Type() {
        static constexpr engine::HandleType handle = DescriptionOf<engine::Handle<T>>::Describe();
        static constexpr TypeInfo type {.Name = engine::kOptionalHandle,
                                        .Kind = TypeKind::Custom,
                                        .Size = sizeof(H),
                                        .Align = alignof(H),
                                        .Ops = &Ops<H>,
                                        .Extra = &handle};
        return type;
    }
};
