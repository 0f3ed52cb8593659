#pragma once

#include "core/LocalSettingContext.h"

namespace game {

/// What must be said before the game can start: on the standard error output and, unless the program runs unseen, in a small window.
class SystemMessage {
public:
    enum Id : uint32_t { AlreadyRunning = 51, CannotSave = 52, PlayerDamaged = 53, BeginAnew = 54, ProgramDamaged = 55, SaveDamaged = 56 };

    /// `packed` is the folder of the packed content, which has the texts. If it is empty, only the reasons are shown.
    SystemMessage(const Text& packed, bool hasWindow);

    void Tell(Id message, const Text& reason = "") const;
    /// True when the player presses the button with the text `yes`. False also when nobody can answer.
    bool Ask(Id question, const Text& reason, Id yes) const;

private:
    LocalSettingContext _texts;
    bool _isRead = false, _hasWindow;

    /// Returns the index of the button that was pressed; none without a window or when it was closed.
    std::optional<size_t> Show(const Text& message, const Array<Text>& buttons) const;
    Text TextOf(uint32_t id, const Text& reason = "") const;
};

}  // namespace game
