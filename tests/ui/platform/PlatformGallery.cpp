/*
 * Sets up sample screens of the platform windows, mostly with empty callbacks, since they are only
 * looked at.
 */
#include "core/prefs/PlayerPrefsManager.h"
#include "state/managers/IAPShopManager.h"
#include "tests/client/Gallery.h"
#include "ui/platform/AlertTermsOfService.h"
#include "ui/platform/CreatePlayerWnd.h"
#include "ui/platform/LoginWnd.h"
#include "ui/platform/ShowLawWnd.h"
#include "ui/platform/web/QTMBuySimulationWnd.h"

using namespace game;

GALLERY(LoginWnd) {
    // A stored account makes the window show a known player; the narrow entry below goes without
    // one.
    PlayerPrefsManager::PlayerAccount.Set("player");
    LoginWnd::Create("", {}, {});
    client.Pass(1);
}
GALLERY_PAGE(LoginWnd_Narrow, .Size = {720, 900}) {
    LoginWnd::Create("", {}, {});
    client.Pass(1);
}
GALLERY(AlertTermsOfService) {
    AlertTermsOfService::Create({});
}
GALLERY(AlertTermsOfService_Text) {
    AlertTermsOfService::Create({});
    // Opens the terms themselves, which the entry above leaves closed.
    client.Press("_lookBtn");
}
GALLERY(CreatePlayerWnd) {
    CreatePlayerWnd::Create({});
}
GALLERY(ShowLawWnd) {
    ShowLawWnd::Create(ShowLawWnd::OpenType::資金結算法);
}
GALLERY(QTMBuySimulationWnd) {
    // The quantity of 3 lets the total differ from the single price.
    QTMBuySimulationWnd::Create(IAPShopManager::GetIAPSetting(101), 3, {});
}
