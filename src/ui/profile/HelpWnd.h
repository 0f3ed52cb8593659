#pragma once

#include "core/NotBuiltYet.h"
#include "state/WndGroupValueType.h"

namespace game {

/// The pages of the help on one subject.
class HelpWnd {
public:
    using WndGroupValueType = game::WndGroupValueType;

    static void Create(WndGroupValueType groupValueType, uint32_t pageId, Action<> callBack = {}) { NotBuiltYet("HelpWnd", callBack); }
    /// Opens on the first visit to a window, and with `noneOpen` on any.
    static void CreateWithDispersionGuideCheck(WndGroupValueType valueType, uint32_t pageId, bool noneOpen, Action<> callBack = {}) {
        noneOpen ? Create(valueType, pageId, callBack) : callBack();
    }
    static void CreateWithDispersionGuideCheck(WndGroupValueType valueType, bool noneOpen) {
        CreateWithDispersionGuideCheck(valueType, 0, noneOpen);
    }
};

}  // namespace game
