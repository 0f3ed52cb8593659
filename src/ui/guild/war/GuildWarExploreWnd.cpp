/*
 * Lists the explores around one boss and lets the player start, cancel, skip and collect them. The
 * board calls handlers set in `OnCreated`, and these build a request with `RequestFor` and send it
 * under the shared `_busy`. Accepted replies are merged into `_exploreHelper`, which the board
 * also reads, so merging has to come before any redraw. `onRefresh` then asks the opener for fresh
 * data, which comes back through `SetData`; after a start or an end it waits for the animation.
 */
#include "ui/guild/war/GuildWarExploreWnd.h"

#include "core/Ask.h"
#include "core/Widgets.h"
#include "core/alerts/AlertWnd.h"
#include "protocol/GuildWars.h"
#include "rules/guilds/GuildWarRows.h"
#include "ui/guild/war/GuildWarRes.h"
#include "ui/guild/war/WarFacts.h"
#include "ui/shared/explores/ExploreResults.h"
#include "ui/widgets/stats/ShareOf.h"

namespace game {

COMPONENT_FIELDS(GuildWarExploreList, _getRes)
COMPONENT_FIELDS(GuildWarExploreWnd, _titleText, _resValue, _resArea, _emptyNote, _resBar, _leftBtn, _rightBtn, _scroller, _cellTemplate)
const WindowSetup GuildWarExploreWnd::Setup {.On = Layer::Front};

void GuildWarExploreList::SetXmlData() {
    ExploreSlot::SetXmlData();
    // The cast holds because the window hands the board rows of `GuildWarExploreSetting` only.
    _getRes->SetData(static_cast<const GuildWarExploreSetting&>(*Xml).GetRes);
}

Handle<GuildWarExploreWnd> GuildWarExploreWnd::Create(const Handle<GuildWarExploreWnd>& pattern, bool isOpen,
                                                      Ref<GuildWarBossClient> bossData, Row<GuildWarBossSetting> bossXml,
                                                      const Array<Ref<GuildWarExploreData>>& datas, bool showArrow) {
    return OpenFrom(pattern, isOpen, bossData, bossXml, datas, showArrow);
}

void GuildWarExploreWnd::OnCreated() {
    // The lambda reads `onClickLeft` at the press, so the opener may set the action after the
    // window has been created.
    _leftBtn->Click.Add({this, [this] { onClickLeft(); }});
    _rightBtn->Click.Add({this, [this] { onClickRight(); }});
    // The board receives the helper once. Later loads change the records inside that same helper,
    // so the board needs no second `Init`.
    _board.Init(_scroller, _cellTemplate, _exploreHelper);
    _board.Start = {this, &GuildWarExploreWnd::ExploreStartSend};
    _board.Cancel = {this, [this](uint32_t exploreId) {
        Ask(this, RequestFor<C2M_GuildWarExploreCancel>(exploreId), &GuildWarExploreWnd::ExploreCancelRecv, _busy);
    }};
    _board.Collect = {this, &GuildWarExploreWnd::Collect};
    _board.Skip = {this, &GuildWarExploreWnd::Skip};
    _board.Declined = {this, [this] { Close(); }};
}

void GuildWarExploreWnd::SetData(bool isOpen, const Ref<GuildWarBossClient>& bossData, Row<GuildWarBossSetting> bossXml,
                                 const Array<Ref<GuildWarExploreData>>& datas, bool showArrow) {
    _isOpen = isOpen;
    _bossData = bossData;
    // The records go in before either page call, since `ShowBoss` asks the helper which explores
    // are running.
    _exploreHelper->LoadData(datas);
    _leftBtn->Show(showArrow);
    _rightBtn->Show(showArrow);
    // Compared before `BossXml` is overwritten. Another boss, or the first call, starts a new
    // page; a reload of the same boss keeps the scroll position and the choice of heroes.
    const bool isOther = BossXml != bossXml;
    BossXml = bossXml;
    if (isOther) return ShowPage();
    UpdatePage();
}

void GuildWarExploreWnd::OnOutdated() {
    // Redraws from the records at hand first, then passes the event on to the opener.
    UpdatePage();
    onOutdated();
}

void GuildWarExploreWnd::ShowPage() {
    _board.Show(ShowBoss());
}

void GuildWarExploreWnd::UpdatePage() {
    _board.Update(ShowBoss());
}

Array<Row<GuildWarExploreSetting>> GuildWarExploreWnd::ShowBoss() {
    _titleText->text = BossXml->Name;
    // The supplies area disappears once the boss has given its maximum: at 100 of 100 it is
    // hidden, at 99 it still shows.
    _resArea->Show(_bossData->Res < BossXml->ExploreMaxRes);
    _resBar->fill = ShareOf(_bossData->Res, BossXml->ExploreMaxRes);
    _resValue->text = Format("{0}/{1}", _bossData->Res, BossXml->ExploreMaxRes);
    Array<Row<GuildWarExploreSetting>> explores = Tables().GuildWarExploreGroup.GetExplore(BossXml->ExploreGroup);
    // A running explore stays listed whatever the time, so that it can still be cancelled or
    // collected. One that is not running needs both an open war and its own opening time. With the
    // war closed and 2 of 5 explores running, 2 remain.
    explores.RemoveIf([this](Row<GuildWarExploreSetting> xml) {
        return !_exploreHelper->IsRuningExplore(xml->Id) && !(_isOpen && xml->IsOpen(GData::ServerTime()));
    });
    _emptyNote->Show(explores.IsEmpty());
    return explores;
}

template <class Request>
Ref<Request> GuildWarExploreWnd::RequestFor(uint32_t exploreId) const {
    // The war and the serial number are read from `BossXml` at the moment of sending, so a request
    // concerns the boss shown then. `Request` can be any type with these three fields.
    auto request = New<Request>();
    request->WarId = BossXml->Id;
    request->SerialNo = BossXml->SerialNo;
    request->ExploreId = exploreId;
    return request;
}

void GuildWarExploreWnd::ExploreStartSend(Row<IExploreSetting> xml, Array<Guid> selectHeros) {
    // Only a start depends on the war being open. Cancel, skip and collect are sent even after it
    // has closed.
    if (!_isOpen) {
        AlertWnd::Create(kWarNotOpen);
        return;
    }
    auto request = RequestFor<C2M_GuildWarExploreStart>(xml->Id);
    request->ReservationsAmount = 1;
    request->HeroIds = std::move(selectHeros);
    Ask(this, request, &GuildWarExploreWnd::ExploreStartRecv, _busy);
}

void GuildWarExploreWnd::Collect(uint32_t exploreId) {
    Ask(this, RequestFor<C2M_GuildWarExploreEnd>(exploreId), &GuildWarExploreWnd::ExploreEndRecv, _busy);
}

void GuildWarExploreWnd::Skip(uint32_t exploreId, uint32_t itemId, uint32_t amount) {
    auto request = RequestFor<C2M_GuildWarExploreSkip>(exploreId);
    request->ItemId = itemId;
    request->Amount = amount;
    Ask(this, request, &GuildWarExploreWnd::ExploreSkipRecv, _busy);
}

/// After a refusal the war is loaded again: a late reply may have changed the explore, and no manager keeps these.
bool GuildWarExploreWnd::ShowError(ExploreProtocolResultType result) {
    const bool isRefused = ExploreFacts::ShowError(result);
    if (isRefused) onRefresh();
    return isRefused;
}

void GuildWarExploreWnd::ExploreStartRecv(Ref<M2C_GuildWarExploreStart> reply) {
    if (ShowError(reply->Result)) return;
    _exploreHelper->UpdateData(reply->UpdateExplores);
    // The new records are already merged, but the opener is asked to reload only when the
    // animation has ended.
    Start(PlayStartAni(reply));
}

void GuildWarExploreWnd::ExploreCancelRecv(Ref<M2C_GuildWarExploreCancel> reply) {
    if (ShowError(reply->Result)) return;
    _exploreHelper->UpdateData(reply->UpdateExplores);
    onRefresh();
}

void GuildWarExploreWnd::ExploreSkipRecv(Ref<M2C_GuildWarExploreSkip> reply) {
    if (ShowError(reply->Result)) return;
    // Only the first record decides what follows. Both it and its row are needed for the end check
    // below.
    const Ref<GuildWarExploreData> record = reply->UpdateExplores.IsEmpty() ? nullptr : reply->UpdateExplores.First();
    const Row<GuildWarExploreSetting> xml = record ? Tables().GuildWarExplores.Find(record->ExploreId) : nullptr;
    if (!xml) return;
    _exploreHelper->UpdateData(reply->UpdateExplores);
    // A skip that reaches the end collects at once, without a second press. The refresh is then
    // left to the handling of that reply.
    if (_exploreHelper->IsRunEndExplore(GData::ServerTime(), xml, record)) return Collect(xml->Id);
    onRefresh();
}

void GuildWarExploreWnd::ExploreEndRecv(Ref<M2C_GuildWarExploreEnd> reply) {
    if (ShowError(reply->Result)) return;
    _exploreHelper->UpdateData(reply->UpdateExplores);
    Start(PlayEndAni(reply));
}

Routine GuildWarExploreWnd::PlayStartAni(Ref<M2C_GuildWarExploreStart> reply) {
    co_await ExploreShowStart::CreateToPlay(reply);
    onRefresh();
}

Routine GuildWarExploreWnd::PlayEndAni(Ref<M2C_GuildWarExploreEnd> reply) {
    // One big success is enough: among three results with one big, the big animation plays for
    // all.
    const bool isBig = std::ranges::any_of(reply->ShowResult, &ExploreShowResult::BigSuccess);
    co_await (isBig ? ExploreShowBigSuccess::CreateToPlay(reply) : ExploreShowSuccess::CreateToPlay(reply));
    Array<ExploreResultWnd::ShowData> pages = ExploreResultWnd::ShowData::Create(reply);
    if (pages.IsEmpty()) co_return onRefresh();
    const Ref<GuildWarExploreData> record = reply->UpdateExplores.First();
    const Row<GuildWarExploreSetting> xml = Tables().GuildWarExplores.Find(record->ExploreId);
    // Only the last page is told whether the explore still runs and whether the war is open. The
    // record was merged before the animation began.
    pages.Last().DataIsRuning = _exploreHelper->IsRuningExplore(record);
    pages.Last().XmlOpen = _isOpen;
    ShowPage();
    // Capturing `reply` keeps the hero ids alive, since the press can come after this routine has
    // finished.
    auto startAgain = [this, xml, reply] { _board.ExploreStartSend(xml, reply->LastHeroIds); };
    // With pages to show, the refresh is handed to the result window instead of running here.
    ExploreResultWnd::Create(pages, {this, startAgain}, {}, onRefresh);
}

}  // namespace game
