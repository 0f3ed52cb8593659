#pragma once

#include "engine/scene/Fields.h"

namespace engine {

class Routine;

/// An operation that templates, timelines and controllers call by name.
struct OperationInfo {
    std::string_view Name;
    void (*Run)(Component&, const EventRecord&);
};

/// Where in the motion step a component takes part; see `Component::OnMotion`.
enum class Motion : uint8_t { Tween, Controller, Timeline, Rig, Particles };

/// See `Component::OnLayout`.
enum class Axis : uint8_t { Horizontal, Vertical };

/// The description of one component class. COMPONENT and COMPONENT_FIELDS make it.
struct ComponentInfo {
    Text Name;  // "AlertWnd"; "DrawCardWnd.TurntableBtn" for a class inside a class
    const ComponentInfo* Base = nullptr;
    std::span<const FieldInfo> Fields;                     // its own, without those of `Base`
    mutable std::span<const OperationInfo> Operations {};  // the same; COMPONENT_OPERATIONS adds them
    std::unique_ptr<Component> (*Make)() = nullptr;        // null for an abstract class
    void* (*Cast)(Component&) = nullptr;                   // where the offsets of `Fields` count from
    uint32_t Size = 0;
    // Which hooks the class has, so that a frame visits nothing in vain.
    bool HasStart = false, HasFrame = false, HasLateFrame = false, HasMotion = false, HasLayout = false;
    Motion MotionStep = Motion::Tween;

    const OperationInfo* FindOperation(std::string_view name) const;
    /// True for the class itself and for every class that derives from it.
    bool IsA(const ComponentInfo& other) const;

    /// By the name in template files; null for an unknown class.
    static const ComponentInfo* Find(std::string_view className);
    static std::span<const ComponentInfo* const> All();
};

namespace Detail {

struct ComponentRegistrar {
    explicit ComponentRegistrar(const ComponentInfo& info);
};
struct OperationRegistrar {
    OperationRegistrar(const ComponentInfo& info, std::initializer_list<OperationInfo> operations);
};

template <class Class, class Base>
ComponentInfo DescribeComponent(std::string_view name, std::span<const FieldInfo> fields) {
    ComponentInfo info {.Name = Text(name).Replace("::", "."), .Fields = fields, .Size = sizeof(Class)};
    if constexpr (!std::same_as<Base, Component>) info.Base = &Base::StaticInfo();
    if constexpr (std::is_default_constructible_v<Class>) {
        info.Make = []() -> std::unique_ptr<Component> { return std::make_unique<Class>(); };
    }
    info.Cast = [](Component& component) -> void* { return static_cast<Class*>(&component); };
    return info;
}

// The class that a member function comes from, and what it takes.
template <class>
struct MemberFunction;
template <class C, class R, class... A>
struct MemberFunction<R (C::*)(A...)> {
    using From = C;
    using Argument = std::tuple_element_t<0, std::tuple<std::remove_cvref_t<A>..., void>>;
};
template <class C, class R, class... A>
struct MemberFunction<R (C::*)(A...) const> : MemberFunction<R (C::*)(A...)> {};

template <class T>
decltype(auto) ArgumentOf(const EventRecord& record) {
    if constexpr (std::same_as<T, EventRecord>) {
        return (record);
    } else if constexpr (std::same_as<T, Text>) {
        return (record.Text);
    } else if constexpr (std::is_floating_point_v<T>) {
        return static_cast<T>(record.Float);
    } else if constexpr (std::is_arithmetic_v<T> || std::is_enum_v<T>) {
        return static_cast<T>(record.Int);
    } else {
        if (!record.DataType || *record.DataType != typeid(T)) throw ArgumentError("The event does not carry what the operation takes.");
        return *static_cast<T*>(const_cast<void*>(record.Data));
    }
}

template <class Class, auto Operation>
void RunOperation(Component& component, const EventRecord& record) {
    Class& self = static_cast<Class&>(component);
    using Argument = typename MemberFunction<decltype(Operation)>::Argument;
    auto run = [&] {
        if constexpr (std::is_void_v<Argument>) {
            return (self.*Operation)();
        } else {
            return (self.*Operation)(ArgumentOf<Argument>(record));
        }
    };
    if constexpr (std::same_as<decltype(run()), Routine>) {
        self.Start(run());
    } else {
        run();
    }
}

}  // namespace Detail
}  // namespace engine

