#include "ui/stages/explore/ExploreWnd.h"

#include "core/Ask.h"
#include "core/Widgets.h"
#include "core/alerts/AlertMessage.h"
#include "core/alerts/AlertTexts.h"
#include "core/alerts/AlertYesNoWnd.h"
#include "engine/time/Clock.h"
#include "libs/utilities/RandomOne.h"
#include "protocol/Explores.h"
#include "rules/events/ActivityAdd.h"
#include "rules/explores/ExploreRuns.h"
#include "rules/items/ItemRows.h"
#include "settings/RowSearch.h"
#include "state/WndGroupValueType.h"
#include "state/managers/ActivityAddManager.h"
#include "state/managers/ExploreManager.h"
#include "state/managers/ItemManager.h"
#include "ui/shared/heroes/HeroVoicePlayAni.h"
#include "ui/stages/explore/ExplorePickers.h"
#include "ui/stages/explore/ExploreResults.h"
#include "ui/widgets/figures/HeroPicObj.h"
#include "ui/widgets/rewards/MutiShowInfoWnd.h"
#include "ui/widgets/time/RunningLine.h"

namespace game {

COMPONENT_FIELDS(ExploreWnd, _heroBookId, _heroUseSkeleton, _heroPicObj, _periodActivityShow, _scroller, _exploreObjTemplate, _goAllBtn,
                 _getAllBtn, _goAllBtnMask, _getAllBtnMask)
const WindowSetup ExploreWnd::Setup {.Template = "Assets/Bundles/GUI/ExploreWnd/ExploreWnd", .On = Layer::Main};

class ExploreWnd::ExploreHelper final : public IExploreHelper {
public:
    int32_t MaxExploreHeroAmount() const override { return Service<ExploreManager>().MaxExploreHeroAmount(); }
    Ref<IExploreData> GetData(uint32_t id) const override { return Service<ExploreManager>().GetData(id); }
    Array<Ref<IExploreData>> Datas() const override {
        Array<Ref<IExploreData>> datas;
        for (const Ref<ExploreData>& data : Service<ExploreManager>().Datas()) datas.Add(data);
        return datas;
    }
};

namespace {

constexpr uint32_t kRecallQuestion = 9545, kSendQuestion = 9546, kKeepExploring = 9547, kRecall = 9548, kNoItems = 9585;

int32_t MostRuns() {
    return GetParameter<int32_t>(ParameterDefine::Explore_MaxReservationsAmount);
}

/// Null, and an error, unless there is exactly one.
Row<ItemSetting> SkipItem() {
    const auto items = RowsWhere(Tables().Item, [](Row<ItemSetting> item) { return item->ItemFeature == ItemFeature::ExploreSkip; });
    if (items.Count() == 1) return items.First();
    Log::Error(items.IsEmpty() ? "No ExploreSkipItem" : "ExploreSkipItem Over 2");
    return nullptr;
}

Ref<ExploreData> FirstRecord(const auto& reply) {
    return reply->UpdateExplores.IsEmpty() ? nullptr : reply->UpdateExplores.First();
}

}  // namespace

void ExploreWnd::Create() {
    Open<ExploreWnd>();
}

void ExploreWnd::SetData() {
    _exploreHelper = std::make_shared<ExploreHelper>();
    _heroVoicePlayAni = std::make_shared<HeroVoicePlayAni>(this, Func<bool()>(this, [] { return true; }));
    _heroPicObj->SetData(_heroBookId, _heroUseSkeleton);
    _goAllBtn->Click.Add({this, &ExploreWnd::GoAllClick});
    _getAllBtn->Click.Add({this, &ExploreWnd::GetAllClick});
    _list.Init(_scroller, _exploreObjTemplate, [](const Row<ExploreSetting>& xml, ExploreObj& slot) { slot.SetData(xml); });
    _list.OnNew = {this, [this](ExploreObj& slot) {
                       slot.InitObj(_exploreHelper, {this, [this](Row<ExploreSetting> xml) { return GetExploreSelectHero(xml); }},
                                    {this, &ExploreWnd::ClickExploreObj});
                   }};
    ShowEventBonuses();
    ReloadData();
    ShowHelpOnFirstVisit(WndGroupValueType::ExploreWnd);
}

void ExploreWnd::OnFrame() {
    if (!_exploreHelper || Clock::Now() < _nextUpdateTime) return;
    _nextUpdateTime = Clock::Now() + 0.5;
    UpdateCovers();
}

void ExploreWnd::ShowEventBonuses() {
    const ActivityAddStageAdd bonuses = Service<ActivityAddManager>().GetActivityAddStageAdd();
    if (bonuses.Explore_Award_Add_Ratio(0) <= 1 && bonuses.Hero_Stage_SkillExp_Ratio(0) <= 1) return _periodActivityShow->Hide();
    _periodActivityShow->SetData(ActivityAddManager::GetActivityAddExploreAddText(
        bonuses, {ActivityAddType::Explore_Award_Add_Ratio, ActivityAddType::Hero_Stage_SkillExp_Ratio}, 0));
}

void ExploreWnd::ReloadData() {
    auto isListed = [this](Row<ExploreSetting> xml) {
        return _exploreHelper->IsRuningExplore(xml->Id) || xml->IsOpen(GData::ServerTime());
    };
    Array<Row<ExploreSetting>> rows = RowsWhere(Tables().Explore, isListed);
    std::ranges::stable_sort(rows, {}, [this](Row<ExploreSetting> xml) {
        return std::tuple(!IsFinished(xml), !_exploreHelper->IsRuningExplore(xml->Id), xml->Id);
    });
    _showDatas.Clear();
    for (Row<ExploreSetting> xml : rows) {
        const Ref<IExploreData> data = _exploreHelper->GetData(xml->Id);
        _showDatas.Add({xml, data ? data->HeroIds : Array<Guid>()});
    }
    UpdateCovers();
    _list.Show(rows);
}

void ExploreWnd::UpdateCovers() {
    _goAllBtnMask->Show(FreeExplores().IsEmpty());
    _getAllBtnMask->Show(FinishedIds().IsEmpty());
}

bool ExploreWnd::IsFinished(Row<ExploreSetting> xml) const {
    return _exploreHelper->IsRunEndExplore(GData::ServerTime(), xml, xml->Id);
}

Array<Row<ExploreSetting>> ExploreWnd::FreeExplores() const {
    Array<Row<ExploreSetting>> free;
    for (const auto& [xml, heroes] : _showDatas) {
        if (xml->IsOpen(GData::ServerTime()) && !_exploreHelper->IsRuningExplore(xml->Id) && !ExploreFacts::CheckExploreLock(*xml))
            free.Add(xml);
    }
    return free;
}

Array<uint32_t> ExploreWnd::FinishedIds() const {
    Array<uint32_t> ids;
    for (const ShowData& slot : _showDatas) {
        if (IsFinished(slot.Xml)) ids.Add(slot.Xml->Id);
    }
    return ids;
}

Array<Guid> ExploreWnd::GetExploreSelectHero(Row<ExploreSetting> xml) const {
    auto slot = std::ranges::find(_showDatas, xml, &ShowData::Xml);
    return slot == _showDatas.end() ? Array<Guid>() : slot->SelectHeros;
}

bool ExploreWnd::CheckNoGoButHaveHero(uint32_t selectExploreId) {
    for (const ShowData& slot : _showDatas) {
        if (slot.Xml->Id == selectExploreId || slot.SelectHeros.IsEmpty() || _exploreHelper->IsRuningExplore(slot.Xml->Id)) continue;
        AlertYesNoWnd::Create(FormatString(kSendQuestion, slot.Xml->Name),
                              {this, [this, slot] { ExploreStartSend(slot.Xml, slot.SelectHeros); }});
        return true;
    }
    return false;
}

void ExploreWnd::ClickExploreObj(ExploreObj& obj, ExploreObj::ActionType actionType) {
    switch (actionType) {
        case ExploreObj::ActionType::SelectHero: return SelectHeroes(obj.Xml);
        case ExploreObj::ActionType::BtnDo: return Proceed(obj.Xml);
        case ExploreObj::ActionType::Skip: return Skip(obj.Xml);
        case ExploreObj::ActionType::AddAmount: return AddReservations(obj.Xml);
    }
}

void ExploreWnd::SelectHeroes(Row<ExploreSetting> xml) {
    if (_exploreHelper->IsRuningExplore(xml->Id) || CheckNoGoButHaveHero(xml->Id)) return;
    Action<Array<Guid>> choose {this, [this, xml](Array<Guid> heroes) {
                                    auto slot = std::ranges::find(_showDatas, xml, &ShowData::Xml);
                                    if (slot != _showDatas.end()) slot->SelectHeros = std::move(heroes);
                                    _list.Refresh();
                                }};
    ExploreSelectHeroWnd::Create(_exploreHelper->MaxExploreHeroAmount(), HeroSortFilterData::WndUseType::HeroSelectWnd,
                                 GetExploreSelectHero(xml), choose, IExploreHelper::BonusTestOf(xml),
                                 {this, [this](const Guid& hero) { return _exploreHelper->IsHeroInExplore(hero); }});
}

void ExploreWnd::Proceed(Row<ExploreSetting> xml) {
    if (!_exploreHelper->IsRuningExplore(xml->Id)) return ExploreStartSend(xml, GetExploreSelectHero(xml));
    IsFinished(xml) ? Collect(xml->Id) : AskToCancel(xml->Id);
}

void ExploreWnd::ExploreStartSend(Row<ExploreSetting> xml, const Array<Guid>& selectHeros) {
    if (!xml || _exploreHelper->IsRuningExplore(xml->Id) || selectHeros.IsEmpty()) return;
    if (_exploreHelper->IsHeroInExplore(selectHeros)) {
        ExploreFacts::ShowError(ExploreProtocolResultType::NotOpenOrClose);
        return;
    }
    Action<int32_t> send {this, [this, xml, selectHeros](int32_t runs) {
                              Ask(this, New<C2M_ExploreStart>({.ExploreId = xml->Id, .ReservationsAmount = runs, .HeroIds = selectHeros}),
                                  &ExploreWnd::ExploreStartRecv, _busy);
                          }};
    ExploreSelectAmountWnd::Create({.ExploreName = xml->Name, .CostTime = xml->CostTime}, MostRuns(), false, send);
}

void ExploreWnd::AskToCancel(uint32_t exploreId) {
    Action<> send {this, [this, exploreId] {
                       Ask(this, New<C2M_ExploreCancel>({.ExploreId = exploreId}), &ExploreWnd::ReloadRecv<M2C_ExploreCancel>, _busy);
                   }};
    AlertYesNoWnd::Create(GetString(kAlertTitle), GetString(kRecallQuestion), GetString(kRecall), GetString(kKeepExploring), send, {});
}

void ExploreWnd::Collect(uint32_t exploreId) {
    Ask(this, New<C2M_ExploreEnd>({.ExploreId = exploreId}), &ExploreWnd::ExploreEndRecv, _busy);
}

void ExploreWnd::Skip(Row<ExploreSetting> xml) {
    const Ref<IExploreData> data = _exploreHelper->GetData(xml->Id);
    Row<ItemSetting> item = data ? SkipItem() : nullptr;
    if (!item) return;
    const DateTime now = GData::ServerTime();
    const int32_t most = ExploreFacts::MostSkips(ExploreRuns::At(now, *xml, *data).LastEnd - now, item->Parameter1,
                                                 Service<ItemManager>().GetItemAmount(item->Id));
    if (most < 1) return AlertMessage::Create(GetString(kNoItems));
    Action<int32_t> send {this, [this, xml, item](int32_t amount) {
                              Ask(this,
                                  New<C2M_ExploreSkip>({.ItemId = item->Id, .Amount = static_cast<uint32_t>(amount), .ExploreId = xml->Id}),
                                  &ExploreWnd::ExploreSkipRecv, _busy);
                          }};
    ExploreSkipWnd::Create({item, xml, data}, most, true, send);
}

void ExploreWnd::AddReservations(Row<ExploreSetting> xml) {
    const Ref<IExploreData> data = _exploreHelper->GetData(xml->Id);
    if (!data || IsFinished(xml) || data->ReservationsAmount >= MostRuns()) return;
    Action<int32_t> send {this, [this, xml](int32_t runs) {
                              Ask(this, New<C2M_ExploreAddReservationsAmount>({.ExploreId = xml->Id, .AddReservationsAmount = runs}),
                                  &ExploreWnd::ReloadRecv<M2C_ExploreAddReservationsAmount>, _busy);
                          }};
    ExploreSelectAmountWnd::Create({true, xml->Name, xml->CostTime}, MostRuns() - data->ReservationsAmount, false, send);
}

void ExploreWnd::GoAllClick() {
    const Array<Ref<ExploreGoData>> plan = ExploreFacts::PlanGoAll(FreeExplores(), *_exploreHelper);
    if (!plan.IsEmpty()) Ask(this, New<C2M_ExploreGoAll>({.Datas = plan}), &ExploreWnd::ReloadRecv<M2C_ExploreGoAll>, _busy);
}

void ExploreWnd::GetAllClick() {
    const Array<uint32_t> ids = FinishedIds();
    if (!ids.IsEmpty()) Ask(this, New<C2M_ExploreGetAll>({.ExploreIds = ids}), &ExploreWnd::ExploreGetAllRecv, _busy);
}

template <class Reply>
void ExploreWnd::ReloadRecv(Ref<Reply> reply) {
    if (!ExploreFacts::ShowError(reply->Result)) ReloadData();
}

void ExploreWnd::ExploreStartRecv(Ref<M2C_ExploreStart> reply) {
    if (!ExploreFacts::ShowError(reply->Result)) Start(PlayStartAni(reply));
}

void ExploreWnd::ExploreSkipRecv(Ref<M2C_ExploreSkip> reply) {
    if (ExploreFacts::ShowError(reply->Result)) return;
    ReloadData();
    const Ref<ExploreData> data = FirstRecord(reply);
    if (data && _exploreHelper->IsRunEndExplore(GData::ServerTime(), Tables().Explore.Find(data->ExploreId), data))
        Collect(data->ExploreId);
}

void ExploreWnd::ExploreEndRecv(Ref<M2C_ExploreEnd> reply) {
    if (!ExploreFacts::ShowError(reply->Result)) Start(PlayEndAni(reply));
}

void ExploreWnd::ExploreGetAllRecv(Ref<M2C_ExploreGetAll> reply) {
    if (ExploreFacts::ShowError(reply->Result)) return;
    if (!reply->ShowGetResults.IsEmpty()) MutiShowInfoWnd::CreateForExplore(true, reply->ShowGetResults, reply->ShowAddProficiencyResult);
    ReloadData();
}

void ExploreWnd::SayFarewell(const Array<Guid>& heroes) {
    const Array<uint32_t> ids = ExploreFacts::HeroIdsOf(heroes);
    if (ids.IsEmpty() || _heroVoicePlayAni->LoadingVoiceData()) return;
    _heroVoicePlayAni->PlayerGoBattleVoice(RandomOne(ids), {});
}

Routine ExploreWnd::PlayStartAni(Ref<M2C_ExploreStart> reply) {
    if (const Ref<ExploreData> data = FirstRecord(reply)) SayFarewell(data->HeroIds);
    co_await ExploreShowStart::CreateToPlay(reply);
    ReloadData();
}

Routine ExploreWnd::PlayEndAni(Ref<M2C_ExploreEnd> reply) {
    const bool isBig = std::ranges::any_of(reply->ShowResult, &ExploreShowResult::BigSuccess);
    co_await (isBig ? ExploreShowBigSuccess::CreateToPlay(reply) : ExploreShowSuccess::CreateToPlay(reply));
    ReloadData();

    Array<ExploreResultWnd::ShowData> pages = ExploreResultWnd::ShowData::Create(reply);
    if (pages.IsEmpty()) co_return;
    const Ref<ExploreData> data = FirstRecord(reply);
    Row<ExploreSetting> xml = Tables().Explore.Find(data->ExploreId);
    pages.Last().DataIsRuning = _exploreHelper->IsRuningExplore(data);
    pages.Last().XmlOpen = xml->IsOpen(GData::ServerTime());
    ExploreResultWnd::Create(pages, {this, [this, xml, reply] { ExploreStartSend(xml, reply->LastHeroIds); }},
                             {this, [this, xml] { AskToCancel(xml->Id); }}, {});
}

}  // namespace game
