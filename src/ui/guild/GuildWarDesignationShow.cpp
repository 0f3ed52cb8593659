#include "ui/guild/GuildWarDesignationShow.h"

#include "core/Widgets.h"
#include "rules/account/AccountRows.h"
#include "state/managers/Character.h"
#include "ui/shared/titles/DesignationObj.h"
#include "ui/widgets/figures/HeroSDObj.h"
#include "ui/widgets/icons/SuperIcon.h"
#include "ui/widgets/rewards/SlotRow.h"

namespace game {

COMPONENT_FIELDS(PlayerDesignation, _designation, _figure, _name, _rewards)
COMPONENT_FIELDS(GuildWarDesignationShow, _players, _rewardTip)
const WindowSetup GuildWarDesignationShow::Setup {.Template = "Assets/Bundles/GUI/Guild/GuildWarDesignationShow"};

void PlayerDesignation::SetData(const Ref<GuildWarPlayerScoreClient>& score, DesignationType type) {
    const auto& titles = Tables().Designations;
    auto title = std::ranges::find_if(titles, [&](Row<DesignationSetting> row) { return row->DesignationType == type; });
    _score = title == titles.end() ? nullptr : score;
    Show(bool(_score));
    if (!_score) return;
    _designation->SetData(*title);
    _figure->SetData(score->MainHeroBookId, {.Shadow = false});
    _name->text = score->DisplayName;
    _rewards->Show(IsOwn());
    _rewards->SetData(SuperIcon::CreateData((*title)->Items));
}

bool PlayerDesignation::IsOwn() const {
    return _score && _score->AccountId == Service<Character>().AccountId();
}

void PlayerDesignation::Cheer() {
    if (_figure->SkeletonModel()) _figure->PlayAniToWait(0, "vic");
}

void GuildWarDesignationShow::Create(const Array<Winner>& datas, Action<> end) {
    Open<GuildWarDesignationShow>(end, datas);
}

void GuildWarDesignationShow::SetData(const Array<Winner>& datas) {
    for (uint32_t i = 0; i < _players.Count(); ++i) {
        const Winner winner = i < datas.Count() ? datas[i] : Winner();
        _players[i]->SetData(winner.first, winner.second);
    }
    _rewardTip->Show(std::ranges::any_of(_players, [](const Handle<PlayerDesignation>& player) { return player->IsOwn(); }));
}

void GuildWarDesignationShow::OnReady() {
    Start(Cheer());
}

Routine GuildWarDesignationShow::Cheer() {
    co_await Seconds {0.33};
    for (const Handle<PlayerDesignation>& player : _players) {
        if (player->IsShown()) player->Cheer();
    }
}

}  // namespace game
