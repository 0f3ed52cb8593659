#pragma once

#include "core/Prelude.h"

namespace game {

/// What the program says before it has a window: on the standard error output and, unless it runs unseen, in a box of the system.
class SystemMessage {
public:
    enum Id : uint32_t { AlreadyRunning = 51, CannotSave = 52, PlayerDamaged = 53, BeginAnew = 54, ProgramDamaged = 55 };

    /// The texts lie in the packed content of this folder.
    SystemMessage(const Text& packed, bool hasWindow);

    void Tell(Id message, const Text& reason = "") const;
    /// False also when nobody can answer.
    bool Ask(Id question, const Text& reason, Id yes) const;

private:
    Text _packed;
    bool _hasWindow;

    std::optional<size_t> Show(const Text& message, const Array<Text>& buttons) const;
    Text Say(uint32_t id, const Text& reason = "") const;
};

}  // namespace game
