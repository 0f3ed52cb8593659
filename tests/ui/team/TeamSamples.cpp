#include "tests/ui/team/TeamSamples.h"

#include "rules/battle/BattleEquip.h"
#include "ui/team/copies/ClearTeamList.h"
#include "ui/team/pickers/EditEquipWnd.h"
#include "ui/team/pickers/TeamSelectHeroWnd.h"
#include "ui/widgets/cards/HeroMediumObj.h"
#include "ui/widgets/icons/EquipObj.h"

namespace game {

Handle<Component> PickerEntry(SampleClient& client, const Guid& id) {
    const bool isForHeroes = bool(client.Shown<TeamSelectHeroWnd>());
    const Handle<SceneObject> list = isForHeroes ? client.Widget<TeamSelectHeroWnd>("_scroller") : client.Widget<EditEquipWnd>("_scroller");
    for (int line = 0; line < list->Get<ScrollList>()->CellCount(); ++line) {
        const SceneObject& slots = client.CellOf(list, line)->Object();
        for (const Handle<HeroMediumObj>& card : slots.AllBelow<HeroMediumObj>()) {
            if (card->UniqueId() == id) return card->Object().Above<TeamSelectHeroObj>();
        }
        for (const Handle<EquipObj>& icon : slots.AllBelow<EquipObj>()) {
            if (icon->CheckToSelect(id)) return icon->Object().Above<EditEquipObj>();
        }
    }
    throw InvalidOperation("The picker does not list it.");
}

static void TakeAndConfirm(SampleClient& client, const Guid& id, std::string_view picture) {
    const Handle<Component> entry = PickerEntry(client, id);
    client.Click(entry, picture);
    if (Driver::Widget(entry, "_changeSetBtn")->IsShown()) client.Click(entry, "_changeSetBtn");
    client.Press("OK");
}

void PickHero(SampleClient& client, const Text& slot, const Guid& heroId) {
    client.Press(slot);
    TakeAndConfirm(client, heroId, "_heroMediumObj");
}

void PickEquip(SampleClient& client, const Text& slot, const Text& tab, const Guid& equipId) {
    client.Press(slot + "/_equipBtn");
    if (client.CanPress(tab)) client.Press(tab);
    TakeAndConfirm(client, equipId, "_equipObj");
}

void PressInFirstRow(SampleClient& client, std::string_view button) {
    client.Press(client.CellOf<ClearTeamList>("_scroller", 0)->Object().Find(button));
}

}  // namespace game
