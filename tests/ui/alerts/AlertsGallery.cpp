/*
 * Opens three kinds of alert for the gallery; the two windows take a string id, the message its
 * finished text.
 */
#include "core/Tables.h"
#include "core/alerts/AlertMessage.h"
#include "core/alerts/AlertWnd.h"
#include "core/alerts/AlertYesNoWnd.h"
#include "tests/client/Gallery.h"

using namespace game;

constexpr uint32_t kQuitQuestion = 1005, kRequestTimeOut = 1006;

// clang-format off
GALLERY(AlertWnd) { AlertWnd::Create(kRequestTimeOut); }
GALLERY(AlertYesNoWnd) { AlertYesNoWnd::Create(kQuitQuestion, {}); }
GALLERY(AlertMessage) { AlertMessage::Create(GetString(kRequestTimeOut)); }
