#include "engine/template/Steering.h"

namespace engine {

static std::vector<const ComponentInfo*>& Marked() {
    static std::vector<const ComponentInfo*> marked;
    return marked;
}

Steering::Steering(const ComponentInfo& component) {
    Marked().push_back(&component);
}

bool Steering::Has(const ComponentInfo& component) {
    return std::ranges::any_of(Marked(), [&](const ComponentInfo* marked) { return component.IsA(*marked); });
}

}  // namespace engine
