#pragma once

#include "engine/Event.h"
#include "engine/Geometry.h"
#include "engine/scene/Handle.h"

namespace engine {

struct ComponentInfo;

/// What `TypeInfo::Extra` points to in every type of kind `Custom` of this layer.
struct CustomType {
    enum Kind : uint8_t { Value, Handle, Event, Asset } Is = Value;
    /// Reads the text form of template files, like "0 12.5 -3"; null where the type has none.
    bool (*Parse)(std::string_view text, void* value) = nullptr;

    /// Null for a type that is not ours.
    static const CustomType* Of(const TypeInfo& type) {
        return type.Kind == TypeKind::Custom ? static_cast<const CustomType*>(type.Extra) : nullptr;
    }
};

/// Lets templates and copies read and set handles of any type.
struct HandleType : CustomType {
    /// The object or component that it points to; null when there is none.
    Node* (*Target)(const void* handle);
    /// False, without a change, when the handle cannot point to this.
    bool (*Point)(void* handle, Node* target);
    /// The component class that it is declared with; null for objects and for what is no component.
    const ComponentInfo& (*Class)() = nullptr;

    /// Points to the object itself or to its first component that fits.
    bool PointInto(void* handle, SceneObject& object) const;
};

/// What an operation gets that is called by name: constants from a file, or the event's own data.
struct EventRecord {
    NX::Text Text;
    int32_t Int = 0;
    float Float = 0;

    /// Address and type of the event's own data; null with constants.
    const void* Data = nullptr;
    const std::type_info* DataType = nullptr;
};

/// Lets templates bind an operation to any event.
struct EventType : CustomType {
    void (*Bind)(void* event, Owner* owner, std::function<void(const EventRecord&)> run);
};

/// A described member of one component or record, found by its name.
struct Field {
    void* Address = nullptr;
    const TypeInfo* Type = nullptr;

    explicit operator bool() const { return Address; }
};

/// Reads a value as template files write it: numbers, texts, enumeration members, vectors, colours. False when the text
/// does not fit, or the type can't be written as a plain text.
bool ParseValue(const TypeInfo& type, std::string_view text, void* value);

/// Reads numbers with blanks between them; false when there are fewer than `least`, too many, or anything else.
bool ParseNumbers(std::string_view text, std::span<float> numbers, size_t least);

/// An event's own data as the record that operations take.
template <class T>
void PutData(EventRecord& record, const T& value) {
    record.Data = &value;
    record.DataType = &typeid(T);
    if constexpr (std::convertible_to<const T&, NX::Text>) {
        record.Text = value;
    } else if constexpr (std::is_arithmetic_v<T> || std::is_enum_v<T>) {
        record.Int = static_cast<int32_t>(value);
        record.Float = static_cast<float>(value);
    }
}

}  // namespace engine

namespace NX::Detail {

template <class T>
struct DescriptionOf<engine::Handle<T>> {
    using H = engine::Handle<T>;
    static engine::Node* Target(const void* handle) { return dynamic_cast<engine::Node*>(static_cast<const H*>(handle)->Get()); }
    static bool Point(void* handle, engine::Node* target) {
        auto* fitting = dynamic_cast<T*>(target);
        if (target && !fitting) return false;
        *static_cast<H*>(handle) = fitting;
        return true;
    }
    static constexpr engine::HandleType Describe() {
        engine::HandleType handle {{engine::CustomType::Handle}, &Target, &Point};
        if constexpr (requires { T::StaticInfo(); }) handle.Class = &T::StaticInfo;
        return handle;
    }
    static const TypeInfo& Type() {
        static constexpr engine::HandleType handle = Describe();
        static constexpr TypeInfo type {
            .Name = "Handle", .Kind = TypeKind::Custom, .Size = sizeof(H), .Align = alignof(H), .Ops = &Ops<H>, .Extra = &handle};
        return type;
    }
};

template <class... A>
struct DescriptionOf<engine::Event<A...>> {
    using E = engine::Event<A...>;
    static void Bind(void* event, Owner* owner, std::function<void(const engine::EventRecord&)> run) {
        static_cast<E*>(event)->Bind({owner, [run](const A&... args) {
            engine::EventRecord record;
            // The last argument counts: the first is often the sender.
            (engine::PutData(record, args), ...);
            run(record);
        }});
    }
    static const TypeInfo& Type() {
        static constexpr engine::EventType event {{engine::CustomType::Event}, &Bind};
        static constexpr TypeInfo type {
            .Name = "Event", .Kind = TypeKind::Custom, .Size = sizeof(E), .Align = alignof(E), .Ops = &Ops<E>, .Extra = &event};
        return type;
    }
};

#define ENGINE_VALUE(T)                \
    template <>                        \
    struct DescriptionOf<engine::T> {  \
        static const TypeInfo& Type(); \
    };
ENGINE_VALUE(Vector2)
ENGINE_VALUE(Vector3)
ENGINE_VALUE(Color)
ENGINE_VALUE(Rect)
ENGINE_VALUE(Sides)
#undef ENGINE_VALUE

}  // namespace NX::Detail
