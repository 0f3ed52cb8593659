#pragma once

#include "core/Window.h"

namespace game {

/// A line of text that fades by itself.
///
///     AlertMessage::Create(GetString(35441));
class AlertMessage final : public Window {
    COMPONENT(AlertMessage)

public:
    static const WindowSetup Setup;
    static void Create(const Text& message);
    void SetData(const Text& message);

protected:
    void OnCreated() override;

private:
    Handle<AlphaTween> _tweenA;
    Handle<Label> _messageText;
};

}  // namespace game
