#include "ui/pvp/PVPInfoWnds.h"

#include "core/Widgets.h"
#include "core/extensions/WordSprites.h"
#include "protocol/records/PVP.h"
#include "rules/items/ItemRows.h"
#include "rules/pvp/PVPRows.h"
#include "state/managers/ItemManager.h"
#include "ui/pvp/PVPTimes.h"
#include "ui/shared/heroes/MainHeroPic.h"
#include "ui/widgets/icons/ItemPicture.h"
#include "ui/widgets/rewards/RewardName.h"
#include "ui/widgets/rewards/ShowTipInfo.h"

namespace game {

COMPONENT_FIELDS(PVPCheckBattleTimesWnd, _itemSmallAtlas, _times, _note, _itemName, _itemAmount, _itemIcon, _itemBtn, _sureBtn)
COMPONENT_FIELDS(PVPOverweightInfo, _heroPic, _title, _content)
const WindowSetup PVPCheckBattleTimesWnd::Setup {.Template = "Assets/Bundles/GUI/PVP/PVPCheckBattleTimesWnd", .On = Layer::Front};
const WindowSetup PVPOverweightInfo::Setup {.Template = "Assets/Bundles/GUI/PVP/PVPOverweightInfo"};

static constexpr uint32_t kTimesText = 16325, kNextTimeText = 16326;

void PVPCheckBattleTimesWnd::Create(uint32_t setId, Ref<PVPPlayerData> playerData, Action<> goShop) {
    Open<PVPCheckBattleTimesWnd>(goShop, setId, playerData);
}

void PVPCheckBattleTimesWnd::OnCreated() {
    _sureBtn->Click.Add({this, [this] { Answer(); }});
    _itemBtn->Click.Add({this, &PVPCheckBattleTimesWnd::OpenIconTip});
}

void PVPCheckBattleTimesWnd::SetData(uint32_t setId, const Ref<PVPPlayerData>& playerData) {
    _playerData = playerData;
    _pvpSetXml = Tables().PVPSets.Find(setId);
    SetItemIcon(_itemIcon, _itemSmallAtlas, _pvpSetXml->BattleItemId);
    _itemName->text = ItemName(_pvpSetXml->BattleItemId);
    _itemAmount->text = Format("{0}", Service<ItemManager>().GetItemAmount(_pvpSetXml->BattleItemId));
    UpdateNowTimes();
}

void PVPCheckBattleTimesWnd::OnOutdated() {
    SetData(_pvpSetXml->Id, _playerData);
}

void PVPCheckBattleTimesWnd::UpdateNowTimes() {
    const PVPTimes times = PVPTimes::Of(_pvpSetXml, _playerData);
    _times->text = FormatString(kTimesText, times.Now, times.Max);
    times.CountDown(_note, kNextTimeText, {this, &PVPCheckBattleTimesWnd::UpdateNowTimes});
}

void PVPCheckBattleTimesWnd::OpenIconTip() {
    ShowTipInfo::ShowWnd(Tables().Item.Find(_pvpSetXml->BattleItemId));
}

void PVPOverweightInfo::Create(Row<PVPOverweightSetting> pvpOverweightXml) {
    Open<PVPOverweightInfo>(pvpOverweightXml);
}

Text PVPOverweightInfo::Content(const PVPOverweightSetting& row) {
    switch (row.AwardType) {
        case PVPOverweightAwardType::PVPItemRadio:
        case PVPOverweightAwardType::PVPScoreRadio: return Format(row.Directions, row.AwardTypePar1);
        case PVPOverweightAwardType::Item: {
            const Row<ItemSetting> item = Tables().Item.Find(row.ItemId());
            return Format(row.Directions, item ? item->Name : Text("-"), row.ItemAmount());
        }
    }
    return "";
}

void PVPOverweightInfo::SetData(Row<PVPOverweightSetting> pvpOverweightXml) {
    ShowMainHero(*_heroPic);
    _title->text = pvpOverweightXml->Title;
    _content->text = Content(*pvpOverweightXml);
}

}  // namespace game
