/*
 * Shows a war's skills as cells and runs a single pop-up that serves them all. `SetSkill` stores
 * the war, refills the cells and then brings an open pop-up up to date. Presses and arrows choose
 * a cell, whose skill goes to the pop-up. A confirmed amount is sent to the server, and the reply
 * makes the host load the war and call `SetSkill` again.
 */
#include "ui/guild/war/GuildWarSkillBar.h"

#include "core/Ask.h"
#include "core/Widgets.h"
#include "protocol/GuildWars.h"
#include "rules/battle/SkillInfo.h"
#include "ui/guild/war/WarFacts.h"
#include "ui/widgets/tabs/WrapStep.h"

namespace game {

COMPONENT_FIELDS(GuildWarSkillBar, _skillTrans, _skillTemplate, _strengthenTemplate)

void GuildWarSkillBar::OnDestroyed() {
    // The pop-up's actions point back to this bar, so it must not outlive it.
    if (_strengthenWnd) _strengthenWnd->Object().Destroy();
}

void GuildWarSkillBar::SetSkill(Ref<GuildWarClient> war) {
    _war = std::move(war);
    Array<Row<GuildWarSkillSetting>> skills;
    for (Row<GuildWarSkillSetting> xml : Tables().GuildWarSkillGroup.GetSkill(_war->Id)) {
        // Skills without levels or without a row in `Skill` get no cell, so the lookup in the fill
        // below finds its row.
        if (xml->GetMaxLv() > 0 && Tables().Skill.Find(xml->SkillId)) skills.Add(xml);
    }
    _skills.Fill(skills, _skillTemplate, _skillTrans, [this](Row<GuildWarSkillSetting> xml, GuildWarSkill& cell) {
        cell.onClick = {this, &GuildWarSkillBar::ClickWarSkill};
        cell.SetData({.WarSkillXml = xml,
                      .SkillXml = Tables().Skill.Find(xml->SkillId),
                      .SkillData = WarFacts::SkillOf(*_war, xml->SkillId),
                      .IsLock = WarFacts::IsSkillLocked(*_war, *xml)});
    });
    // Has to follow the fill, because it searches the new cells for the skill on show.
    UpdateSkillStrengthenWnd();
}

int GuildWarSkillBar::IndexOfShown() const {
    const auto& cells = _skills.Cells();
    // Cells are matched by their war skill row; -1 means that the bar no longer has it. The pop-up
    // must be open, as it is dereferenced here.
    auto found = std::ranges::find(cells, _strengthenWnd->WarSkillXml, [](const auto& cell) { return cell->Skill.WarSkillXml; });
    return found == cells.end() ? -1 : static_cast<int>(found - cells.begin());
}

void GuildWarSkillBar::UpdateSkillStrengthenWnd() {
    if (!_strengthenWnd) return;
    const int index = IndexOfShown();
    if (index < 0) return _strengthenWnd->CloseWnd();
    ShowSkill(_skills.Cells()[index]->Skill);
}

void GuildWarSkillBar::ShowSkill(const WarSkill& skill) {
    _strengthenWnd->SetData(WarFacts::IsOpen(_war), skill, WarFacts::OwnScore(_war));
}

void GuildWarSkillBar::ClickWarSkill(const WarSkill& skill) {
    // An open pop-up is reused, so its actions are set only once, after creation.
    if (_strengthenWnd) return ShowSkill(skill);
    _strengthenWnd = GuildWarSkillStrengthenWnd::Create(_strengthenTemplate, WarFacts::IsOpen(_war), skill, WarFacts::OwnScore(_war));
    _strengthenWnd->onOutdated = {this, [this] {
        UpdateSkillStrengthenWnd();
        onOutdated();
    }};
    _strengthenWnd->onSure = {this, &GuildWarSkillBar::Strengthen};
    _strengthenWnd->onClickLeft = {this, [this] { Step(-1); }};
    _strengthenWnd->onClickRight = {this, [this] { Step(1); }};
}

void GuildWarSkillBar::Step(int step) {
    const int index = WrapStep(IndexOfShown(), static_cast<int>(_skills.Cells().Count()), step);
    ShowSkill(_skills.Cells()[index]->Skill);
}

void GuildWarSkillBar::Strengthen(int32_t amount) {
    const GuildWarSkillSetting& xml = *_strengthenWnd->WarSkillXml;
    const Ref<GuildWarSkillData> skill = WarFacts::SkillOf(*_war, xml.SkillId);
    // The level comes from the war's record, with 0 for a skill not yet held. A negative amount is
    // raised to 0 before the cast, which would turn -1 into 4294967295.
    Ask(this,
        New<C2M_GuildWarSkillStrengthen>({.warId = xml.Id,
                                          .skillId = xml.SkillId,
                                          .level = skill ? skill->Level : 0,
                                          .useRes = static_cast<uint32_t>(std::max(amount, 0))}),
        &GuildWarSkillBar::StrengthenRecv, _busy);
}

void GuildWarSkillBar::StrengthenRecv(Ref<M2C_GuildWarSkillStrengthen> reply) {
    using enum M2C_GuildWarSkillStrengthen::ResultType;
    Log::Info(Format("recv.Result={0}", reply->Result));
    // These two results reload the war; any other failure leaves everything as it is.
    if (reply->Result == System_Error || reply->Result == Refresh) return onRefresh();
    if (reply->Result != Success) return;
    onRefresh();
    // The pop-up may have closed since the request, hence the check. The effect is told whether
    // the level rose: 3 to 4 gives true, 3 to 3 false.
    if (_strengthenWnd) _strengthenWnd->ShowEffect(reply->oldLv < reply->newLv);
    if (reply->oldLv == 0 && reply->newLv == 1)
        UnlockGuildSkillShow::Create(New(SkillInfo(Tables(), reply->skillId, ElementType::None, 1, 0)));
}

}  // namespace game
