#include "core/prefs/PlayerPrefsManager.h"
#include "settings/SmallRows.h"
#include "tests/client/Gallery.h"
#include "ui/heroes/book/BookContents.h"
#include "ui/heroes/book/HeroBookCgViewWnd.h"
#include "ui/heroes/book/HeroBookEquipSortFilterWnd.h"
#include "ui/heroes/book/HeroBookWnd.h"
#include "ui/heroes/book/HeroBookWndChangeHeroWnd.h"
#include "ui/heroes/book/HeroBookWorldInfoContentWnd.h"
#include "ui/heroes/book/HeroDialogAwardBatchGetWnd.h"
#include "ui/widgets/tabs/FoldGroup.h"

using namespace game;

namespace {

void OpenTab(Driver& client, HeroBookWndType tab, int subTab) {
    HeroBookWnd::Create({.TarType = tab});
    client.Settle();
    for (const Handle<TabButtonObj>& button : client.Shown<HeroBookWnd>()->Object().AllBelow<TabButtonObj>()) {
        if (button->Object().Index() == subTab && subTab != 0) return client.Press(button->Object().Find("_btn"));
    }
}

void UnfoldFirst(Driver& client) {
    client.Shown<FoldGroup>()->SetOpen(true);
}

}  // namespace

GALLERY(HeroBookWnd) {
    HeroBookWnd::Create();
}
GALLERY(HeroBookWnd_Stranger) {
    HeroBookWnd::Create({.Parameter = 10020});
}
GALLERY(HeroBookWnd_Dialogs) {
    OpenTab(client, HeroBookWndType::Hero, 1);
}
GALLERY(HeroBookWnd_Voices) {
    HeroBookWnd::Create({.Parameter = 10003, .HeroInfoTabType = HeroInfoTabType::Voice});
    client.Press("HeroBookWnd/_faceMaskBtn");
    client.Click(client.CellOf<HeroBookHeroInfoObj>("_voiceScroller", 1), "_btn");
    client.Pass(4);
}
GALLERY(HeroBookWnd_Chapters, .Player = "late") {
    OpenTab(client, HeroBookWndType::Story, 0);
    UnfoldFirst(client);
}
GALLERY(HeroBookWnd_Events, .Player = "late") {
    OpenTab(client, HeroBookWndType::Story, 1);
    UnfoldFirst(client);
}
GALLERY(HeroBookWnd_Pictures) {
    OpenTab(client, HeroBookWndType::Story, 2);
}
GALLERY(HeroBookWnd_AllPictures, .Player = "late") {
    OpenTab(client, HeroBookWndType::Story, 2);
}
GALLERY(HeroBookWnd_World, .Player = "late") {
    PlayerPrefsManager::SetGameNewTagForStageEnd(10104);
    OpenTab(client, HeroBookWndType::Story, 3);
    UnfoldFirst(client);
}
GALLERY(HeroBookWnd_Gear) {
    OpenTab(client, HeroBookWndType::Equip, 0);
}
GALLERY(HeroBookWnd_Sets) {
    OpenTab(client, HeroBookWndType::Equip, 3);
}
GALLERY(HeroBookWnd_Titles) {
    OpenTab(client, HeroBookWndType::Record, 0);
}
GALLERY(HeroBookWnd_GuildTitles, .Player = "late") {
    OpenTab(client, HeroBookWndType::Record, 1);
}
GALLERY(HeroBookWnd_Stickers) {
    OpenTab(client, HeroBookWndType::Record, 2);
}
GALLERY(HeroBookCgViewWnd) {
    HeroBookCgViewWnd::Create(CGGroups().First());
}
GALLERY(HeroBookCgViewWnd_Moving) {
    HeroBookCgViewWnd::Create(CGGroups().First());
    client.Click<HeroBookCgViewWnd>("_leftBtn");
}
GALLERY(HeroBookWorldInfoContentWnd) {
    HeroBookWorldInfoContentWnd::Create(WorldInfoGroups().at(1), 0, {});
}
GALLERY(HeroBookEquipSortFilterWnd) {
    HeroBookEquipSortFilterWnd::Create(EquipShowTabType::Arms, {}, {});
}
GALLERY(HeroBookWndChangeHeroWnd) {
    HeroBookWndChangeHeroWnd::Create(10001, {});
}
GALLERY(HeroDialogAwardBatchGetWnd) {
    HeroDialogAwardBatchGetWnd::Create({});
}
