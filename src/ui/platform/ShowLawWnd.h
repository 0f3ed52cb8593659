#pragma once

#include "core/Window.h"

namespace game {

/// Shows a legal notice, or the rules of a vote.
class ShowLawWnd final : public Window {
    COMPONENT(ShowLawWnd)

public:
    enum class OpenType : int32_t {
        資金結算法,      // on payment services
        特定商業交易法,  // on commercial transactions
        投票規則,        // the rules of a vote
    };

    static const WindowSetup Setup;
    static void Create(OpenType openType);
    /// Opens the web page with the notice on commercial transactions.
    static void OpenCommerceLaw();
    void SetData(OpenType openType);

private:
    Handle<Label> _titleText, _contentText;
};

}  // namespace game
