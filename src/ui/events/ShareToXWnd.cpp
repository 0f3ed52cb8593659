/*
 * Shows a text with its picture, and sends the player on to a web page when the button is pressed.
 * `SetData` keeps the text in `_sendValue` for that later press, and `Share` then picks between
 * the publisher's forum and `Post`.
 */
#include "ui/events/ShareToXWnd.h"

#include "core/BuildSettings.h"
#include "core/Widgets.h"
#include "core/extensions/WordSprites.h"
#include "engine/http/Http.h"
#include "engine/platform/Device.h"
#include "ui/platform/QTMFacade.h"

namespace game {

COMPONENT_FIELDS(ShareToXWnd, _sp, _im, _words, _sureBtn)
const WindowSetup ShareToXWnd::Setup {.Template = "Assets/Bundles/GUI/MoraEventWnd/ShareToXWnd"};

void ShareToXWnd::Create(const Text& sendValue, const Text& spName, Action<> endBack) {
    Open<ShareToXWnd>(std::move(endBack), sendValue, spName);
}

void ShareToXWnd::OnCreated() {
    _sureBtn->Click.Add({this, &ShareToXWnd::Share});
}

void ShareToXWnd::SetData(const Text& sendValue, const Text& spName) {
    _sendValue = sendValue;
    _words->text = sendValue;
    SetSprite(_im, _sp, spName);
}

void ShareToXWnd::Share() {
    if (!QTMFacade::Get().IsMarivel()) return Post(_sendValue);
    // This publisher has a forum for its players.
    if (const Text& forum = BuildSettings::Get().ForumAddress; !forum.IsEmpty()) Device::OpenAddress(forum);
}

void ShareToXWnd::Post(const Text& words) {
    // Encoding keeps a space, `&` or `#` in the words from breaking the query: `a&b` is sent as
    // `a%26b`. Without an address nothing opens.
    if (const Text& site = BuildSettings::Get().ShareAddress; !site.IsEmpty())
        Device::OpenAddress(site + "/intent/tweet?text=" + Url::Encode(words));
}

}  // namespace game
