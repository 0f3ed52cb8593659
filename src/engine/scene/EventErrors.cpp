#include "engine/scene/Lifecycle.h"

namespace engine::Detail {

// An event does not know whose it is, so that it stays small. Errors are rare: then the component that it lies in is searched.
void LogEventError(const void* event) {
    std::vector<Component*> components;
    Lifecycle::Collect(Lifecycle::Get().Top, components);
    for (Component* component : components) {
        auto* start = static_cast<const char*>(dynamic_cast<const void*>(component));
        auto offset = static_cast<const char*>(event) - start;
        if (offset < 0 || offset >= component->Info().Size) continue;
        std::string_view name = "event";
        for (const ComponentInfo* info = &component->Info(); info; info = info->Base) {
            for (const FieldInfo& field : info->Fields) {
                if (static_cast<char*>(info->Cast(*component)) + field.Offset == event) name = field.Name;
            }
        }
        return LogCurrentError(component->ClassName(), name);
    }
    LogCurrentError("Event", "Raise");
}

}  // namespace engine::Detail
