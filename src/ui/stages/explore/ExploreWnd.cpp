/*
 * Runs the explore screen: lists explores, sends heroes out and takes in what they bring back. The
 * board holds the slots and calls back into this window for start, cancel, collect, skip and added
 * runs, which become requests that share _busy. A reply is first tested for an error; a good one
 * reloads the board, after an animation if it answers a single start or collect. The covers on the
 * two buttons that act on many slots also depend on the clock, so OnFrame refreshes them on a
 * pulse.
 */
#include "ui/stages/explore/ExploreWnd.h"

#include "core/Ask.h"
#include "core/Widgets.h"
#include "core/alerts/AlertMessage.h"
#include "engine/time/Clock.h"
#include "libs/utilities/RandomOne.h"
#include "protocol/Explores.h"
#include "rules/events/ActivityAdd.h"
#include "settings/RowSearch.h"
#include "state/WndGroupValueType.h"
#include "state/managers/ActivityAddManager.h"
#include "state/managers/ExploreManager.h"
#include "ui/shared/explores/ExplorePickers.h"
#include "ui/shared/explores/ExploreResults.h"
#include "ui/shared/heroes/HeroVoicePlayAni.h"
#include "ui/stages/explore/ExploreObj.h"
#include "ui/widgets/figures/HeroPicObj.h"
#include "ui/widgets/rewards/MutiShowInfoWnd.h"
#include "ui/widgets/time/RunningLine.h"

