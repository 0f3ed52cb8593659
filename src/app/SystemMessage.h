#pragma once

#include "core/LocalSettingContext.h"

namespace game {

/// What must be said before the game can start: on the standard error output and, unless the program runs unseen, in a small window.
class SystemMessage {
public:
    enum Id : uint32_t { AlreadyRunning = 51, CannotSave = 52, PlayerDamaged = 53, BeginAnew = 54, ProgramDamaged = 55, SaveDamaged = 56 };

    /// The texts lie in the packed content of this folder. Without one, only the reasons are shown.
    SystemMessage(const Text& packed, bool hasWindow);

    void Tell(Id message, const Text& reason = "") const;
    /// True when the player presses the button `yes`. False also when nobody can answer.
    bool Ask(Id question, const Text& reason, Id yes) const;

private:
    LocalSettingContext _texts;
    bool _isRead = false, _hasWindow;

    /// The number of the button that was pressed; none without an answer.
    std::optional<size_t> Show(const Text& message, const Array<Text>& buttons) const;
    Text TextOf(uint32_t id, const Text& reason = "") const;
};

}  // namespace game
