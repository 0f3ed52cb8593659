/*
 * Keeps what all monkey processes have learnt in one block of shared memory: tries by mark,
 * windows seen and routes by player. Appeal falls as tries rise, so choices weighted by it spread
 * to what is little tried. The counters are atomic because several processes change them at the
 * same time.
 */
#include "tests/programs/monkey/Experience.h"

#include "core/Window.h"
#include "engine/scene/World.h"

#include <sys/mman.h>

namespace game {

/// The classes of the open windows, as indices of `Window::Kinds`.
static std::vector<size_t> OpenKinds() {
    const std::span<const Window::Kind> kinds = Window::Kinds();
    std::vector<size_t> open;
    for (const Handle<Window>& window : World::FindAll<Window>()) {
        for (size_t i = 0; i < kinds.size(); ++i) {
            if (window->Info().IsA(*kinds[i].Class)) open.push_back(i);
        }
    }
    return open;
}

Experience& Experience::MakeShared() {
    // Has to happen before the processes are started, because they get the mapping by inheriting
    // it.
    void* shared = mmap(nullptr, sizeof(Experience), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0);
    if (shared == MAP_FAILED) throw IoError("No memory can be shared.");
    return *new (shared) Experience();
}

double Experience::AppealOf(const Choice& choice) const {
    // After 1 try of the case, 1 of the kind and 3 of the family, this is 1 / (2 * 2 * 2) = 0.125.
    return 1 / ((1.0 + _triesOfCases[choice.Case]) * (1.0 + _tries[choice.Kind]) * std::sqrt(1.0 + _tries[choice.Family]));
}

double Experience::AppealOf(const Routes::Goal& goal) const {
    const double ofKind = 1.0 + _tries[goal.Kind], ofFamily = 1.0 + _tries[goal.Family];
    return 1 / (ofKind * ofKind * ofFamily * ofFamily);
}

void Experience::NoteTry(const Choice& choice) {
    ++_tries[choice.Family];
    ++_tries[choice.Kind];
    ++_triesOfCases[choice.Case];
    ++_presses;
}

void Experience::NoteErrand(const Routes::Goal& goal) {
    ++_tries[goal.Kind];
}

Routes& Experience::RoutesOf(const Text& player) {
    // A name that is not in kPlayers gives an index past the end, for which `at` throws.
    return _routes.at(std::ranges::find_if(kPlayers, [&](const char* name) { return player == name; }) - kPlayers.begin());
}

void Experience::NoteOpenWindows() {
    for (size_t kind : OpenKinds()) _hasSeen.at(kind) = true;
}

bool Experience::IsUnseenWindowOpen() const {
    return std::ranges::any_of(OpenKinds(), [&](size_t kind) { return !_hasSeen.at(kind); });
}

Array<Text> Experience::UnseenWindows() const {
    Array<Text> names;
    for (size_t i = 0; i < Window::Kinds().size(); ++i) {
        if (!_hasSeen.at(i)) names.Add(Window::Kinds()[i].Class->Name);
    }
    return names;
}

}  // namespace game
