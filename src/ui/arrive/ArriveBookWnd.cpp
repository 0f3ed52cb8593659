/*
 * Shows an event's collection of heroes, how many of them the player owns, and the reward for
 * having them all. `SetData` stores the event and calls `UpdatePage`, which draws the hero cells,
 * the reward and the progress from the current state of the managers. A claim goes from
 * `ClickClaim` to the server and comes back in `FinishArriveBookRecv`, which draws the page again.
 * Nothing about ownership or progress is kept in the window, so each drawing works it out anew.
 */
#include "ui/arrive/ArriveBookWnd.h"

#include "core/Ask.h"
#include "core/Widgets.h"
#include "core/alerts/ResultTexts.h"
#include "protocol/Arrives.h"
#include "rules/battle/SkillInfo.h"
#include "rules/heroes/HeroRows.h"
#include "rules/items/ItemRows.h"
#include "state/managers/ArriveBookManager.h"
#include "state/managers/HeroManager.h"
#include "ui/heroes/info/SkillInfoWnd.h"
#include "ui/widgets/figures/HeroPicObj.h"
#include "ui/widgets/icons/ItemObj.h"
#include "ui/widgets/icons/ItemPicture.h"
#include "ui/widgets/info/SkillObj.h"
#include "ui/widgets/rewards/MutiShowInfoWnd.h"
#include "ui/widgets/rewards/ShowTipInfo.h"
#include "ui/widgets/stats/ShareOf.h"
#include "ui/widgets/time/PeriodText.h"

