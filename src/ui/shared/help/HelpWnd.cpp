#include "ui/shared/help/HelpWnd.h"

#include "core/Ask.h"
#include "core/Widgets.h"
#include "core/alerts/ResultTexts.h"
#include "core/extensions/SplitInitial.h"
#include "engine/input/Keys.h"
#include "protocol/Guides.h"
#include "settings/ParameterSetting.h"
#include "settings/RowSearch.h"
#include "settings/SmallRows.h"
#include "state/managers/Character.h"
#include "state/managers/GuideManager.h"
#include "ui/shared/Guide.h"
#include "ui/widgets/figures/HeroSDObj.h"
#include "ui/widgets/loading/PicturePath.h"
#include "ui/widgets/tabs/PageGrid.h"

namespace game {

namespace {

struct Subject {
    WndGroupValueType Kind;
    uint32_t Group, SubGroup;
};
constexpr Subject kSubjects[] {
    {WndGroupValueType::PlayerInfoWnd, 18, 2},
    {WndGroupValueType::WarehouseWnd, 18, 3},
    {WndGroupValueType::HeroBookWnd, 18, 4},
    {WndGroupValueType::ExploreWnd, 18, 6},
    {WndGroupValueType::DrawCardWnd, 18, 7},
    {WndGroupValueType::ShopWnd, 18, 8},
    {WndGroupValueType::TeamWnd, 1, 4},
    {WndGroupValueType::StageInfoWnd, 1, 5},
    {WndGroupValueType::HeroStrengthenWnd_Status, 3, 1},
    {WndGroupValueType::HeroStrengthenWnd_Lv, 3, 2},
    {WndGroupValueType::HeroStrengthenWnd_RankUp, 3, 3},
    {WndGroupValueType::HeroStrengthenWnd_Skill, 3, 4},
    {WndGroupValueType::HeroStrengthenWnd_Favorability, 3, 5},
    {WndGroupValueType::HeroStrengthenWnd_PotentialStimulation, 3, 6},
    {WndGroupValueType::EquipSelectWnd, 4, 1},
    {WndGroupValueType::EquipStrengthenWnd_StrengthenAndRankUp, 4, 2},
    {WndGroupValueType::EquipStrengthenWnd_Enchant, 4, 3},
    {WndGroupValueType::StageAreaWnd, 5, 1},
    {WndGroupValueType::StageMapWnd, 5, 2},
    {WndGroupValueType::StageChallengeWnd, 5, 3},
    {WndGroupValueType::ExpeditionSelectWnd, 5, 4},
    {WndGroupValueType::TowerStageWnd, 5, 5},
    {WndGroupValueType::GuildWnd_None, 12, 1},
    {WndGroupValueType::GuildWnd_Msg, 12, 2},
    {WndGroupValueType::GuildWnd_CheckIn, 12, 3},
    {WndGroupValueType::GuildWnd_Donate, 12, 4},
    {WndGroupValueType::GuildWnd_Member, 12, 5},
    {WndGroupValueType::GuildBossMapWnd, 12, 6},
    {WndGroupValueType::GuildBossWnd, 12, 7},
    {WndGroupValueType::QuestWnd, 18, 5},
    {WndGroupValueType::PVPWnd, 5, 6},
    {WndGroupValueType::PermanentRaidWnd, 14, 1},
    {WndGroupValueType::ExpeditionMapWnd_Activity, 21, 1},
    {WndGroupValueType::ArriveWnd, 22, 1},
    {WndGroupValueType::ArriveWnd_Raid, 22, 2},
    {WndGroupValueType::TowerStageWnd_Activity, 23, 1},
    {WndGroupValueType::QuestBingoWnd, 24, 1},
    {WndGroupValueType::CostBingoWnd, 25, 1},
    {WndGroupValueType::MonopolyWnd, 26, 1},
    {WndGroupValueType::DrawAwardWnd, 27, 1},
    {WndGroupValueType::PokeAwardWnd, 28, 1},
    {WndGroupValueType::IntegralAwardWnd, 29, 1},
    {WndGroupValueType::MonthlyActivityWnd, 30, 1},
    {WndGroupValueType::EventActivityWnd, 30, 2},
    {WndGroupValueType::FlopCardAwardWnd, 31, 1},
    {WndGroupValueType::ResidentWnd, 18, 9},
    {WndGroupValueType::StageChallengeAPWnd, 5, 8},
    {WndGroupValueType::DamageBattleWnd, 32, 1},
    {WndGroupValueType::MoraEventWnd, 33, 1},
    {WndGroupValueType::ASMRWnd, 34, 1},
    {WndGroupValueType::TempleWnd, 35, 1},
};

constexpr uint32_t kTitle = 2203, kTitleShadow = 2204;
const ResultTexts<M2C_SetDispersionGuide> kSetDispersionGuide {Run(M2C_SetDispersionGuide::ResultType::Load_Db_Fail, 4181, 3)};

/// Without `pageId` all pages of the subject, else those with this id or none.
HelpWnd::Pages PagesOf(uint32_t groupId, uint32_t subGroupId, std::optional<uint32_t> pageId = {}) {
    return SortedById(RowsWhere(Tables().Help, [&](Row<HelpSetting> row) {
        const bool fitsPage = !pageId || row->PageId == 0 || row->PageId == *pageId;
        return row->GroupId == groupId && row->SubGroupId == subGroupId && fitsPage;
    }));
}

Routine RecordFirstVisit(DispersionGuideFlagType flag, WndGroupValueType valueType, uint32_t pageId, Action<> callBack) {
    Ref<M2C_SetDispersionGuide> reply = co_await Ask(New<C2M_SetDispersionGuide>({.DispersionGuideFlag = flag}));
    if (!reply || kSetDispersionGuide.ShowError(reply)) {
        callBack();
        co_return;
    }
    // A press would lead away, and the help would open over the next window. Presses are ignored for half a second only, since a window
    // that opens meanwhile may ask whether to load its archive again.
    RestPresses(0.5, 0);
    // A window asks for its help while it is still opening, and has to be there first.
    while (GData::PermanentControl->IsWndOpening) co_await NextFrame {};
    HelpWnd::Create(valueType, pageId, callBack);
}

}  // namespace

COMPONENT_FIELDS(HelpWnd, _pageGridHorizontal, _closeBtn, _leftBtn, _rightBtn, _heroSDObj, _title, _titleShadow, _info, _infoObj, _pic,
                 _cycleMode)
const WindowSetup HelpWnd::Setup {.Template = "Assets/Bundles/GUI/HelpWnd/HelpWnd"};

void HelpWnd::Create(uint32_t groupId, uint32_t subGroupId, uint32_t pageId, Action<> callBack) {
    OpenPages(PagesOf(groupId, subGroupId, pageId), Mode::Free, std::move(callBack));
}

void HelpWnd::Create(WndGroupValueType groupValueType, uint32_t pageId, Action<> callBack) {
    const auto [groupId, subGroupId] = GetHelpGroupValue(groupValueType);
    Create(groupId, subGroupId, pageId, std::move(callBack));
}

void HelpWnd::CreateWithDispersionGuideCheck(WndGroupValueType valueType, uint32_t pageId, bool noneOpen, Action<> callBack) {
    if (Guide::IsRunning()) return;
    const DispersionGuideFlagType flag = Service<GuideManager>().DispersionGuideFlagCheckShow(valueType);
    if (flag != DispersionGuideFlagType::None) {
        GData::StartRoutine(RecordFirstVisit(flag, valueType, pageId, std::move(callBack)));
    } else if (noneOpen) {
        Create(valueType, pageId, std::move(callBack));
    } else {
        callBack();
    }
}

void HelpWnd::CreateForGuid(uint32_t groupId, uint32_t subGroupId, Action<> endBack) {
    OpenPages(PagesOf(groupId, subGroupId), Mode::Guided, std::move(endBack));
}

void HelpWnd::CreateForGuidToClose(uint32_t groupId, uint32_t subGroupId) {
    OpenPages(PagesOf(groupId, subGroupId), Mode::ClosedByGuide, {});
}

void HelpWnd::OpenPages(const Pages& pages, Mode mode, Action<> endBack) {
    if (!pages.IsEmpty()) return Open<HelpWnd>(endBack, pages, mode);
    if (mode != Mode::Free) Log::Warning("A help step of the tutorial has no pages.");
    endBack();
}

std::pair<uint32_t, uint32_t> HelpWnd::GetHelpGroupValue(WndGroupValueType valueType) {
    const Subject* found = std::ranges::find(kSubjects, valueType, &Subject::Kind);
    return found == std::end(kSubjects) ? std::pair(0u, 0u) : std::pair(found->Group, found->SubGroup);
}

Text HelpWnd::PicPath(const Text& pic) {
    return PicturePath(pic);
}

Array<Text> HelpWnd::Assets(const Pages& pages, Mode) {
    Array<Text> paths;
    for (Row<HelpSetting> page : pages) {
        if (!page->Pic.IsEmpty()) paths.Add(PicPath(page->Pic));
    }
    return paths;
}

void HelpWnd::SetData(const Pages& pages, Mode mode) {
    _helpXmls = pages;
    _needForGuidClose = mode == Mode::ClosedByGuide;
    const uint32_t mainHero = Service<Character>().MainHeroBookId();
    _heroSDObj->SetData(Tables().Hero.Find(mainHero) ? mainHero : GetParameter<uint32_t>(ParameterDefine::GuideHero), {});

    const bool hasSeveral = pages.Count() > 1;
    _pageGridHorizontal->SetData(static_cast<int32_t>(pages.Count()), {});
    _pageGridHorizontal->Show(hasSeveral);
    _leftBtn->Show(hasSeveral);
    _rightBtn->Show(hasSeveral);
    _leftBtn->Click.Add({this, [this] { Turn(false); }});
    _rightBtn->Click.Add({this, [this] { Turn(true); }});
    SetInfo();

    if (!hasSeveral) return OfferClose();
    if (mode == Mode::Free) return;
    _cycleMode = false;
    _closeBtn->Hide();
    _leftBtn->Hide();
}

bool HelpWnd::IsLastPage() const {
    return _pageGridHorizontal->SelectIndex() == _pageGridHorizontal->Count() - 1;
}

void HelpWnd::SetInfo() {
    const HelpSetting& page = *_helpXmls[_pageGridHorizontal->SelectIndex()];
    const auto [initial, rest] = SplitInitial(page.SubTitle);
    _title->text = FormatString(kTitle, initial, rest);
    _titleShadow->text = FormatString(kTitleShadow, initial, rest);
    _infoObj->Show(!page.Info.IsEmpty());
    _info->text = page.Info;
    _pic->sprite = Loaded<Sprite>(PicPath(page.Pic));
}

void HelpWnd::Turn(bool forward) {
    const bool hasTurned = forward ? _pageGridHorizontal->SetNext() : _pageGridHorizontal->SetLast();
    if (hasTurned) SetInfo();
    if (!_cycleMode) {
        _leftBtn->Show(_pageGridHorizontal->SelectIndex() > 0);
        _rightBtn->Show(!IsLastPage());
    }
    if (!_closeBtn->IsShown() && IsLastPage()) OfferClose();
}

void HelpWnd::OfferClose() {
    _closeBtn->Show();
    if (_needForGuidClose) Guide::Ready(this);
}

}  // namespace game
