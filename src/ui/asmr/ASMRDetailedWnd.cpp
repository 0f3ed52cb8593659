/*
 * Shows one voice drama with its episodes, two possible ways to unlock it with items, and a button
 * to its pass. The cells and buttons look up the unlock state each time their data is set, so
 * `ShowUnlocked` only has to set it again after an unlock or when the window is outdated. An
 * unlock goes from `Unlock` through a question about the cost to the server, and `UnlockRecv`
 * reports the result. A click on an episode comes back from its cell to the window, which chooses
 * between the full story and the sample.
 */
#include "ui/asmr/ASMRDetailedWnd.h"

#include "core/GData.h"
#include "core/GameDefine.h"
#include "core/Widgets.h"
#include "core/alerts/AlertTexts.h"
#include "core/alerts/AlertWnd.h"
#include "core/alerts/ResultTexts.h"
#include "protocol/records/Login.h"
#include "rules/asmr/ASMRRows.h"
#include "rules/heroes/HeroRows.h"
#include "rules/items/ItemRows.h"
#include "rules/passes/MonthlyActivityRows.h"
#include "rules/purchases/IAPRows.h"
#include "settings/RowSearch.h"
#include "state/managers/ASMRItemManager.h"
#include "state/managers/HeroManager.h"
#include "state/managers/IAPShopManager.h"
#include "state/managers/ItemManager.h"
#include "state/quests/QuestCal.h"
#include "ui/asmr/ASMRFacts.h"
#include "ui/heroes/book/HeroBookCgViewWnd.h"
#include "ui/items/ItemExpiry.h"
#include "ui/passes/season/EventActivityWnd.h"
#include "ui/story/DialogLoadScreen.h"
#include "ui/widgets/costs/AlertCostWnd.h"
#include "ui/widgets/icons/ItemPicture.h"
#include "ui/widgets/time/Countdown.h"

