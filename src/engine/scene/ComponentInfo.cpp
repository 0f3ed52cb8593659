#include "engine/scene/ComponentInfo.h"

namespace engine {
namespace {

std::vector<const ComponentInfo*>& Registry() {
    static std::vector<const ComponentInfo*> infos;
    return infos;
}

}  // namespace

const OperationInfo* ComponentInfo::FindOperation(std::string_view name) const {
    for (const ComponentInfo* info = this; info; info = info->Base) {
        for (const OperationInfo& operation : info->Operations) {
            if (operation.Name == name) return &operation;
        }
    }
    return nullptr;
}

bool ComponentInfo::IsA(const ComponentInfo& other) const {
    return this == &other || (Base && Base->IsA(other));
}

const ComponentInfo* ComponentInfo::Find(std::string_view className) {
    static const auto byName = [] {
        std::unordered_map<std::string_view, const ComponentInfo*> map;
        for (const ComponentInfo* info : Registry()) map.emplace(info->Name, info);
        return map;
    }();
    auto found = byName.find(className);
    return found == byName.end() ? nullptr : found->second;
}

std::span<const ComponentInfo* const> ComponentInfo::All() {
    return Registry();
}

Detail::ComponentRegistrar::ComponentRegistrar(const ComponentInfo& info) {
    Registry().push_back(&info);
}

Detail::OperationRegistrar::OperationRegistrar(const ComponentInfo& info, std::initializer_list<OperationInfo> operations) {
    // They live as long as the class, that is to the end.
    auto* list = new OperationInfo[operations.size()];
    std::copy(operations.begin(), operations.end(), list);
    info.Operations = {list, operations.size()};
}

}  // namespace engine
