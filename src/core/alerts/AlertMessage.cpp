#include "core/alerts/AlertMessage.h"

#include "engine/tween/Tween.h"
#include "engine/ui/Label.h"

namespace game {

COMPONENT_FIELDS(AlertMessage, _tweenA, _messageText)
const WindowSetup AlertMessage::Setup {.Template = "Assets/Bundles/GUI/AlertMessage/AlertMessage", .Back = BackKey::None};

void AlertMessage::Create(const Text& message) {
    Open<AlertMessage>(message);
}

void AlertMessage::OnCreated() {
    _tweenA->Finished.Add({this, [this](Tween&) { Close(); }});
}

void AlertMessage::SetData(const Text& message) {
    _messageText->text = message;
}

}  // namespace game
