#include "ui/stages/temple/TemplePopups.h"

#include "core/Widgets.h"
#include "rules/heroes/HeroRows.h"
#include "rules/stages/StageRows.h"
#include "rules/temples/TempleProcess.h"
#include "ui/stages/temple/TempleParts.h"
#include "ui/widgets/icons/SuperIcon.h"

namespace game {

COMPONENT_FIELDS(TemplePerform, _background)
COMPONENT_FIELDS(TempleStageList, _stageName, _condText, _recommendPower, _lockText, _stars, _lockObj)
COMPONENT_FIELDS(TempleStageListWnd, _scroller, _cellTemplate, _noDataTip)
COMPONENT_FIELDS(TempleStageCondWnd, _title, _condStars, _condTexts)
COMPONENT_FIELDS(TempleRewardObj, _title1, _title2, _stars, _items, _obtainedMark)
COMPONENT_FIELDS(TempleRewardWnd, diffTabBtns, _scroller, _cellTemplate)
const WindowSetup TemplePerform::Setup {.Template = "Assets/Bundles/GUI/TempleWnd/TemplePerform", .Back = BackKey::None};
const WindowSetup TempleStageListWnd::Setup {.Template = "Assets/Bundles/GUI/TempleWnd/TempleStageListWnd"};
const WindowSetup TempleStageCondWnd::Setup {.Template = "Assets/Bundles/GUI/TempleWnd/TempleStageCondWnd"};
const WindowSetup TempleRewardWnd::Setup {.Template = "Assets/Bundles/GUI/TempleWnd/TempleRewardWnd"};

namespace {

using Stage = Row<TempleStageSetting>;

constexpr uint32_t kStarsInAll = 37019, kEarnStars = 37020, kCondTitle = 37026, kFirstCondText = 37601;

/// Texts with consecutive ids that name the values from 1 on.
struct Names {
    uint32_t First, Count;

    Text Of(uint32_t value) const { return value >= 1 && value <= Count ? GetString(First + value - 1) : Text(""); }
};
constexpr Names kElements {37301, 6}, kRarities {37401, 3}, kArms {37501, 9};

Text StageName(uint32_t stageId) {
    const Row<StageSetting> stage = Tables().Stage.Find(stageId);
    return stage ? stage->Name : Text("");
}

}  // namespace

void TemplePerform::Create(int32_t bgLength, const Array<Asset<Sprite>>& pieces) {
    Open<TemplePerform>(bgLength, pieces);
}

void TemplePerform::SetData(int32_t bgLength, const Array<Asset<Sprite>>& pieces) {
    _background->SetData(pieces, bgLength);
}

void TempleStageList::SetData(Stage stage, const TempleProgress& progress) {
    const Row<StageSetting> stageXml = Tables().Stage.Find(stage->StageId);
    _stageName->text = StageName(stage->StageId);
    _recommendPower->text = stageXml ? Format("{0}", stageXml->RecommendPower) : Text("");
    _condText->text = stage->StarCondText;
    _stars->SetData(stage->DiffType, progress.Stars(stage));
    _lockText->text = progress.LockText(stage);
    _lockObj->Show(!_lockText->text.IsEmpty());
}

void TempleStageListWnd::Create(Ref<TempleLoad> templeLoad, TempleDiffType diffType, Action<Stage> onGoBattle) {
    Open<TempleStageListWnd>(onGoBattle, TempleProgress(templeLoad), diffType);
}

void TempleStageListWnd::SetData(const TempleProgress& progress, TempleDiffType diffType) {
    _list.Init(_scroller, _cellTemplate, {this, [progress](const Stage& stage, TempleStageList& cell) { cell.SetData(stage, progress); }});
    _list.OnClick = {this, [this](const Stage& stage, TempleStageList& cell) {
        if (!cell.IsLock()) Answer(stage);
    }};
    _list.WhenEmpty = _noDataTip;
    _list.Show(progress.Stages(diffType));
}

void TempleStageCondWnd::Create(Stage stage) {
    if (stage) Open<TempleStageCondWnd>(stage);
}

Text TempleStageCondWnd::GetCondText(const TempleStarCond& cond) {
    using enum TempleStarCondType;
    const uint32_t text = kFirstCondText + static_cast<uint32_t>(cond.Type);
    switch (cond.Type) {
        case 無: return GetString(text);
        case 英雄限制: {
            const Row<HeroBookSetting> hero = Tables().HeroBook.Find(cond.Target);
            return FormatString(text, hero ? hero->Name : Text(""));
        }
        case 屬性限制:
        case 每隊屬性限制: return FormatString(text, cond.Num, kElements.Of(cond.Target));
        case 稀有度限制:
        case 每隊稀有度限制: return FormatString(text, cond.Num, kRarities.Of(cond.Target));
        case 武器限制:
        case 每隊武器限制: return FormatString(text, cond.Num, kArms.Of(cond.Target));
        case 總回合限制:
        case 全員HP百分比: return FormatString(text, cond.Target);
    }
    return "";
}

void TempleStageCondWnd::SetData(Stage stage) {
    _title->text = FormatString(kCondTitle, StageName(stage->StageId));
    for (size_t i = 0; i < _condTexts.Count(); ++i) {
        const bool isThere = i < stage->StarConds.Count();
        _condTexts[i]->Object().Parent()->Show(isThere);
        if (!isThere) continue;
        _condStars[i]->SetData(stage->DiffType, 1);
        _condTexts[i]->text = GetCondText(stage->StarConds[i]);
    }
}

void TempleRewardObj::SetData(TempleDiffType diffType, Row<TempleStarRewardSetting> step, bool isReached) {
    _title1->text = FormatString(kStarsInAll, step->Star);
    _title2->text = FormatString(kEarnStars, step->Star);
    _stars->SetData(diffType, 1);
    _obtainedMark->Show(isReached);
    for (size_t i = 0; i < _items.Count(); ++i) {
        _items[i]->Show(i < step->Items.Count());
        if (i < step->Items.Count()) _items[i]->SetItem(step->Items[i]->ItemId, step->Items[i]->Amount);
    }
}

void TempleRewardWnd::Create(Ref<TempleLoad> templeLoad, TempleDiffType diffType) {
    Open<TempleRewardWnd>(TempleProgress(templeLoad), diffType);
}

void TempleRewardWnd::SetData(const TempleProgress& progress, TempleDiffType diffType) {
    _list.Init(_scroller, _cellTemplate, {this, [this, progress](const Row<TempleStarRewardSetting>& step, TempleRewardObj& cell) {
        cell.SetData(_tabs.Selected(), step, progress.StarTotal(_tabs.Selected()) >= step->Star);
    }});
    _tabs.Bind(diffTabBtns, {{TempleDiffType::一般難度}, {TempleDiffType::EX難度}});
    _tabs.OnShow = {this, [this, temple = progress.Temple()](TempleDiffType shown) {
        if (temple) _list.Update(TempleProcess::GetStarRewards(Tables(), *temple, shown));
    }};
    _tabs.Select(diffType);
}

}  // namespace game
