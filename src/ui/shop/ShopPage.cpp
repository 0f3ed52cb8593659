/*
 * Fills one tab of the side column from its row, shows it as locked or open, and hands the row to
 * the callback from Init when an open tab is pressed.
 */
#include "ui/shop/ShopPage.h"

#include "core/Widgets.h"
#include "core/extensions/WordSprites.h"
#include "rules/stages/StageRows.h"
#include "state/managers/ShopManager.h"
#include "ui/shared/shop/ShopCatalog.h"

namespace game {

COMPONENT_FIELDS(ShopPage, _bannerAtlas, _btn, _banner, _name, _lockText, _shopLook, _exchangeLook, _selectObj, _hint, _lockObj,
                 _selectedPos)

static Text LockTextOf(const ShopTabSetting& tab) {
    constexpr uint32_t kOpensAfterStage = 8011, kOpensAtLevel = 8012;
    // Conditions other than a level are read as a stage id, and a stage missing from the table
    // leaves both names blank.
    if (tab.OpenCondType == ShopTabOpenCondType::PlayerLevel) return FormatString(kOpensAtLevel, tab.OpenCondValue);
    const Row<StageSetting> stage = Tables().Stage.Find(tab.OpenCondValue);
    return stage ? FormatString(kOpensAfterStage, stage->Chapter, stage->Name) : FormatString(kOpensAfterStage, Text(""), Text(""));
}

void ShopPage::OnCreated() {
    // The lock is read at the press, so this one handler follows each later SetData.
    _btn->Click.Add({this, [this] {
        if (!_isLock) _callBack(_shopTabXml);
    }});
}

void ShopPage::SetData(Row<ShopTabSetting> xml) {
    _shopTabXml = xml;
    Show(bool(xml));
    if (!xml) return;
    _shopLook->Show(xml->TabType != ShopTabType::Exchange);
    _exchangeLook->Show(xml->TabType == ShopTabType::Exchange);
    _name->text = xml->TabName;
    SetSprite(_banner, _bannerAtlas, xml->BannerPic);
    _isLock = !ShopManager::IsTabUnlocked(*xml);
    _lockObj->Show(_isLock);
    _lockText->Show(_isLock);
    if (_isLock) _lockText->text = LockTextOf(*xml);
    ReSetHit();
}

void ShopPage::ReSetHit() {
    _hint->Show(HasFreeTake(_shopTabXml));
}

void ShopPage::SetSelect(bool select) {
    // The button rests at its origin and moves to _selectedPos only while selected.
    _btn->Object().SetPosition(select ? _selectedPos : Vector3());
    _selectObj->Show(select);
}

}  // namespace game
