#include "ui/shared/explores/ExploreBoard.h"

#include "core/GData.h"
#include "core/Widgets.h"
#include "core/alerts/AlertMessage.h"
#include "core/alerts/AlertTexts.h"
#include "core/alerts/AlertYesNoWnd.h"
#include "rules/explores/ExploreRuns.h"
#include "rules/items/ItemRows.h"
#include "settings/RowSearch.h"
#include "state/managers/ItemManager.h"
#include "ui/shared/explores/ExplorePickers.h"

namespace game {

namespace {

constexpr uint32_t kRecallQuestion = 9545, kSendQuestion = 9546, kKeepExploring = 9547, kRecall = 9548, kNoItems = 9585;

/// The item that shortens explores. Null, and an error, unless there is exactly one.
Row<ItemSetting> SkipItem() {
    const auto items = RowsWhere(Tables().Item, [](Row<ItemSetting> item) { return item->ItemFeature == ItemFeature::ExploreSkip; });
    if (items.Count() == 1) return items.First();
    Log::Error(items.IsEmpty() ? "No ExploreSkipItem" : "ExploreSkipItem Over 2");
    return nullptr;
}

}  // namespace

void ExploreBoard::Init(const Handle<ScrollList>& scroller, const Handle<ExploreSlot>& slotTemplate,
                        std::shared_ptr<const IExploreHelper> helper) {
    _exploreHelper = std::move(helper);
    _list.Init(scroller, slotTemplate, [](const Row<IExploreSetting>& xml, ExploreSlot& slot) { slot.SetData(xml); });
    _list.OnNew = {this, [this](ExploreSlot& slot) {
        slot.InitObj(_exploreHelper, {this, [this](Row<IExploreSetting> xml) { return GetExploreSelectHero(xml); }},
                     {this, &ExploreBoard::ClickExploreObj});
    }};
}

Array<Row<IExploreSetting>> ExploreBoard::Arrange() {
    std::ranges::stable_sort(
        _showDatas, {}, [this](const ShowData& slot) { return std::tuple(!IsFinished(slot.Xml), !IsRunning(slot.Xml), slot.Xml->Id); });
    Array<Row<IExploreSetting>> rows;
    for (ShowData& slot : _showDatas) {
        const Ref<IExploreData> data = _exploreHelper->GetData(slot.Xml->Id);
        slot.AreOut = data && !data->HeroIds.IsEmpty();
        if (slot.AreOut) slot.SelectHeros = data->HeroIds;
        rows.Add(slot.Xml);
    }
    return rows;
}

Array<Guid> ExploreBoard::StillChosen(Row<IExploreSetting> xml) const {
    const auto slot = std::ranges::find(_showDatas, xml, &ShowData::Xml);
    if (slot == _showDatas.end() || slot->AreOut) return {};
    Array<Guid> heroes = slot->SelectHeros;
    heroes.RemoveIf([this](const Guid& hero) { return _exploreHelper->IsHeroInExplore(hero); });
    return heroes;
}

bool ExploreBoard::IsFinished(Row<IExploreSetting> xml) const {
    return _exploreHelper->IsRunEndExplore(GData::ServerTime(), xml, xml->Id);
}

Array<Guid> ExploreBoard::GetExploreSelectHero(Row<IExploreSetting> xml) const {
    auto slot = std::ranges::find(_showDatas, xml, &ShowData::Xml);
    return slot == _showDatas.end() ? Array<Guid>() : slot->SelectHeros;
}

bool ExploreBoard::CheckNoGoButHaveHero(uint32_t selectExploreId) {
    for (const ShowData& slot : _showDatas) {
        if (slot.Xml->Id == selectExploreId || slot.SelectHeros.IsEmpty() || IsRunning(slot.Xml)) continue;
        AlertYesNoWnd::Create(FormatString(kSendQuestion, slot.Xml->Name),
                              {this, [this, slot] { ExploreStartSend(slot.Xml, slot.SelectHeros); }}, Declined);
        return true;
    }
    return false;
}

void ExploreBoard::ClickExploreObj(ExploreSlot& obj, ExploreSlot::ActionType actionType) {
    switch (actionType) {
        case ExploreSlot::ActionType::SelectHero: return SelectHeroes(obj.Xml);
        case ExploreSlot::ActionType::BtnDo: return Proceed(obj.Xml);
        case ExploreSlot::ActionType::Skip: return AskToSkip(obj.Xml);
        case ExploreSlot::ActionType::AddAmount:
            if (const Ref<IExploreData> data = _exploreHelper->GetData(obj.Xml->Id); data && !IsFinished(obj.Xml)) AddAmount(obj.Xml, data);
            return;
    }
}

void ExploreBoard::SelectHeroes(Row<IExploreSetting> xml) {
    if (IsRunning(xml) || CheckNoGoButHaveHero(xml->Id)) return;
    Action<Array<Guid>> choose {this, [this, xml](Array<Guid> heroes) {
        auto slot = std::ranges::find(_showDatas, xml, &ShowData::Xml);
        if (slot != _showDatas.end()) slot->SelectHeros = std::move(heroes);
        _list.Refresh();
    }};
    Func<bool(const Guid&)> isAway {this, [this](const Guid& hero) { return _exploreHelper->IsHeroInExplore(hero); }};
    ExploreSelectHeroWnd::Create(_exploreHelper->MaxExploreHeroAmount(), HeroSortFilterData::WndUseType::HeroSelectWnd,
                                 GetExploreSelectHero(xml), choose, IExploreHelper::BonusTestOf(xml), isAway);
}

void ExploreBoard::Proceed(Row<IExploreSetting> xml) {
    if (!IsRunning(xml)) return ExploreStartSend(xml, GetExploreSelectHero(xml));
    if (IsFinished(xml)) return Collect(xml->Id);
    AskToCancel(xml->Id);
}

void ExploreBoard::ExploreStartSend(Row<IExploreSetting> xml, const Array<Guid>& selectHeros) {
    if (!xml || IsRunning(xml) || selectHeros.IsEmpty()) return;
    if (_exploreHelper->IsHeroInExplore(selectHeros)) {
        ExploreFacts::ShowError(ExploreProtocolResultType::NotOpenOrClose);
        return;
    }
    Start(xml, selectHeros);
}

void ExploreBoard::AskToCancel(uint32_t exploreId) {
    AlertYesNoWnd::Create(GetString(kAlertTitle), GetString(kRecallQuestion), GetString(kRecall), GetString(kKeepExploring),
                          {this, [this, exploreId] { Cancel(exploreId); }}, {});
}

void ExploreBoard::AskToSkip(Row<IExploreSetting> xml) {
    const Ref<IExploreData> data = _exploreHelper->GetData(xml->Id);
    if (!data) return;
    Row<ItemSetting> item = SkipItem();
    if (!item) return;
    const DateTime now = GData::ServerTime();
    const TimeSpan left = ExploreRuns::At(now, *xml, *data).LastEnd - now;
    const int32_t most = ExploreFacts::MostSkips(left, item->Parameter1, Service<ItemManager>().GetItemAmount(item->Id));
    if (most < 1) return AlertMessage::Create(GetString(kNoItems));
    auto skip = [this, xml, item](int32_t amount) { Skip(xml->Id, item->Id, static_cast<uint32_t>(amount)); };
    ExploreSkipWnd::Create({item, xml, data}, most, /*useMax=*/true, {this, skip});
}

}  // namespace game