namespace game {

COMPONENT_FIELDS(ExploreWnd, _heroBookId, _heroUseSkeleton, _heroPicObj, _periodActivityShow, _scroller, _exploreObjTemplate, _goAllBtn,
                 _getAllBtn, _goAllBtnMask, _getAllBtnMask)
const WindowSetup ExploreWnd::Setup {.Template = "Assets/Bundles/GUI/ExploreWnd/ExploreWnd", .On = Layer::Main};

// Gives the shared explore code access to ExploreManager. It keeps no copy, so each call sees the
// current state.
class ExploreWnd::ExploreHelper final : public IExploreHelper {
public:
    int32_t MaxExploreHeroAmount() const override { return Service<ExploreManager>().MaxExploreHeroAmount(); }
    Ref<IExploreData> GetData(uint32_t id) const override { return Service<ExploreManager>().GetData(id); }
    // Builds a new array because an array of ExploreData references does not convert to one of the
    // interface type.
    Array<Ref<IExploreData>> Datas() const override {
        Array<Ref<IExploreData>> datas;
        for (const Ref<ExploreData>& data : Service<ExploreManager>().Datas()) datas.Add(data);
        return datas;
    }
};

namespace {

// The limit covers runs already reserved as well as new ones; AddReservations subtracts the
// former.
int32_t MostRuns() {
    return GetParameter<int32_t>(ParameterDefine::Explore_MaxReservationsAmount);
}

// Takes any reply that has UpdateExplores, and gives null if that is empty.
Ref<ExploreData> FirstRecord(const auto& reply) {
    return reply->UpdateExplores.IsEmpty() ? nullptr : reply->UpdateExplores.First();
}

}  // namespace

void ExploreWnd::Create() {
    Open<ExploreWnd>();
}

void ExploreWnd::SetData() {
    // Must come first: the board takes the helper in Init, and Listed calls it during ReloadData.
    _exploreHelper = std::make_shared<ExploreHelper>();
    _heroVoicePlayAni = std::make_shared<HeroVoicePlayAni>(this, Func<bool()>(this, [] { return true; }));
    _heroPicObj->SetData(_heroBookId, _heroUseSkeleton);
    _goAllBtn->Click.Add({this, &ExploreWnd::GoAllClick});
    _getAllBtn->Click.Add({this, &ExploreWnd::GetAllClick});
    _board.Init(_scroller, _exploreObjTemplate, _exploreHelper);
    _board.Start = {this, &ExploreWnd::ExploreStartSend};
    _board.Cancel = {this, &ExploreWnd::Cancel};
    _board.Collect = {this, &ExploreWnd::Collect};
    _board.Skip = {this, &ExploreWnd::Skip};
    _board.AddAmount = {this, &ExploreWnd::AddReservations};
    ShowEventBonuses();
    ReloadData();
    ShowHelpOnFirstVisit(WndGroupValueType::ExploreWnd);
}

// The helper is null until SetData has run, so its test keeps the covers from being worked out on
// a board that is not set up.
void ExploreWnd::OnFrame() {
    if (_exploreHelper && _pulse.Beats()) UpdateCovers();
}

void ExploreWnd::ShowEventBonuses() {
    const ActivityAddStageAdd bonuses = Service<ActivityAddManager>().GetActivityAddStageAdd();
    // A ratio of 1 adds nothing. The line is hidden only if neither ratio is above 1: 1 and 1.2
    // still show it, 1 and 1 do not.
    if (bonuses.Explore_Award_Add_Ratio(0) <= 1 && bonuses.Hero_Stage_SkillExp_Ratio(0) <= 1) return _periodActivityShow->Hide();
    _periodActivityShow->SetData(ActivityAddManager::GetActivityAddExploreAddText(
        bonuses, {ActivityAddType::Explore_Award_Add_Ratio, ActivityAddType::Hero_Stage_SkillExp_Ratio}, 0));
}

// An explore that is still running stays listed after its opening time is over, so its slot does
// not vanish while heroes are out.
Array<Row<ExploreSetting>> ExploreWnd::Listed() const {
    return RowsWhere(Tables().Explore, [this](Row<ExploreSetting> xml) {
        return _exploreHelper->IsRuningExplore(xml->Id) || xml->IsOpen(GData::ServerTime());
    });
}

// The covers are worked out from the slots on the board, so the board has to be filled first.
void ExploreWnd::ReloadData() {
    _board.Show(Listed());
    UpdateCovers();
}

void ExploreWnd::OnOutdated() {
    _board.Update(Listed());
    UpdateCovers();
}

// Uses the same lists as the two clicks. An uncovered go-all button only means that an explore is
// free; GoAllClick deals with the case that nobody can go.
void ExploreWnd::UpdateCovers() {
    _goAllBtnMask->Show(FreeExplores().IsEmpty());
    _getAllBtnMask->Show(FinishedIds().IsEmpty());
}

Array<Row<IExploreSetting>> ExploreWnd::FreeExplores() const {
    Array<Row<IExploreSetting>> free;
    for (const ExploreBoard::ShowData& slot : _board.Shown()) {
        // Opening time is tested again, because the board also holds closed explores that still
        // run, and one may have closed since it was listed.
        const bool isFree = slot.Xml->IsOpen(GData::ServerTime()) && !_board.IsRunning(slot.Xml);
        if (isFree && !ExploreFacts::CheckExploreLock(*slot.Xml)) free.Add(slot.Xml);
    }
    return free;
}

Array<uint32_t> ExploreWnd::FinishedIds() const {
    Array<uint32_t> ids;
    for (const ExploreBoard::ShowData& slot : _board.Shown()) {
        if (_board.IsFinished(slot.Xml)) ids.Add(slot.Xml->Id);
    }
    return ids;
}

// The heroes are already chosen here; what is left to ask is the number of runs. The action keeps
// its own copies of the row and the heroes until the answer comes.
void ExploreWnd::ExploreStartSend(Row<IExploreSetting> xml, Array<Guid> selectHeros) {
    Action<int32_t> send {this, [this, xml, selectHeros](int32_t runs) {
        Ask(this, New<C2M_ExploreStart>({.ExploreId = xml->Id, .ReservationsAmount = runs, .HeroIds = selectHeros}),
            &ExploreWnd::ExploreStartRecv, _busy);
    }};
    ExploreSelectAmountWnd::Create({.ExploreName = xml->Name, .CostTime = xml->CostTime}, MostRuns(), /*useMax=*/false, send);
}

void ExploreWnd::Cancel(uint32_t exploreId) {
    Ask(this, New<C2M_ExploreCancel>({.ExploreId = exploreId}), &ExploreWnd::ReloadRecv<M2C_ExploreCancel>, _busy);
}

void ExploreWnd::Collect(uint32_t exploreId) {
    Ask(this, New<C2M_ExploreEnd>({.ExploreId = exploreId}), &ExploreWnd::ExploreEndRecv, _busy);
}

void ExploreWnd::Skip(uint32_t exploreId, uint32_t itemId, uint32_t amount) {
    Ask(this, New<C2M_ExploreSkip>({.ItemId = itemId, .Amount = amount, .ExploreId = exploreId}), &ExploreWnd::ExploreSkipRecv, _busy);
}

// Does nothing at the limit. Below it, only the rest is offered: with a limit of 10 and 7
// reserved, at most 3 can be added.
void ExploreWnd::AddReservations(Row<IExploreSetting> xml, Ref<IExploreData> data) {
    if (data->ReservationsAmount >= MostRuns()) return;
    Action<int32_t> send {this, [this, xml](int32_t runs) {
        Ask(this, New<C2M_ExploreAddReservationsAmount>({.ExploreId = xml->Id, .AddReservationsAmount = runs}),
            &ExploreWnd::ReloadRecv<M2C_ExploreAddReservationsAmount>, _busy);
    }};
    ExploreSelectAmountWnd::Create({true, xml->Name, xml->CostTime}, MostRuns() - data->ReservationsAmount, /*useMax=*/false, send);
}

// The plan can be empty even with free explores, and then a message is shown and nothing is sent.
void ExploreWnd::GoAllClick() {
    const Array<Ref<ExploreGoData>> plan = ExploreFacts::PlanGoAll(FreeExplores(), *_exploreHelper);
    if (plan.IsEmpty()) return AlertMessage::Create(GetString(TextId("Roster.NobodyCanGo")));
    Ask(this, New<C2M_ExploreGoAll>({.Datas = plan}), &ExploreWnd::ReloadRecv<M2C_ExploreGoAll>, _busy);
}

// Works the list out anew, since the cover may lag behind by up to one pulse. An empty list sends
// nothing.
void ExploreWnd::GetAllClick() {
    const Array<uint32_t> ids = FinishedIds();
    if (!ids.IsEmpty()) Ask(this, New<C2M_ExploreGetAll>({.ExploreIds = ids}), &ExploreWnd::ExploreGetAllRecv, _busy);
}

// Serves replies that need nothing but a reload. After an error the board stays as it was.
template <class Reply>
void ExploreWnd::ReloadRecv(Ref<Reply> reply) {
    if (!ExploreFacts::ShowError(reply->Result)) ReloadData();
}

// Leaves the reload to PlayStartAni, so the board keeps its old state until the animation is over.
void ExploreWnd::ExploreStartRecv(Ref<M2C_ExploreStart> reply) {
    if (!ExploreFacts::ShowError(reply->Result)) Start(PlayStartAni(reply));
}

void ExploreWnd::ExploreSkipRecv(Ref<M2C_ExploreSkip> reply) {
    if (ExploreFacts::ShowError(reply->Result)) return;
    ReloadData();
    // A skip may have brought the run to its end. It is then collected at once, without another
    // click; if time is left, the reload is enough.
    const Ref<ExploreData> data = FirstRecord(reply);
    if (data && _exploreHelper->IsRunEndExplore(GData::ServerTime(), Tables().Explore.Find(data->ExploreId), data))
        Collect(data->ExploreId);
}

void ExploreWnd::ExploreEndRecv(Ref<M2C_ExploreEnd> reply) {
    if (!ExploreFacts::ShowError(reply->Result)) Start(PlayEndAni(reply));
}

void ExploreWnd::ExploreGetAllRecv(Ref<M2C_ExploreGetAll> reply) {
    if (ExploreFacts::ShowError(reply->Result)) return;
    if (!reply->ShowGetResults.IsEmpty())
        MutiShowInfoWnd::CreateForExplore(/*showGet=*/true, reply->ShowGetResults, reply->ShowAddProficiencyResult);
    ReloadData();
}

// One hero picked at random speaks. The empty test comes before the pick, which needs at least one
// id, and nothing is said while a voice is still loading.
void ExploreWnd::SayFarewell(const Array<Guid>& heroes) {
    const Array<uint32_t> ids = ExploreFacts::HeroIdsOf(heroes);
    if (ids.IsEmpty() || _heroVoicePlayAni->LoadingVoiceData()) return;
    _heroVoicePlayAni->PlayerGoBattleVoice(RandomOne(ids), {});
}

// The voice is started but not awaited, so it can sound during the animation.
Routine ExploreWnd::PlayStartAni(Ref<M2C_ExploreStart> reply) {
    if (const Ref<ExploreData> data = FirstRecord(reply)) SayFarewell(data->HeroIds);
    co_await ExploreShowStart::CreateToPlay(reply);
    ReloadData();
}

Routine ExploreWnd::PlayEndAni(Ref<M2C_ExploreEnd> reply) {
    // One big success is enough for the big animation: results of no, yes, no play it.
    const bool isBig = std::ranges::any_of(reply->ShowResult, &ExploreShowResult::BigSuccess);
    co_await (isBig ? ExploreShowBigSuccess::CreateToPlay(reply) : ExploreShowSuccess::CreateToPlay(reply));
    ReloadData();

    // Without pages the routine ends here, with the board already reloaded.
    Array<ExploreResultWnd::ShowData> pages = ExploreResultWnd::ShowData::Create(reply);
    if (pages.IsEmpty()) co_return;
    const Ref<ExploreData> data = FirstRecord(reply);
    Row<ExploreSetting> xml = Tables().Explore.Find(data->ExploreId);
    // Only the last page learns whether the run goes on and whether the explore is still open.
    pages.Last().DataIsRuning = _exploreHelper->IsRuningExplore(data);
    pages.Last().XmlOpen = xml->IsOpen(GData::ServerTime());
    // Going again takes the heroes of the last run through the board, and stopping asks there
    // first, so neither sends a request from here.
    const Action<> goAgain {this, [this, xml, reply] { _board.ExploreStartSend(xml, reply->LastHeroIds); }};
    const Action<> stop {this, [this, xml] { _board.AskToCancel(xml->Id); }};
    ExploreResultWnd::Create(pages, goAgain, stop, {});
}

}  // namespace game
