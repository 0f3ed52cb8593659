/*
 * Runs the hub page of one event: `Create` opens it, and `SetData` stores the event row that
 * almost everything else here reads. From there the tabs for linked events, the raid reward check
 * and the page itself are set up. A tab leads through `LoadChangeArriveRes`, which loads what the
 * other event needs and then calls `SetData` again on the same window. The raid check is answered
 * later and redraws the page with its hint. Energy points follow the server time, so `OnFrame`
 * refreshes them between redraws.
 */
#include "ui/arrive/ArriveWnd.h"

#include "core/ScreenLocks.h"
#include "core/Widgets.h"
#include "core/assets/AssetLoader.h"
#include "core/prefs/PlayerPrefsManager.h"
#include "engine/time/Clock.h"
#include "protocol/Raids.h"
#include "rules/arrive/ArriveHalves.h"
#include "rules/items/ItemRows.h"
#include "rules/raids/RaidRows.h"
#include "rules/shops/ShopRows.h"
#include "ui/arrive/ArriveEntries.h"
#include "ui/arrive/ArriveScenery.h"
#include "ui/raids/CheckBpWnd.h"
#include "ui/shop/ShopWnd.h"
#include "ui/widgets/buttons/HelpBtn.h"
#include "ui/widgets/counters/ResShowObj.h"
#include "ui/widgets/stats/ShareOf.h"

