#pragma once

#include "core/Window.h"

namespace game {

/// Shows a picture, and offers to share a text with others.
class ShareToXWnd final : public Window {
    COMPONENT(ShareToXWnd)

public:
    static const WindowSetup Setup;
    /// `spName` is a sprite of the window's atlas. The window stays open when the player shares.
    static void Create(const Text& sendValue, const Text& spName, Action<> endBack);
    void SetData(const Text& sendValue, const Text& spName);
    /// Opens the site on which players post, with the words filled in.
    static void Post(const Text& words);

protected:
    void OnCreated() override;

private:
    Asset<SpriteAtlas> _sp;
    Handle<Image> _im;
    Handle<Label> _words;
    Handle<Button> _sureBtn;
    Text _sendValue;

    void Share();
};

}  // namespace game