/// First in every component class; what follows it is private. The fields that templates fill and copies keep are listed once more in
/// the source file:
///
///     COMPONENT_FIELDS(AlertWnd, _titleText, _commentText, _sureBtn)
///     COMPONENT_OPERATIONS(AlertWnd, SureBtnClick, CancelBtnClick)
///
/// A class without fields still needs COMPONENT_FIELDS(AlertWnd). As("name in files", member) gives a field another name there.
/// An operation takes nothing, a text, a number, an `EventRecord` or the data of the event that it is bound to.
#define COMPONENT(Class)                                                   \
public:                                                                    \
    static const ::engine::ComponentInfo& StaticInfo();                    \
    const ::engine::ComponentInfo& Info() const override {                 \
        return Class::StaticInfo();                                        \
    }                                                                      \
    template <class D>                                                     \
        requires(!std::same_as<D, Class>)                                  \
    friend std::type_identity<Class> ComponentAbove(D*, Class*);           \
                                                                           \
private:                                                                   \
    static const ::engine::Detail::ComponentRegistrar ComponentRegistrar_; \
    [[maybe_unused]] static const ::engine::Detail::OperationRegistrar OperationRegistrar_;

#define COMPONENT_FIELDS(Class, ...)                                                                                                \
    const ::engine::ComponentInfo& Class::StaticInfo() {                                                                            \
        static constexpr ::NX::FieldInfo fields[] {NX_EACH(NX_FIELD, Class, __VA_ARGS__) {}};                                       \
        static const ::engine::ComponentInfo info = [] {                                                                            \
            using Above = typename decltype(ComponentAbove((Class*)nullptr, (Class*)nullptr))::type;                                \
            auto made = ::engine::Detail::DescribeComponent<Class, Above>(Class::NameInFiles.empty() ? #Class : Class::NameInFiles, \
                                                                          {fields, std::size(fields) - 1});                         \
            made.MotionStep = Class::MotionStep;                                                                                    \
            made.HasStart = ENGINE_HAS_HOOK(Class, OnStart);                                                                        \
            made.HasFrame = ENGINE_HAS_HOOK(Class, OnFrame);                                                                        \
            made.HasMotion = ENGINE_HAS_HOOK(Class, OnMotion);                                                                      \
            made.HasLateFrame = ENGINE_HAS_HOOK(Class, OnLateFrame);                                                                \
            made.HasLayout = ENGINE_HAS_HOOK(Class, OnLayout);                                                                      \
            return made;                                                                                                            \
        }();                                                                                                                        \
        return info;                                                                                                                \
    }                                                                                                                               \
    const ::engine::Detail::ComponentRegistrar Class::ComponentRegistrar_ {Class::StaticInfo()};

#define COMPONENT_OPERATIONS(Class, ...)                                                        \
    const ::engine::Detail::OperationRegistrar Class::OperationRegistrar_ {Class::StaticInfo(), \
                                                                           {NX_EACH(ENGINE_OPERATION, Class, __VA_ARGS__)}};

#define ENGINE_OPERATION(Class, operation) {#operation, &::engine::Detail::RunOperation<Class, &Class::operation>},

// Whether the class or a base overrides the hook. One that cannot be named from here is private to a base, so it is overridden.
#define ENGINE_HAS_HOOK(Class, hook)                                                                                        \
    []<class C>() {                                                                                                         \
        if constexpr (requires { &C::hook; }) {                                                                             \
            return !std::same_as<typename ::engine::Detail::MemberFunction<decltype(&C::hook)>::From, ::engine::Component>; \
        } else {                                                                                                            \
            return true;                                                                                                    \
        }                                                                                                                   \
    }.template operator()<Class>()