namespace game {

COMPONENT_FIELDS(ArriveWnd, _scenery, _title, _backBtnText, _last_next_obj, _last_next_tabs, _entries, _moneyResShowObj, _pointResShowObj,
                 _res, _res2, _cost, _bpBtn, _bpBar, _bpText, _helpBtn)
const WindowSetup ArriveWnd::Setup {.Template = "Assets/Bundles/GUI/ArriveWnd/ArriveWnd", .On = Layer::Main};

static constexpr uint32_t kBack = 21174;

void ArriveWnd::Create(Row<ArriveSetting> arriveXml) {
    Open<ArriveWnd>(arriveXml);
}

Array<Text> ArriveWnd::Assets(Row<ArriveSetting> arriveXml) {
    return ArriveLook::Of(*arriveXml).Paths();
}

void ArriveWnd::OnCreated() {
    _backBtnText->text = GetString(kBack);
    // In the order of `ArriveEntryKind`.
    constexpr void (ArriveWnd::* kClicks[])() {
        &ArriveWnd::ClickStage, &ArriveWnd::ClickBoss, &ArriveWnd::ClickStory,          &ArriveWnd::ClickQuest, &ArriveWnd::ClickBook,
        &ArriveWnd::ClickDraw,  &ArriveWnd::ClickShop, &ArriveWnd::ClickActivityReward, &ArriveWnd::ClickScore, &ArriveWnd::ClickRanking};
    // Both arrays are matched by index, so the layout must list its entries in the same order and
    // hold no more than the ten handlers above.
    for (size_t i = 0; i < _entries.Count(); ++i) _entries[i]->Initialize({this, kClicks[i]});
    _bpBtn->Click.Add(&CheckBpWnd::Create);
    _links.Bind(_last_next_tabs, {{LastNextType::Last}, {LastNextType::Next}});
    // The page does not change at once: it keeps showing the current event until the routine has
    // loaded the other one. A link without a row does nothing.
    _links.OnAsk = {this, [this](LastNextType link) {
        if (const Row<ArriveSetting> event = LinkedEvent(link)) Start(LoadChangeArriveRes(event));
    }};
    // The shop tab and the way back are looked up in the click, not here. The way back therefore
    // leads to the event shown at that moment, even after a switch by tab.
    auto toShop = [this](ParameterDefine tab) {
        return Action<> {this, [this, tab] { ShopWnd::Create(GetParameter<uint32_t>(tab), WayBack()); }};
    };
    _moneyResShowObj->SetData(MoneyItemId(), toShop(ParameterDefine::ShopWnd_BuyMoney_ShopTabId), ResShowObj::BtnType::Shop);
    _pointResShowObj->SetData(FreePointItemId(), toShop(ParameterDefine::ShopWnd_BuyPoint_ShopTabId), ResShowObj::BtnType::Shop);
}

void ArriveWnd::SetData(Row<ArriveSetting> arriveXml) {
    // Must be read before `_arriveXml` is assigned below. A switch by tab comes through here again
    // with the row already set, so it does not bring up the help by itself.
    const bool isFirst = !_arriveXml;
    PlayerPrefsManager::SaveInArrive(arriveXml->Id);
    // The calls below take the event from this field, so it has to be set before them.
    _arriveXml = arriveXml;
    PlayEventMusic(arriveXml->BGM);
    UpdateLinks();
    // Does not wait for the answer: the page is drawn right away, and `GetRaidListRecv` draws it
    // again.
    CheckRaidReward();
    UpdatePage();

    const bool isStory = arriveXml->Type == ArriveType::活動 || arriveXml->Type == ArriveType::活動封印戰;
    const WndGroupValueType help = isStory ? WndGroupValueType::ArriveWnd : WndGroupValueType::ArriveWnd_Raid;
    _helpBtn->SetGroup(help);
    _helpBtn->PageId = arriveXml->Id;
    if (isFirst) ShowHelpOnFirstVisit(help, arriveXml->Id);
}

// Looks first among the assets that were loaded for a switch, then among those already loaded
// otherwise. The result can be empty, which `LoadChangeArriveRes` uses to tell what it still has
// to load.
AnyAsset ArriveWnd::Find(const Text& path) const {
    const auto linked = _linkedAssets.find(path);
    return linked == _linkedAssets.end() ? AnyAsset(Loaded<AssetObject>(path)) : linked->second.first;
}

Row<ArriveSetting> ArriveWnd::LinkedEvent(LastNextType link) const {
    return Tables().Arrive.Find(link == LastNextType::Last ? _arriveXml->LastArriveId : _arriveXml->NextArriveId);
}

void ArriveWnd::UpdateLinks() {
    // A linked event that is not open counts as none, so it gets no tab.
    auto openEvent = [this](LastNextType link) {
        const Row<ArriveSetting> event = LinkedEvent(link);
        return event && event->IsOpen(GData::ServerTime(), ResetTime()) ? event : nullptr;
    };
    const Row<ArriveSetting> last = openEvent(LastNextType::Last), next = openEvent(LastNextType::Next);
    _last_next_obj->Show(last || next);
    // The current event takes the place that the open neighbour leaves. With an open earlier event
    // A and the current event B, the tabs read A, B and the second is selected. With only a later
    // event C open, they read B, C and the first is selected.
    _links.Select(last ? LastNextType::Next : LastNextType::Last);
    const Row<ArriveSetting> first = last ? last : _arriveXml;
    const Row<ArriveSetting> second = !last && next ? next : _arriveXml;
    _last_next_tabs[0]->SetText(first->Name);
    _last_next_tabs[1]->SetText(second->Name);
    _links.SetTip(LastNextType::Last, last && !PlayerPrefsManager::InArrive(last->Id));
    _links.SetTip(LastNextType::Next, next && !PlayerPrefsManager::InArrive(next->Id));
}

// The row is taken by value because the routine outlives the call that started it. The overlay
// lives as long as the routine, so it covers the loading and the redraw.
Routine ArriveWnd::LoadChangeArriveRes(Row<ArriveSetting> arriveXml) {
    const LoadingOverlay overlay;
    std::map<Text, AssetLoader::LoadAssetOperation<AssetObject>> loads;
    // Starts all loads before the first wait, so they can run side by side. Empty paths and assets
    // that are already there are left out.
    for (const Text& path : Assets(arriveXml)) {
        if (!path.IsEmpty() && !Find(path)) loads[path] = AssetLoader::LoadAsync<AssetObject>(path);
    }
    for (const auto& [path, load] : loads) {
        co_await load;
        // The hold is stored next to the asset to keep it loaded while the window may draw it.
        _linkedAssets[path] = {load.GetAsset(), load.Hold()};
    }
    // Has to come last, since the scenery fetches its assets through `Find`.
    SetData(arriveXml);
}

void ArriveWnd::UpdatePage() {
    _scenery->SetData(ArriveLook::Of(*_arriveXml), [this](const Text& path) { return Find(path); });
    _title->text = _arriveXml->Name;
    ShowEntries();
}

void ArriveWnd::ShowEntries() {
    const ArriveEntries entries {*_arriveXml, GData::ServerTime(), _raidBossHint};
    // The index is the entry kind, which ties the layout's order to the enum here too.
    for (size_t i = 0; i < _entries.Count(); ++i) _entries[i]->SetData(entries.Of(static_cast<ArriveEntryKind>(i)));
    _bpBtn->Show(entries.IsRaid());
    SetBP();
    SetRes();
}

void ArriveWnd::OnFrame() {
    if (_pulse.Beats()) SetBP();
}

void ArriveWnd::SetBP() {
    const BpFacts points = BpFacts::At(GData::ServerTime());
    _bpText->text = points.AmountText();
    _bpBar->fill = ShareOf(points.Now, points.Max);
}

void ArriveWnd::SetRes() {
    // A shop tab names its currency only by id, so this takes two lookups. Without the tab, the
    // result is null.
    auto currencyOf = [](uint32_t shopTabId) {
        const Row<ShopTabSetting> shop = Tables().ShopTab.Find(shopTabId);
        return shop ? Tables().Item.Find(shop->TarItemId) : nullptr;
    };
    _res->ShowItem(currencyOf(_arriveXml->ShopTabIdBefore));
    _res2->ShowItem(currencyOf(_arriveXml->ShopTabIdAfter));
    _cost->ShowItem(Tables().Item.Find(_arriveXml->BossCostItemId));
}

void ArriveWnd::CheckRaidReward() {
    // Only the kind of event matters for this question, so the time is left empty.
    if (!ArriveEntries {*_arriveXml, {}}.IsRaid()) return;
    auto request = New<C2M_GetRaidList>({.RaidBossSettingIds = Empty, .NotGetReward = true});
    for (Row<RaidBossSetting> boss : Tables().RaidBossGroup.GetRaidBossSettings(_arriveXml->Id)) request->RaidBossSettingIds.Add(boss->Id);
    // Has its own busy flag, apart from the `_busy` of the requests that clicks send.
    Ask(this, request, &ArriveWnd::GetRaidListRecv, _raidCheck);
}

void ArriveWnd::GetRaidListRecv(Ref<M2C_GetRaidList> reply) {
    _raidBossHint = reply->NotGetRewardCount > 0;
    UpdatePage();
}

}  // namespace game
