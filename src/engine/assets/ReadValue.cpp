#include "engine/assets/ReadValue.h"

#include "engine/scene/SceneObject.h"

namespace engine {

bool RefersTo(const TypeInfo& type, CustomType::Kind kind) {
    if (type.Kind == TypeKind::Array || type.Kind == TypeKind::Optional) return RefersTo(type.Element(), kind);
    const CustomType* custom = CustomType::Of(type);
    return custom && custom->Is == kind;
}

const TypeInfo* FindRecord(std::string_view name, const TypeInfo* base) {
    for (const TypeInfo* type : AllTypes()) {
        bool fits = type->Ops && type->Kind == TypeKind::Record && type->Name.substr(type->Name.find_last_of(".+") + 1) == name;
        if (fits && (!base || type->IsA(*base))) return type;
    }
    return nullptr;
}

bool ReadValue(const TypeInfo& type, std::string_view text, void* value, const ValueContext& context) {
    if (type.Kind == TypeKind::Optional) return ReadValue(type.Element(), text, type.Ops->Renew(value, 1).First, context);
    if (type.Kind == TypeKind::Array) {
        const TypeInfo& element = type.Element();
        auto parts = Text(text).Trim().IsEmpty() ? Array<Text>() : Text(text).Split(",");
        Items items = type.Ops->Renew(value, parts.Count());
        for (uint32_t i = 0; i < items.Count; ++i) {
            if (!ReadValue(element, parts[i].Trim(), static_cast<char*>(items.First) + i * size_t {element.Size}, context)) return false;
        }
        return true;
    }
    const CustomType* custom = CustomType::Of(type);
    if (custom && custom->Is == CustomType::Asset) {
        auto* asset = static_cast<const AssetType*>(custom);
        if (text.empty()) return true;
        AnyAsset found = FindAsset(asset->AssetKind(), ResolvePath(context.File, text));
        if (found && context.OnAsset) context.OnAsset(found);
        return asset->Set(value, found);
    }
    if (custom && custom->Is == CustomType::Handle) {
        return text.empty() || (context.Point && context.Point(*static_cast<const HandleType*>(custom), value, text));
    }
    return ParseValue(type, text, value);
}

}  // namespace engine
