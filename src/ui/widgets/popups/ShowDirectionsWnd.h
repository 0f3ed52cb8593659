#pragma once

#include "core/Window.h"

namespace game {

/// Explains something: a title and a long text.
class ShowDirectionsWnd final : public Window {
    COMPONENT(ShowDirectionsWnd)

public:
    static const WindowSetup Setup;
    static void Create(const Text& title, const Text& content);
    void SetData(const Text& title, const Text& content);

private:
    Handle<Label> _titleText, _contentText;
};

}  // namespace game
