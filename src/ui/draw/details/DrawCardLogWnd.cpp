#include "ui/draw/details/DrawCardLogWnd.h"

#include "core/Ask.h"
#include "core/Widgets.h"
#include "core/alerts/ResultTexts.h"
#include "libs/utilities/Json.h"
#include "protocol/DrawCards.h"
#include "rules/draw/DrawCardRows.h"
#include "rules/heroes/HeroRows.h"
#include "rules/items/ItemRows.h"
#include "settings/ParameterSetting.h"
#include "state/managers/DrawCardManager.h"
#include "ui/draw/perform/DrawArt.h"
#include "ui/draw/results/DrawCardResultHeroSet.h"
#include "ui/widgets/icons/ItemObj.h"
#include "ui/widgets/icons/SuperIcon.h"
#include "ui/widgets/time/Countdown.h"

namespace game {

COMPONENT_FIELDS(DrawCardLogCell, _heroTrans, _superIcon, _itemObj, _fragmentsTransformItem, _arrow)
COMPONENT_FIELDS(DrawCardLogObj, _name, _time, cellObjs)
COMPONENT_FIELDS(DrawCardLogWnd, _tip, _emptyObj, _scroller, _cellTemplate)
const WindowSetup DrawCardLogWnd::Setup {.Template = "Assets/Bundles/GUI/DrawCardWnd/DrawCardLogWnd"};

static const ResultTexts<M2C_GetDrawCardLog> kGetDrawCardLog {Run(M2C_GetDrawCardLog::ResultType::Load_Db_Fail, 10291, 2)};
static constexpr uint32_t kShowsUpTo = 10022;

void DrawCardLogCell::SetData(const Ref<DrawCardResultData>& result) {
    Show(bool(result));
    if (!result) return;
    const bool isCopy = IsHero(result) && !result->IsNew;
    const Row<HeroSetting> hero = Tables().Hero.Find(result->DataId);
    const uint32_t fragments = isCopy && hero ? result->FragmentsAmount : 0;
    const uint32_t surplus = isCopy ? result->FragmentsTransItemAmount : 0;
    SetDrawnIcon(*_superIcon, *result, /*showsAutoSell=*/false);
    _superIcon->Object().SetPosition(_heroTrans[isCopy]->Position());
    _arrow->Show(fragments > 0 && surplus == 0);
    _itemObj->SetData(Tables().Item.Find(fragments ? hero->RankUpItemId : 0), fragments);
    _fragmentsTransformItem->SetData(
        Tables().Item.Find(surplus ? GetParameter<uint32_t>(ParameterDefine::Hero_MaxRank_Transform_ItemId) : 0), surplus);
}

void DrawCardLogObj::SetData(const DrawCardLog& log, const Array<Ref<DrawCardResultData>>& results) {
    const Row<DrawCardSetting> banner = Tables().DrawCard.Find(log.DrawCardId);
    _name->text = banner ? banner->Name : Text();
    _time->text = ExactGameTimeText(log.CreateTime);
    for (size_t i = 0; i < cellObjs.Count(); ++i) cellObjs[i]->SetData(i < results.Count() ? results[i] : nullptr);
}

const Array<Ref<DrawCardResultData>>& DrawCardLogWnd::ShowResultData::DrawResults() const {
    if (_drawResults) return *_drawResults;
    try {
        return _drawResults.emplace(FromJson<Array<Ref<DrawCardResultData>>>(Data->Info));
    } catch (const FormatError&) {
        return _drawResults.emplace();
    }
}

void DrawCardLogWnd::Create() {
    if (Service<DrawCardManager>().IsLoadLog()) return Open<DrawCardLogWnd>();
    GData::PermanentControl->Start(Fetch());
}

Routine DrawCardLogWnd::Fetch() {
    const Ref<M2C_GetDrawCardLog> reply = co_await Ask(New<C2M_GetDrawCardLog>());
    if (!reply) co_return;
    GData::PermanentControl->OpenLoadWnd(OpenAfter(reply));
}

Routine DrawCardLogWnd::OpenAfter(Ref<M2C_GetDrawCardLog> reply) {
    co_await OpenInLine<DrawCardLogWnd>();
    kGetDrawCardLog.ShowError(reply);  // only now, or it would lie under the window
}

void DrawCardLogWnd::SetData() {
    const int32_t limit = GetParameter(ParameterDefine::DrawCard_Log_Load_Limit);
    _tip->text = FormatString(kShowsUpTo, limit);
    Array<Ref<DrawCardLog>> logs = Service<DrawCardManager>().DrawCardLogDatas();
    std::ranges::stable_sort(logs, std::greater(), [](const Ref<DrawCardLog>& log) { return log->CreateTime; });
    Array<ShowResultData> newest;
    for (const Ref<DrawCardLog>& log : logs | std::views::take(std::max(limit, 0))) newest.Add({log});
    _showDatas.Init(_scroller, _cellTemplate,
                    [](const ShowResultData& entry, DrawCardLogObj& cell) { cell.SetData(*entry.Data, entry.DrawResults()); });
    _showDatas.WhenEmpty = _emptyObj;
    _showDatas.Show(newest);
}

}  // namespace game
