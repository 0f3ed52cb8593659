#include "core/alerts/AlertWnd.h"
#include "engine/ui/Button.h"
#include "protocol/Equips.h"
#include "rules/battle/BattleEquip.h"
#include "server/GameServer.h"
#include "server/Player.h"
#include "state/managers/EquipManager.h"
#include "tests/client/TestClient.h"
#include "ui/equipment/sell/EquipSellWnd.h"
#include "ui/shared/equipment/CheckEquipInTeam.h"
#include "ui/shared/equipment/EquipSortFilterData.h"

using namespace game;

namespace {

struct Selling : HomeClient {
    Selling() : HomeClient("late") {}

    static bool IsWorn(const Ref<EquipData>& piece) { return CheckEquipInTeam::IsEquipInTeam(piece->UniqueId); }
    Array<Ref<EquipData>> Spares(uint32_t count) {
        Array<Ref<EquipData>> pieces = Service<EquipManager>().Datas();
        pieces.RemoveIf([](const Ref<EquipData>& piece) { return IsWorn(piece) || EquipSale::Of({piece}).Warning != 0; });
        pieces.Resize(count);
        return pieces;
    }
};

}  // namespace

TEST_F(Selling, TheServerSellsNothingLockedWornOrTwice) {
    const Array<Ref<EquipData>> spare = Spares(2);
    const Guid free = spare[0]->UniqueId, locked = spare[1]->UniqueId;
    const Guid worn = (*std::ranges::find_if(Service<EquipManager>().Datas(), IsWorn))->UniqueId;
    Server.Change([&](server::Player& player) { player.Equip(locked)->IsLock = true; });
    for (Guid second : {locked, worn, free})
        EXPECT_EQ(Server.Ask(New<C2M_EquipSell>({.Ids = {free, second}}))->Result, M2C_EquipSell::ResultType::No_Datas);
    EXPECT_EQ(Server.Ask(New<C2M_EquipSell>({.Ids = {free}}))->Result, M2C_EquipSell::ResultType::Success);
}

TEST_F(Selling, ASaleUnderWayIsSentOnceAndKeepsItsWindow) {
    Server.Ignore<C2M_EquipSell>();
    EquipSellWnd::Create(Spares(1), {});
    Server.TakeRequests();
    const Handle<Button> sure = Widget<EquipSellWnd>("_sureBtn")->Get<Button>();
    const Handle<EquipSellWnd> wnd = Shown<EquipSellWnd>();
    sure->Click.Raise();
    sure->Click.Raise();
    wnd->CloseWnd();
    Pass(60);
    EXPECT_EQ(std::ranges::count(Server.TakeRequests(), Text(TypeOf<C2M_EquipSell>().Name)), 1);
    EXPECT_TRUE(Shown<AlertWnd>());
    EXPECT_TRUE(wnd);
}

TEST_F(Selling, WarnsOfRareAndOfHighPieces) {
    uint32_t rare = 0, common = 0;
    for (const Ref<BattleEquip>& equip : OwnedEquips()) (equip->Rare() == EquipRare::SSR ? rare : common) = equip->EquipId();
    const std::tuple<uint32_t, int32_t, uint32_t> cases[] {{rare, 3, 5247}, {rare, 2, 5245}, {common, 4, 5246}, {common, 2, 0}, {1, 0, 0}};
    for (auto [id, rank, text] : cases) EXPECT_EQ(EquipSale::Of({New<EquipData>({.EquipId = id, .Rank = rank})}).Warning, text);
}
