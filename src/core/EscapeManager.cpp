#include "core/EscapeManager.h"

#include "core/GData.h"
#include "engine/input/Keys.h"
#include "engine/ui/DropDown.h"

namespace game {

COMPONENT_FIELDS(EscapeManager)

uint64_t EscapeManager::SetEvent(Action<> action) {
    _actionStack.emplace_back(++_lastNumber, std::move(action));
    return _lastNumber;
}

void EscapeManager::RemoveEvent() {
    if (!_actionStack.empty()) _actionStack.pop_back();
}

void EscapeManager::RemoveEvent(uint64_t number) {
    std::erase_if(_actionStack, [&](const auto& entry) { return entry.first == number; });
}

void EscapeManager::OnFrame() {
    if (Lock || GuidwLock || !Keys::BackWentUp()) return;
    if (DropDown::CloseOpen()) return;  // the key has closed its list
    if (_actionStack.empty()) return;
    Action<> action = _actionStack.back().second;  // a copy, since the action usually removes itself from the stack
    action();
}

EscapeManager::Entry::Entry(Action<> action) {
    if (GData::EscapeManager) _number = GData::EscapeManager->SetEvent(std::move(action));
}

EscapeManager::Entry::~Entry() {
    if (_number && GData::EscapeManager) GData::EscapeManager->RemoveEvent(_number);
}

bool EscapeManager::Entry::IsOnTop() const {
    return _number && GData::EscapeManager && GData::EscapeManager->Top() == _number;
}

}  // namespace game
