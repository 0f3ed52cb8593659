// The talents: skills that the player learns for one boss, for points that grow day by day.

#include "core/Ask.h"
#include "core/Widgets.h"
#include "core/alerts/AlertMessage.h"
#include "core/alerts/ResultTexts.h"
#include "rules/damage/DamageBattleRows.h"
#include "ui/damage/DamageBattleSkills.h"
#include "ui/damage/DamageBattleWnd.h"
#include "ui/widgets/tabs/WrapStep.h"

namespace game {

namespace {

// Used both for the server's refusal of a reset and for the check that ResetTalents makes itself,
// so the player reads the same text either way.
constexpr uint32_t kNothingLearned = 25505;

using Added = M2C_DamageBattleTalentAdd::ResultType;
// NoTP is also shown by AddTalent before anything is sent. SystemError and Load_Db_Fail share one
// text on purpose of the table, as they do for the reset below.
const ResultTexts<M2C_DamageBattleTalentAdd> kAddTalent {Others::Log,
                                                         {{Added::SystemError, 25501, As::Toast},
                                                          {Added::NoOpen, 25504, As::Toast},
                                                          {Added::NoData, 25503, As::Toast},
                                                          {Added::MaxLv, 25508, As::Toast},
                                                          {Added::NoTP, 25509, As::Toast},
                                                          {Added::Load_Db_Fail, 25501, As::Toast},
                                                          {Added::Account_Not_Find, 25502, As::Toast}}};

using Reset = M2C_DamageBattleTalentReset::ResultType;
const ResultTexts<M2C_DamageBattleTalentReset> kResetTalents {Others::Log,
                                                              {{Reset::SystemError, 25501, As::Toast},
                                                               {Reset::NoOpen, 25504, As::Toast},
                                                               {Reset::NoData, 25503, As::Toast},
                                                               {Reset::NoAdd, kNothingLearned, As::Toast},
                                                               {Reset::Load_Db_Fail, 25501, As::Toast},
                                                               {Reset::Account_Not_Find, 25502, As::Toast}}};

// Compares talent ids, not rows: a row belongs to one level, so the same talent has another row
// after it was raised. Gives -1 when the talent is not in the list.
int IndexOf(const DamageTalents& talents, const DamageTalent& talent) {
    const auto found = std::ranges::find(talents.All, talent.Xml->Id, [](const DamageTalent& each) { return each.Xml->Id; });
    return found == talents.All.end() ? -1 : static_cast<int>(found - talents.All.begin());
}

}  // namespace

// Replaces `_talents` as a whole from the present record. The cells and the points label are
// filled from the new value, so it has to be computed first.
void DamageBattleWnd::SetSkill(DateTime utcNow) {
    _talents = DamageTalents::Of(*_xml, _selfRanking, utcNow);
    _talentObjs.Fill(_talents.All, _talentTemplate, _talentArea, [this](const DamageTalent& talent, DamageBattleSkillObj& cell) {
        cell.onClick = {this, &DamageBattleWnd::ClickSkillObj};
        cell.SetData(talent);
    });
    _tp->text = Format("{0}/{1}", _talents.RemainTP, _talents.TotalTP);
}

// The window works on its own copy of the talent and of the remaining points. It does not follow
// later changes of `_talents`; UpdateStrengthenWnd has to hand them over.
void DamageBattleWnd::ClickSkillObj(DamageTalent talent) {
    _skillStrengthenWnd = DamageBattleSkillStrengthenWnd::Create(_skillStrengthenWndTemplate, talent, _talents.RemainTP);
    _skillStrengthenWnd->onOutdated = {this, &DamageBattleWnd::OnOutdated};
    _skillStrengthenWnd->onSure = {this, &DamageBattleWnd::AddTalent};
    _skillStrengthenWnd->onClickLeft = {this, [this] { TurnTalent(-1); }};
    _skillStrengthenWnd->onClickRight = {this, [this] { TurnTalent(1); }};
}

// Finds the shown talent by id in the present list and moves on from there, so turning still works
// after the list was rebuilt. With a negative index the window keeps what it shows.
void DamageBattleWnd::TurnTalent(int step) {
    const int next = WrapStep(IndexOf(_talents, _skillStrengthenWnd->Talent()), static_cast<int>(_talents.All.Count()), step);
    if (next >= 0) _skillStrengthenWnd->SetData(_talents.All[next], _talents.RemainTP);
}

// Brings the open window in line with `_talents` after a raise: the same id, but with the row of
// the new level and the points that are left. Closes the window if the talent is no longer listed.
// Callers make sure that the window exists.
void DamageBattleWnd::UpdateStrengthenWnd() {
    const int index = IndexOf(_talents, _skillStrengthenWnd->Talent());
    if (index < 0) return _skillStrengthenWnd->CloseWnd();
    _skillStrengthenWnd->SetData(_talents.All[index], _talents.RemainTP);
}

// Checks the cost against the points known here first, so a raise that cannot be paid is answered
// without a request.
void DamageBattleWnd::AddTalent(int32_t amount) {
    const DamageTalent& talent = _skillStrengthenWnd->Talent();
    if (!talent.CanRaise(amount, _talents.RemainTP)) return kAddTalent.Show(Added::NoTP);
    // The level that the raise starts from goes along with the number of levels to add: from level
    // 2 with an amount of 3, CurrentLv is 2 and AddLv is 3.
    Ask(this,
        New<C2M_DamageBattleTalentAdd>(
            {.SettingId = _xml->Id, .TalentId = talent.Xml->Id, .CurrentLv = talent.Lv, .AddLv = static_cast<uint32_t>(amount)}),
        &DamageBattleWnd::RecvDamageBattleTalentAdd, _busy);
}

// A refusal starts a renewal instead of touching the page. Otherwise the record comes first,
// because UpdateStrengthenWnd reads the talents that follow from it.
void DamageBattleWnd::RecvDamageBattleTalentAdd(Ref<M2C_DamageBattleTalentAdd> reply) {
    if (kAddTalent.ShowError(reply)) return _renewal.Start();
    TakeRecord(reply->selfRanking);
    if (!_skillStrengthenWnd) return;  // closed meanwhile
    // The flag is true only if the level really rose, so a reply with equal levels passes false.
    _skillStrengthenWnd->ShowEffect(reply->ToLv > reply->FromLv);
    UpdateStrengthenWnd();
}

void DamageBattleWnd::ResetTalents() {
    // Equal totals mean that no points are spent, for example 30 of 30 left, so there is nothing
    // to ask the server for.
    if (_talents.TotalTP == _talents.RemainTP) return AlertMessage::Create(GetString(kNothingLearned));
    Ask(this, New<C2M_DamageBattleTalentReset>({.SettingId = _xml->Id}), &DamageBattleWnd::RecvDamageBattleTalentReset, _busy);
}

// The points are not added back here: they follow from the levels in the record of the reply, so
// the message comes after that record was taken.
void DamageBattleWnd::RecvDamageBattleTalentReset(Ref<M2C_DamageBattleTalentReset> reply) {
    if (kResetTalents.ShowError(reply)) return _renewal.Start();
    TakeRecord(reply->selfRanking);
    AlertMessage::Create(GetString(TextId("Trials.PointsBack")));
}

}  // namespace game
