#include "ui/titles/ChangeDesignationWnd.h"

#include "core/Ask.h"
#include "core/Widgets.h"
#include "core/alerts/AlertWnd.h"
#include "core/alerts/ResultTexts.h"
#include "protocol/Account.h"
#include "protocol/Quests.h"
#include "rules/quests/QuestRows.h"
#include "state/extensions/QuestExtensions.h"
#include "state/managers/Character.h"
#include "ui/titles/AchievementSortFilterWnd.h"
#include "ui/titles/DesignationGetWnd.h"

namespace game {

COMPONENT_FIELDS(ChangeDesignationWnd, _scroller, _slotTemplate, _sureBtn, _filterBtn, _sureBlack, _filterText, _designationContent)
const WindowSetup ChangeDesignationWnd::Setup {.Template = "Assets/Bundles/GUI/ChangeDesignationWnd/ChangeDesignationWnd"};

namespace {

constexpr uint32_t kNothingChosenText = 4804, kNoTitleText = 4811, kChangedText = 4812;

using Result = M2C_ChangeDesignation::ResultType;
const ResultTexts<M2C_ChangeDesignation> kChangeDesignation {
    Others::Nothing, {Run(Result::QuestDataError, 4815, 2), Run(Result::QuestNotFinish, 4818, 2), {Result::NoTitle, 4821}}};

uint32_t WornId() {
    return Service<Character>().DesignationId();
}

Text TitleText(uint32_t questId) {
    if (questId == 0) return GetString(kNoTitleText);
    Row<QuestSetting> quest = Tables().Quest.Find(questId);
    return quest ? quest->AchievementGet : Text("");
}

}  // namespace

void ChangeDesignationWnd::Create(Action<> updateAction) {
    Open<ChangeDesignationWnd>(updateAction);
}

void ChangeDesignationWnd::SetData(Action<> updateAction) {
    _updateAction = std::move(updateAction);
    _allDatas.Init(_scroller, _slotTemplate, {this, [this](const Row<QuestSetting>& title, ChangeDesignationObj& entry) {
                                                  entry.SetData(title);
                                                  entry.SetSelect(title == _selectQuestXml);
                                              }});
    _allDatas.OnClick = {this, [this](const Row<QuestSetting>& title, ChangeDesignationObj&) {
                             _selectQuestXml = title;
                             _allDatas.Refresh();
                             SetSelectInfo();
                         }};
    _sureBtn->Click.Add({this, &ChangeDesignationWnd::SureBtnClick});
    _filterBtn->Click.Add({this, [this] {
                               AchievementSortFilterWnd::Create(_achievementSortFilterData, AchievementSortFilterWnd::UseType::None,
                                                                {this, &ChangeDesignationWnd::SetCreate});
                           }});
    SetCreate({});
    DesignationGetWnd::CheckCreate();
}

void ChangeDesignationWnd::SetCreate(AchievementSortFilterData filter) {
    _achievementSortFilterData = filter;
    const Array<Row<QuestSetting>> titles = filter.GetShowData(GData::ServerTime());
    const int index = std::max(titles.IndexOf(Tables().Quest.Find(WornId())), 0);
    _selectQuestXml = titles.IsEmpty() ? nullptr : titles[index];
    _allDatas.Show(titles);
    if (_selectQuestXml) _allDatas.JumpTo(index);
    SetSelectInfo();
}

void ChangeDesignationWnd::SetSelectInfo() {
    _designationContent->text =
        _selectQuestXml ? QuestExtensions::GetContentShow(Tables(), _selectQuestXml) : GetString(kNothingChosenText);
    _sureBlack->Show(!CanWear(_selectQuestXml));
    _filterText->text = _achievementSortFilterData.Caption();
}

bool ChangeDesignationWnd::CanWear(Row<QuestSetting> title) {
    return title && title->Id != WornId() && HoldsTitle(title);
}

void ChangeDesignationWnd::SureBtnClick() {
    if (!CanWear(_selectQuestXml)) return;
    Ask(this, New<C2M_ChangeDesignation>({.NewDesignationId = _selectQuestXml->Id}), &ChangeDesignationWnd::ChangeDesignationRecv, _busy);
}

bool ChangeDesignationWnd::ShowResult(const Ref<M2C_ChangeDesignation>& reply, Action<> changeSeen) {
    if (kChangeDesignation.ShowError(reply)) return false;
    AlertWnd::Create(Text(), FormatString(kChangedText, TitleText(reply->OldDesignationId), TitleText(WornId())), Text(), changeSeen);
    return true;
}

void ChangeDesignationWnd::ChangeDesignationRecv(Ref<M2C_ChangeDesignation> reply) {
    ShowResult(reply, {this, [this] {
                           _updateAction();
                           CloseWnd();
                       }});
}

}  // namespace game