namespace game {

COMPONENT_FIELDS(ArriveBookObj, _itemSmallAtlas, _heroPicObj, _nameText, _bonusItemText, _lockObj, _bonusSkill, _bonusItemBtn,
                 _bonusItemIcon)
COMPONENT_FIELDS(ArriveBookWnd, _bg, _progressBar, _timeText, _progressText, _firstObj, _firstTag, _firstHeroes, _secondObj, _secondTag,
                 _secondHeroes, _awards, _completeObj, _claimedObj, _claimLock, _claimHint, _cellTemplate, _awardTemplate, _claimBtn)
const WindowSetup ArriveBookWnd::Setup {.Template = "Assets/Bundles/GUI/ArriveWnd/ArriveBookWnd", .On = Layer::Front};

using ArriveBookResult = M2C_FinishArriveBook::ResultType;
// Maps the server's refusals to numbers of texts. Two of the results share the text 1008.
static const ResultTexts<M2C_FinishArriveBook> kFinishBook {Others::Nothing,
                                                            {{ArriveBookResult::NoData, 21093},
                                                             {ArriveBookResult::NoOpen, 21094},
                                                             {ArriveBookResult::AlreadyFinish, 21107},
                                                             {ArriveBookResult::NoCollectHero, 21108},
                                                             {ArriveBookResult::Load_Db_Fail, 1008},
                                                             {ArriveBookResult::Account_Not_Find, 1008}}};

static bool IsOwned(const CollectBook& entry) {
    return bool(Service<HeroManager>().GetHero(entry.CollectHero));
}

// Takes the server's time, not the device's clock. The pages depend on the moment of the call,
// which is why they are not stored.
static ArriveBooks::Halves PagesOf(const ArriveSetting& event) {
    return ArriveBooks::PagesOf(Tables(), event, GData::ServerTime(), ResetTime());
}

// The handlers read the skill and the item when the click comes, so they stay right after
// `SetData` has given the cell another entry.
void ArriveBookObj::OnCreated() {
    _bonusSkill->OnClick({this, [this] { SkillInfoWnd::Create({_bonusSkill->Skill}, 0); }});
    _bonusItemBtn->Click.Add({this, [this] { ShowTipInfo::ShowWnd(Tables().Item.Find(_bonusItemId)); }});
}

// A hero without a row in the table gets an empty name. Ownership decides both the lock and how
// the bonus skill is shown.
void ArriveBookObj::SetData(const CollectBook& collectBook) {
    const Row<HeroBookSetting> hero = Tables().HeroBook.Find(collectBook.CollectHero);
    const bool isOwned = IsOwned(collectBook);
    _heroPicObj->SetData(hero, /*useSkeleton=*/false);
    _nameText->text = hero ? hero->Name : Text("");
    _lockObj->Show(!isOwned);
    SetBonusSkill(collectBook.BonusSkillId, isOwned);
    SetBonusItem(collectBook.BonusItemId, collectBook.BonusItemNum);
}

// With the id 0 the skill stays null and is still handed on, so that the cell does not keep the
// skill of an earlier entry.
void ArriveBookObj::SetBonusSkill(uint32_t skillId, bool isOwned) {
    Ref<SkillInfo> skill;
    if (skillId != 0) {
        skill = New(SkillInfo(Tables(), skillId, ElementType::None, 1, 0));
        skill->SetOpenUseParameter(isOwned ? 1 : 0, 1);
    }
    _bonusSkill->SetData(skill);
}

void ArriveBookObj::SetBonusItem(uint32_t itemId, uint32_t amount) {
    _bonusItemId = itemId;
    // Both an item and an amount are needed. An entry with item 5 and amount 0 has no button.
    _bonusItemBtn->Show(itemId != 0 && amount != 0);
    SetItemIcon(_bonusItemIcon, _itemSmallAtlas, itemId);
    _bonusItemText->text = Format("+{0}", amount);
}

// Counts entries, not different heroes: with six entries of which four are owned, the progress is
// 4 of 6. The claim is known from the manager, where any data for the event's id counts as
// claimed.
ArriveBookWnd::Progress ArriveBookWnd::Progress::Of(const ArriveSetting& arriveXml) {
    const Array<CollectBook> entries = ArriveBooks::Entries(PagesOf(arriveXml));
    return {.Collected = static_cast<size_t>(std::ranges::count_if(entries, IsOwned)),
            .Target = entries.Count(),
            .IsClaimed = bool(Service<ArriveBookManager>().GetData(arriveXml.Id))};
}

void ArriveBookWnd::Create(Row<ArriveSetting> arriveXml, Action<> onRefresh, Asset<Sprite> background) {
    Open<ArriveBookWnd>(arriveXml, onRefresh, background);
}

// The row must not be null, since its period is read here. It has to be stored before
// `UpdatePage`, which works from the member. Without a background the image is hidden.
void ArriveBookWnd::SetData(Row<ArriveSetting> arriveXml, const Action<>& onRefresh, const Asset<Sprite>& background) {
    _arriveXml = arriveXml;
    _onRefresh = onRefresh;
    _bg->sprite = background;
    _bg->Show(bool(background));
    _timeText->text = EventPeriodText(*arriveXml);
    _claimBtn->Click.Add({this, &ArriveBookWnd::ClickClaim});
    UpdatePage();
}

// Serves for the first drawing and for the one after a claim, so it sets every state both ways,
// shown or hidden. The claim button disappears only once the reward is claimed; before the
// collection is complete it is visible together with the lock.
void ArriveBookWnd::UpdatePage() {
    SetHero();
    SetAward();
    const Progress progress = Progress::Of(*_arriveXml);
    _claimLock->Show(!progress.IsComplete());
    _claimHint->Show(progress.CanClaim());
    _completeObj->Show(progress.IsComplete());
    _claimedObj->Show(progress.IsClaimed);
    _claimBtn->Show(!progress.IsClaimed);
    _progressBar->fill = ShareOf(progress.Collected, progress.Target);
    _progressText->text = Format("{0}/{1}", progress.Collected, progress.Target);
}

void ArriveBookWnd::SetHero() {
    const ArriveBooks::Halves pages = PagesOf(*_arriveXml);
    auto show = [this](Row<ArriveBookSetting> page, auto& cells, const Handle<SceneObject>& section, const Handle<SceneObject>& heroes) {
        section->Show(page && !page->CollectBooks.IsEmpty());
        // A missing half still fills its cells, with an empty array, so that none are left from an
        // earlier drawing.
        cells.Fill(page ? page->CollectBooks : Array<CollectBook>(Empty), _cellTemplate, heroes,
                   [](const CollectBook& entry, ArriveBookObj& cell) { cell.SetData(entry); });
    };
    show(pages.First, _firstCells, _firstObj, _firstHeroes);
    show(pages.Second, _secondCells, _secondObj, _secondHeroes);
    // The first half decides for both tags.
    const bool isTagged = pages.First && pages.First->BeforeAfterTypeShow;
    _firstTag->Show(isTagged);
    _secondTag->Show(isTagged);
}

void ArriveBookWnd::SetAward() {
    _awardObjs.Fill(ArriveBooks::RewardOf(Tables(), _arriveXml->Id), _awardTemplate, _awards, [](const Ref<BaseItem>& item, ItemObj& icon) {
        // The page is drawn more than once, and an icon that is already set up must not be set up
        // again.
        if (!icon.IsInit()) icon.Initialize(&ItemObj::ShowTip);
        icon.SetData(item);
    });
}

void ArriveBookWnd::ClickClaim() {
    // The button can be clicked while the collection is incomplete, so the condition is checked
    // here and with fresh numbers.
    if (!Progress::Of(*_arriveXml).CanClaim()) return;
    Ask(this, New<C2M_FinishArriveBook>({.Id = _arriveXml->Id}), &ArriveBookWnd::FinishArriveBookRecv, _busy);
}

// On an error the page stays as it was and the caller is not told. Otherwise the page and the
// caller's view are brought up to date before the window with the rewards opens.
void ArriveBookWnd::FinishArriveBookRecv(Ref<M2C_FinishArriveBook> reply) {
    if (kFinishBook.ShowError(reply)) return;
    UpdatePage();
    _onRefresh();
    MutiShowInfoWnd::Create(/*showGet=*/true, reply->ShowResult);
}

}  // namespace game