namespace game {

COMPONENT_FIELDS(ASMRDetailedObj, _chapter, _content, _btn, _look_cg_btn, _sample_play, _all_play, _r_mask)
COMPONENT_FIELDS(UnlockBtnObj, _itemSmallAtlas, _btn, _tip, _effectObj, _condObj, _effectText, _cond, _cost, _costIcon)
COMPONENT_FIELDS(PassBtnObj, _bannerAtlas, _btn, _btnBanner, _tip, _timeObj, _discountObj, _timeText, _discountValue)
COMPONENT_FIELDS(ASMRDetailedWnd, _bannerAtlas, _heroAtlas, _banner, _heroIcon, _titleText, _comment, _heroName, _scroller, _cellTemplate,
                 _unlockBtnObjs, _passBtnObj)
const WindowSetup ASMRDetailedWnd::Setup {.Template = "Assets/Bundles/GUI/ASMRWnd/ASMRDetailedWnd", .On = Layer::Front};

namespace {

constexpr uint32_t kUntil = 34103, kNeedsHero = 34104, kNeedsLevel = 34105, kNeedsRank = 34106, kToUnlock = 34107, kSampleIsOver = 34110,
                   kSampleUntil = 34111, kUnlockQuestion = 34151, kNotEnough = 34152, kConverted = 34153, kUnlocked = 34201;
const ResultTexts<M2C_UnlockASMR> kUnlock {Run(M2C_UnlockASMR::ResultType::Load_Db_Fail, 34221, 8)};

// True only for a special episode in a build that is not R18. Such an episode gets a mask, and its
// pictures do not open.
bool IsForAdults(const ASMRItemDialogSetting& episode) {
    return episode.SpDialog == Solution::Yes && !GameDefine::IsR18;
}

/// All conditions, met or not.
Text ConditionsOf(const UnlockPar& way, uint32_t heroId) {
    const Row<HeroBookSetting> book = Tables().HeroBook.Find(heroId);
    const Text name = book ? book->Name : Text("");
    Text text = FormatString(kNeedsHero, name);
    // A limit of 0 means that there is none, so its line is left out. With level 20 and rank 0,
    // the text has the hero line, the level line and the closing line.
    if (way.Unlock_LimitHeroLv > 0) text = text + "\n" + FormatString(kNeedsLevel, name, way.Unlock_LimitHeroLv);
    if (way.Unlock_LimitHeroRank > 0) text = text + "\n" + FormatString(kNeedsRank, name, way.Unlock_LimitHeroRank);
    return text + "\n" + GetString(kToUnlock);
}

/// The product to offer for a pass: the whole pass while that is on sale, else its higher tier. Null when there is none.
Row<IAPSetting> ProductOf(const MonthlyActivitySetting& pass) {
    // Without a whole pass (id 0), this already looks up the higher tier.
    const Row<IAPSetting> whole = IAPShopManager::GetIAPSetting(pass.TotalIapId ? pass.TotalIapId : pass.HigherIapId);
    // The higher tier is returned without a check of its sale time, and may be null.
    return whole && whole->OnSale(GData::ServerTime()) ? whole : IAPShopManager::GetIAPSetting(pass.HigherIapId);
}

/// Removes line breaks, and tags like "<b>".
Text WithoutMarkup(const Text& text) {
    std::string plain;
    size_t tag = std::string::npos;  // where the tag that is still open begins
    for (const char letter : text.View()) {
        if (letter == '\n') {
            // A tag cannot span lines. After a line break, an open "<" counts as plain text and
            // stays, so "a<b", a break and "c>" give "a<bc>".
            tag = std::string::npos;
        } else if (letter == '>' && tag != std::string::npos) {
            // Text is copied as it comes and cut back once a tag proves complete. In "<b>10%</b>",
            // the first ">" cuts back to length 0, then "10%" is copied, and the second ">" cuts
            // "10%</b" back to 3 letters. A ">" without an open tag is copied.
            plain.resize(tag);
            tag = std::string::npos;
        } else if (letter != '\r') {
            // Keeps the earliest open "<", as `npos` is larger than any position. In "<<b>", the
            // ">" therefore removes everything from the first "<".
            if (letter == '<') tag = std::min(tag, plain.size());
            plain += letter;
        }
    }
    return plain;
}

}  // namespace

void ASMRDetailedObj::OnCreated() {
    // The row and the action are read at the click, so they may be set after the cell is created,
    // and a cell that gets another row needs no new handler.
    _btn->Click.Add({this, [this] { objClick(_xml); }});
    _look_cg_btn->Click.Add({this, [this] { LockCG(_xml); }});
}

void ASMRDetailedObj::SetData(Row<ASMRItemDialogSetting> xml) {
    _xml = xml;
    const bool isUnlocked = Service<ASMRItemManager>().IsUnlock(xml->ASMRItemId);
    _chapter->text = xml->DialogName;
    // Cleared first, because the cell may still hold the text of an earlier row. It stays empty
    // for an unlocked drama and for a sample without an end, and the label is then hidden.
    _content->text = "";
    if (!isUnlocked && xml->IsSampleEnd(GData::ServerTime())) {
        // Has to be tested before the case below, since a sample that is over has an end time too.
        _content->text = GetString(kSampleIsOver);
    } else if (!isUnlocked && xml->SampleDialogEndTime != DateTime()) {
        _content->text = FormatString(kSampleUntil, xml->SampleDialogEndTimeInfo);
    }
    _content->Show(!_content->text.IsEmpty());
    _r_mask->Show(IsForAdults(*xml));
    // Appears for a masked episode as well. `LookAtPictures` is what keeps that click from opening
    // anything.
    _look_cg_btn->Show(isUnlocked && xml->SpDialog == Solution::Yes);
    _sample_play->Show(!isUnlocked);
    _all_play->Show(isUnlocked);
}

void UnlockBtnObj::Init(Action<> clickBack) {
    _btn->Click.Add(std::move(clickBack));
}

void UnlockBtnObj::SetData(const ASMRItemSetting& xml, const UnlockPar& way) {
    // Only ways that cost an item have a button, and an unlocked drama needs none. The rest is
    // skipped for a hidden button, so its old texts remain until it is shown again.
    Show(way.UnlockType == UnlockType::Item && !Service<ASMRItemManager>().IsUnlock(xml.Id));
    if (!IsShown()) return;
    _effectText->text = xml.UnlockBubText;
    _effectObj->Show(!xml.UnlockBubText.Trim().IsEmpty());
    SetItemIcon(_costIcon, _itemSmallAtlas, way.UnLockItemId);
    // Owned amount first, then the price: 3 owned at a price of 10 gives "3/10".
    _cost->text = Format("{0}/{1}", Service<ItemManager>().GetItemAmount(way.UnLockItemId), way.UnLockItemAmount);
    const bool isOpen = way.IsOpenTo(Service<HeroManager>().GetHero(xml.TargetHeroId));
    _condObj->Show(!isOpen);
    // The hint needs both the hero conditions and enough items, so it never appears together with
    // the list of conditions.
    _tip->Show(isOpen && ASMRFacts::CanPay(way));
    if (!isOpen) _cond->text = ConditionsOf(way, xml.TargetHeroId);
}

void PassBtnObj::Init(Action<> clickBack) {
    _btn->Click.Add(std::move(clickBack));
}

void PassBtnObj::SetData(const ASMRItemSetting& xml) {
    const Row<MonthlyActivitySetting> pass = Tables().MonthlyActivities.Find(xml.MonthlyActivityId);
    Show(static_cast<bool>(pass));
    if (!pass) return;
    _btnBanner->sprite = _bannerAtlas->Find(xml.MonthlyActivityBtnPic);
    const Row<IAPSetting> product = ProductOf(*pass);
    // A discount text of nothing but blanks counts as none.
    _discountObj->Show(product && !product->DiscountValue.Trim().IsEmpty());
    // A default end time stands for a product without an end, which shows no time.
    _timeObj->Show(product && product->EndTime != DateTime());
    if (product) {
        _discountValue->text = WithoutMarkup(product->DiscountValue);
        _timeText->text = FormatString(kUntil, GameTimeText(product->EndTime));
    }
    _tip->Show(EventActivityWnd::CheckTip(pass));
}

void ASMRDetailedWnd::Create(Row<ASMRItemSetting> xml, const Action<>& openPass) {
    Open<ASMRDetailedWnd>(xml, openPass);
}

void ASMRDetailedWnd::SetData(Row<ASMRItemSetting> xml, const Action<>& openPass) {
    _xml = xml;
    // The buttons count from 0, the server's sets from 1: button 0 sends set 1, which is
    // `UnlockPar_1`. `UpdateBtns` and `Unlock` have to keep the same pairing.
    for (int32_t i = 0; i < 2; ++i) _unlockBtnObjs[i]->Init({this, [this, i] { Unlock(i + 1); }});
    // Copies `openPass`, because the parameter is only a reference and the click comes after this
    // call has ended.
    _passBtnObj->Init({this, [this, openPass] {
        Close();
        openPass();
    }});
    UpdateBtns();

    _banner->sprite = _bannerAtlas->Find(xml->Banner);
    _titleText->text = xml->MainTitle;
    _comment->text = xml->Comment;
    const Row<HeroBookSetting> hero = Tables().HeroBook.Find(xml->TargetHeroId);
    // A drama whose hero has no row gets no icon and an empty name.
    _heroIcon->sprite = hero ? _heroAtlas->Find(Format("{0}", hero->HeroPicId)) : nullptr;
    _heroName->text = hero ? hero->FullName : Text("");

    // Set before the list is filled, so that new cells have their actions from the start.
    _list.OnNew = {this, [this](ASMRDetailedObj& episode) {
        episode.objClick = {this, &ASMRDetailedWnd::Play};
        episode.LockCG = {this, &ASMRDetailedWnd::LookAtPictures};
    }};
    _list.Init(_scroller, _cellTemplate, [](const Row<ASMRItemDialogSetting>& row, ASMRDetailedObj& episode) { episode.SetData(row); });
    _list.Show(
        SortedById(RowsWhere(Tables().ASMRItemDialogSettings, [&](Row<ASMRItemDialogSetting> row) { return row->ASMRItemId == xml->Id; })));
}

void ASMRDetailedWnd::UpdateBtns() {
    _unlockBtnObjs[0]->SetData(*_xml, _xml->UnlockPar_1);
    _unlockBtnObjs[1]->SetData(*_xml, _xml->UnlockPar_2);
    _passBtnObj->SetData(*_xml);
}

void ASMRDetailedWnd::Unlock(int32_t setId) {
    const UnlockPar& way = setId == 1 ? _xml->UnlockPar_1 : _xml->UnlockPar_2;
    // Ends without a message, because the button itself already lists the conditions that are not
    // met.
    if (!way.IsOpenTo(Service<HeroManager>().GetHero(_xml->TargetHeroId))) return;
    const Row<ItemSetting> item = Tables().Item.Find(way.UnLockItemId);
    const Text name = item ? item->Name : Text("");
    if (!ASMRFacts::CanPay(way)) {
        AlertWnd::Create({}, FormatString(kNotEnough, name));
        return;
    }
    // Captures the name by value, since the dialog asks for the text after the locals here may be
    // gone.
    const auto question = [name](int64_t cost) { return FormatString(kUnlockQuestion, name, cost); };
    // The request is sent only from this callback, so opening the question costs nothing yet.
    const auto send = [this, setId] {
        Ask(this, New<C2M_UnlockASMR>({.ASMRItemId = _xml->Id, .SetId = setId}), &ASMRDetailedWnd::UnlockRecv, _busy);
    };
    AlertCostWnd::Create(way.UnLockItemId, way.UnLockItemAmount, GetString(kAlertTitle), {this, question}, {}, {this, send});
}

void ASMRDetailedWnd::UnlockRecv(Ref<M2C_UnlockASMR> reply) {
    // After an error nothing on the page changes, and the player can try again.
    if (kUnlock.ShowError(reply)) return;
    AlertItemExpireConversionWnd::Conversions conversions;
    for (const Ref<ASMRItemConversionData>& each : reply->ASMRItemConversionDatas) {
        // The reply has its own type for conversions, so each one is copied into the type that the
        // shared window takes.
        conversions.Add(New<ItemExpireConversionData>({.OriItemId = each->OriItemId,
                                                       .OriItemAmount = each->OriItemAmount,
                                                       .ConversionItemId = each->ConversionItemId,
                                                       .ConversionItemAmount = each->ConversionItemAmount}));
    }
    // The conversions are left to the alert's callback, so they follow the message instead of
    // covering it. They are captured by value to outlast this call.
    AlertWnd::Create(kUnlocked, 0, {this, [conversions] { AlertItemExpireConversionWnd::Create(conversions, kConverted, {}); }});
    ShowUnlocked();
}

void ASMRDetailedWnd::ShowUnlocked() {
    _list.Refresh();
    UpdateBtns();
}

void ASMRDetailedWnd::Play(Row<ASMRItemDialogSetting> episode) {
    const bool isUnlocked = Service<ASMRItemManager>().IsUnlock(_xml->Id);
    // An id of 0 means that there is nothing to play, and the click has no effect. The id depends
    // on the lock state, the build and the server time, so it is worked out at each click.
    if (const uint32_t story = episode->PlayedDialog(isUnlocked, GameDefine::IsR18, GData::ServerTime())) DialogLoadScreen::Create(story);
}

/// While the drama is locked, it plays the sample instead.
void ASMRDetailedWnd::LookAtPictures(Row<ASMRItemDialogSetting> episode) {
    // Checked before the lock state, so a masked episode does not fall back to its sample from
    // this button either.
    if (IsForAdults(*episode)) return;
    if (!Service<ASMRItemManager>().IsUnlock(_xml->Id)) return Play(episode);
    HeroBookCgViewWnd::CreateOfStory(episode->DialogId);
}

}  // namespace game
