#include "engine/scene/Fields.h"

#include "engine/scene/SceneObject.h"

#include <charconv>

namespace engine {
namespace {

bool ParseVector2(std::string_view text, void* value) {
    float n[2];
    if (!ParseNumbers(text, n, 2)) return false;
    *static_cast<Vector2*>(value) = {n[0], n[1]};
    return true;
}

// A missing third number keeps the depth that is there: 0 of a place, 1 of a scale.
bool ParseVector3(std::string_view text, void* value) {
    auto& vector = *static_cast<Vector3*>(value);
    float n[3] {0, 0, vector.Z};
    if (!ParseNumbers(text, n, 2)) return false;
    vector = {n[0], n[1], n[2]};
    return true;
}

bool ParseRect(std::string_view text, void* value) {
    float n[4];
    if (!ParseNumbers(text, n, 4)) return false;
    *static_cast<Rect*>(value) = {n[0], n[1], n[2], n[3]};
    return true;
}

// One number stands for all sides.
bool ParseSides(std::string_view text, void* value) {
    float n[4], all[1];
    if (ParseNumbers(text, all, 1)) {
        std::ranges::fill(n, all[0]);
    } else if (!ParseNumbers(text, n, 4)) {
        return false;
    }
    *static_cast<Sides*>(value) = {n[0], n[1], n[2], n[3]};
    return true;
}

bool ParseColor(std::string_view text, void* value) {
    return Color::TryParse(text, *static_cast<Color*>(value));
}

}  // namespace

bool ParseNumbers(std::string_view text, std::span<float> numbers, size_t least) {
    size_t count = 0;
    const char* at = text.data();
    const char* end = at + text.size();
    while (true) {
        while (at != end && *at == ' ') ++at;
        if (at == end) return count >= least;
        if (count == numbers.size()) return false;
        auto [next, error] = std::from_chars(at, end, numbers[count++]);
        if (error != std::errc() || (next != end && *next != ' ') || !std::isfinite(numbers[count - 1])) return false;
        at = next;
    }
}

bool HandleType::PointInto(void* handle, SceneObject& object) const {
    if (Point(handle, &object)) return true;
    for (auto& component : object.RawComponents()) {
        if (Point(handle, component.get())) return true;
    }
    return false;
}

bool ParseValue(const TypeInfo& type, std::string_view text, void* value) {
    switch (type.Kind) {
        case TypeKind::Boolean:
            if (text != "true" && text != "false") return false;
            *static_cast<bool*>(value) = text == "true";
            return true;
        case TypeKind::Text: *static_cast<Text*>(value) = text; return true;
        case TypeKind::Enum: {
            int64_t number;
            auto named = std::ranges::find_if(type.Members, [&](auto& member) { return member.FileName == text; });
            if (named != type.Members.end()) {
                number = named->Value;
            } else if (!ParseMember(type, text, number)) {
                return false;
            }
            WriteMember(type, value, number);
            return true;
        }
        case TypeKind::Optional: return ParseValue(type.Element(), text, type.Ops->Renew(value, 1).First);
        case TypeKind::Custom: {
            const CustomType* custom = CustomType::Of(type);
            return custom->Parse && custom->Parse(text, value);
        }
        default: return ParseNumber(type.Kind, text, value);
    }
}

}  // namespace engine

namespace NX::Detail {

#define VALUE(T)                                                                                   \
    const TypeInfo& DescriptionOf<engine::T>::Type() {                                             \
        static constexpr engine::CustomType custom {engine::CustomType::Value, &engine::Parse##T}; \
        static constexpr TypeInfo type {.Name = #T,                                                \
                                        .Kind = TypeKind::Custom,                                  \
                                        .Size = sizeof(engine::T),                                 \
                                        .Align = alignof(engine::T),                               \
                                        .Ops = &Ops<engine::T>,                                    \
                                        .Extra = &custom};                                         \
        return type;                                                                               \
    }
VALUE(Vector2)
VALUE(Vector3)
VALUE(Color)
VALUE(Rect)
VALUE(Sides)
#undef VALUE

}  // namespace NX::Detail
