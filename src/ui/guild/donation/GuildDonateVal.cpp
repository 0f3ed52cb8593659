#include "ui/guild/donation/GuildDonateVal.h"

#include "core/Widgets.h"
#include "ui/guild/donation/DonationRewards.h"
#include "ui/widgets/stats/ShareOf.h"

namespace game {

COMPONENT_FIELDS(GuildDonateChest, _close, _open, _par)
COMPONENT_FIELDS(GuildDonateVal, _parAniTime, _par, _val, _treasureIcons)
COMPONENT_FIELDS(GuildDonateInfoObj, _btn, _val, _hints, _goals, _remainText)

bool GuildDonateChest::SetOpen(bool open) {
    const bool opens = open && !_open->IsShown();
    _open->Show(open);
    _close->Show(!open);
    return opens;
}

void GuildDonateVal::SetData(int64_t donated, bool showsOpening) {
    const auto goals = DonationGoals(Tables());
    _val->fill = ShareOf(donated, goals.back());
    Handle<GuildDonateChest> opened;
    for (size_t i = 0; i < _treasureIcons.Count() && i < goals.size(); ++i) {
        const float place = ShareOf(goals[i], goals.back());
        _treasureIcons[i]->Object().SetAnchors({place, 0}, {place, 0});
        const bool hasOpened = _treasureIcons[i]->SetOpen(donated > 0 && donated >= goals[i]);
        if (hasOpened) opened = _treasureIcons[i];
    }
    if (showsOpening && donated > 0) Start(PlayOpening(opened));
}

Routine GuildDonateVal::PlayOpening(Handle<GuildDonateChest> chest) {
    _par->Hide();  // an effect that still plays begins anew
    _par->Show();
    if (chest) chest->PlayOpening(true);
    co_await Seconds {_parAniTime};
    _par->Hide();
    if (chest) chest->PlayOpening(false);
}

void GuildDonateInfoObj::OnCreated() {
    _btn->Click.Add({this, [this] { Hide(); }});
}

void GuildDonateInfoObj::SetData(int64_t donated) {
    const auto goals = DonationGoals(Tables());
    _val->fill = ShareOf(donated, goals.back());
    for (size_t i = 0; i < _goals.Count() && i < goals.size(); ++i) {
        _goals[i]->text = Format("{0}", goals[i]);
        _hints[i]->Show(donated >= goals[i]);
    }
    _remainText->text = Format("{0}", LeftToNextGoal(Tables(), donated));
}

}  // namespace game
