#include "tests/programs/monkey/Experience.h"

#include "core/Window.h"
#include "engine/scene/World.h"

#include <sys/mman.h>

namespace game {

Experience& Experience::MakeShared() {
    void* shared = mmap(nullptr, sizeof(Experience), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0);
    if (shared == MAP_FAILED) throw IoError("No memory can be shared.");
    return *new (shared) Experience();
}

float Experience::AppealOf(const Text& target) const {
    const Memory& memory = _memories[PlaceOf(target)];
    return std::max(1 / float(1 + memory.Tries), memory.Promise.load());
}

void Experience::NoteTry(const Text& target) {
    ++_memories[PlaceOf(target)].Tries;
    ++_presses;
}

void Experience::NoteOutcome(const Text& target, float appeal) {
    constexpr float kKeptPerStep = 0.8f;
    _memories[PlaceOf(target)].Promise = appeal * kKeptPerStep;
}

void Experience::NoteOpenWindows() {
    const std::span<const Window::Kind> kinds = Window::Kinds();
    for (const Handle<Window>& window : World::FindAll<Window>()) {
        for (size_t i = 0; i < kinds.size(); ++i) {
            if (window->Info().IsA(*kinds[i].Class)) _hasSeen.at(i) = true;
        }
    }
}

Array<Text> Experience::UnseenWindows() const {
    Array<Text> names;
    for (size_t i = 0; i < Window::Kinds().size(); ++i) {
        if (!_hasSeen.at(i)) names.Add(Window::Kinds()[i].Class->Name);
    }
    return names;
}

}  // namespace game
