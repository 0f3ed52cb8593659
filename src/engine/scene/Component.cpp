#include "engine/routine/RoutineRun.h"
#include "engine/scene/Lifecycle.h"

namespace engine {

void Component::Enable(bool enabled) {
    if (_enabled == enabled) return;
    _enabled = enabled;
    Lifecycle::Get().Refresh(*this);
}

bool Component::IsActive() const {
    return _enabled && _object->IsVisible();
}

void Component::Show(bool shown) {
    _object->Show(shown);
}

bool Component::IsShown() const {
    return _object->IsShown();
}

RoutineHandle Component::Start(Routine routine) {
    return Detail::RoutineRun::Start(*this, std::move(routine), "Routine");
}

void Component::StopRoutines() {
    Detail::RoutineRun::StopAllOf(*this);
}

bool Component::Call(std::string_view operation, const EventRecord& record) {
    const OperationInfo* found = Info().FindOperation(operation);
    if (!found) return false;
    found->Run(*this, record);
    return true;
}

Field Component::FindField(std::string_view name) {
    return FindField(name, &FieldInfo::Name);
}

Field Component::FindFileField(std::string_view name) {
    return FindField(name, &FieldInfo::FileName);
}

Field Component::FindField(std::string_view name, std::string_view FieldInfo::* key) {
    for (const ComponentInfo* info = &Info(); info; info = info->Base) {
        for (const FieldInfo& field : info->Fields) {
            if (field.*key == name) return {static_cast<char*>(info->Cast(*this)) + field.Offset, &field.Type()};
        }
    }
    return {};
}

}  // namespace engine
