#include "ui/shared/titles/TitleChoice.h"

#include "core/Ask.h"
#include "core/GData.h"
#include "core/Widgets.h"
#include "core/alerts/AlertWnd.h"
#include "core/alerts/ResultTexts.h"
#include "protocol/Account.h"
#include "protocol/Quests.h"
#include "rules/quests/QuestRows.h"
#include "state/extensions/QuestExtensions.h"
#include "state/managers/Character.h"

namespace game {

namespace {

constexpr uint32_t kNothingChosenText = 4804, kNoTitleText = 4811, kChangedText = 4812;

using TitleChangeResult = M2C_ChangeDesignation::ResultType;
const ResultTexts<M2C_ChangeDesignation> kChangeDesignation {
    Others::Nothing,
    {Run(TitleChangeResult::QuestDataError, 4815, 2), Run(TitleChangeResult::QuestNotFinish, 4818, 2), {TitleChangeResult::NoTitle, 4821}}};

uint32_t WornId() {
    return Service<Character>().DesignationId();
}

Text TitleText(uint32_t questId) {
    if (questId == 0) return GetString(kNoTitleText);
    Row<QuestSetting> quest = Tables().Quest.Find(questId);
    return quest ? quest->AchievementGet : Text("");
}

}  // namespace

void TitleChoice::Init(const Widgets& widgets) {
    _widgets = widgets;
    _allDatas.Init(widgets.Scroller, widgets.SlotTemplate, {this, [this](const Row<QuestSetting>& title, ChangeDesignationObj& entry) {
        entry.SetData(title);
        entry.SetSelect(title == _selectQuestXml);
    }});
    _allDatas.WhenEmpty = widgets.WhenEmpty;
    _allDatas.OnClick = {this, [this](const Row<QuestSetting>& title, ChangeDesignationObj&) {
        _selectQuestXml = title;
        _allDatas.Refresh();
        SetSelectInfo();
    }};
    widgets.SureBtn->Click.Add({this, &TitleChoice::SureBtnClick});
}

void TitleChoice::Show(const AchievementSortFilterData& filter) {
    const Array<Row<QuestSetting>> titles = filter.GetShowData(GData::ServerTime());
    const int index = std::max(titles.IndexOf(Tables().Quest.Find(WornId())), 0);
    _selectQuestXml = titles.IsEmpty() ? nullptr : titles[index];
    _allDatas.Show(titles);
    if (_selectQuestXml) _allDatas.JumpTo(index);
    SetSelectInfo();
}

void TitleChoice::Update(const AchievementSortFilterData& filter) {
    _allDatas.Update(filter.GetShowData(GData::ServerTime()));
    SetSelectInfo();
}

bool TitleChoice::CanWearSelected() const {
    return _selectQuestXml && _selectQuestXml->Id != WornId() && HoldsTitle(_selectQuestXml);
}

void TitleChoice::SetSelectInfo() {
    _widgets.Content->text = _selectQuestXml ? QuestExtensions::GetContentShow(Tables(), _selectQuestXml) : GetString(kNothingChosenText);
    _widgets.SureMask->Show(!CanWearSelected());
}

void TitleChoice::SureBtnClick() {
    if (!CanWearSelected()) return;
    Ask(this, New<C2M_ChangeDesignation>({.NewDesignationId = _selectQuestXml->Id}), &TitleChoice::ChangeDesignationRecv, _busy);
}

void TitleChoice::ChangeDesignationRecv(Ref<M2C_ChangeDesignation> reply) {
    if (kChangeDesignation.ShowError(reply)) return;
    AlertWnd::Create(Text(), FormatString(kChangedText, TitleText(reply->OldDesignationId), TitleText(WornId())), Text(), ChangeSeen);
    if (ChangeSeen) return;
    _allDatas.Show(_allDatas.Items());
    SetSelectInfo();
}

}  // namespace game
