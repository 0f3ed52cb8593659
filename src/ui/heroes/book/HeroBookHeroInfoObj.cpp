/*
 * Shows one hero's profile, stories and voice lines on three sub-tabs. UpdateInfo is the centre:
 * it shows the root of the chosen tab, asks the owning window for the hero's row and fills just
 * that tab. List cells are wired once when they are new and filled again for each row; their
 * clicks come back to the page, which checks a condition and passes them to the window through the
 * actions in _book. Those must therefore be set before the first tab is shown.
 */
#include "ui/heroes/book/HeroBookHeroInfoObj.h"

#include "core/GData.h"
#include "core/GameTime.h"
#include "core/Widgets.h"
#include "core/prefs/PlayerPrefsManager.h"
#include "engine/scroll/ScrollArea.h"
#include "rules/heroes/HeroRows.h"
#include "state/managers/HeroManager.h"
#include "state/managers/StageManager.h"
#include "ui/heroes/book/BookContents.h"
#include "ui/widgets/icons/SuperIcon.h"

namespace game {

COMPONENT_FIELDS(HeroBookDialogObj, _btn, _lookBtn, _icon, _nameText, _lockText, _openTimeText, _clearTag, _adultTag, _lockObj, _readMark,
                 _unreadMark, _notOpenMask)
COMPONENT_FIELDS(HeroBookVoiceObj, _btn, _infoBtn, _nameText, _lockText, _voicePic, _adultVoicePic, _infoArea, _infoMask, _lockObj)
COMPONENT_FIELDS(HeroStoryObj, _numberText, _storyText)
COMPONENT_FIELDS(HeroBookHeroInfoObj, _subTabBtns, _infoRoot, _heroNameText, _cvText, _raceText, _powerText, _firstAcquaintanceText,
                 _personalityText, _likeText, _familiarText, _unlockTexts, _familiarRoot, _familiarLock, _storyTrans, _dialogRoot,
                 _voiceRoot, _noDialogObj, _storyTemplate, _dialogScroller, _voiceScroller, _dialogTemplate, _voiceTemplate)

namespace {

constexpr uint32_t kOpensAtFavorability = 9011, kVoiceActor = 9035, kStoryNumber = 9038, kOpensOn = 9047;

}  // namespace

// The lines

void HeroBookDialogObj::Init(Action<ActionType, Row<HeroDialogSetting>> callBack) {
    // Meant to run once per cell. The handlers read Xml at the click, so a reused cell reports the
    // row it shows at that moment.
    _btn->Click.Add({this, [this, callBack] { callBack(ActionType::OpenDialog, Xml); }});
    _lookBtn->Click.Add({this, [this, callBack] { callBack(ActionType::LookCG, Xml); }});
}

void HeroBookDialogObj::SetData(Row<HeroDialogSetting> xml) {
    Xml = xml;
    const HeroManager& heroes = Service<HeroManager>();
    const bool isClaimed = heroes.IsHaveGetDialogAward(xml->Id), isRead = heroes.IsHaveGetDialogRead(xml->Id);
    // Locked depends on the hero's favorability alone; the opening date is checked separately
    // below, so a story can be unlocked and still not open.
    const bool isLocked = !ReachesFavorability(xml->HeroId, xml->FavorabilityLevelOpen), isAdult = xml->SpDialog == Solution::Yes;

    _icon->SetItem(xml->GetItem, xml->GetAmount);
    _clearTag->Show(isClaimed);
    _adultTag->Show(isAdult);
    _lockObj->Show(isLocked);
    _lockText->text = FormatString(kOpensAtFavorability, xml->FavorabilityLevelOpen);
    _nameText->text = isLocked ? Text("") : xml->DialogName;
    // A locked story has neither mark; an unlocked one has exactly one of the two.
    _readMark->Show(!isLocked && isRead);
    _unreadMark->Show(!isLocked && !isRead);
    // The pictures can be looked at again only in an adult story whose reward was claimed and
    // which is not locked.
    _lookBtn->Show(isAdult && isClaimed && !isLocked);

    const bool isOpen = xml->IsOpen(GData::ServerTime());
    _notOpenMask->Show(!isOpen);
    // The date is written only while the mask is up. A reused cell may keep an old text, which the
    // hidden mask makes irrelevant.
    if (!isOpen) _openTimeText->text = FormatString(kOpensOn, GameDayText(xml->OpenTime));
}

void HeroBookVoiceObj::Init(Action<ActionType, Row<VoiceSetting>> callBack) {
    _btn->Click.Add({this, [this, callBack] { callBack(ActionType::Click, Xml); }});
    _infoBtn->Click.Add({this, [this, callBack] { callBack(ActionType::Info, Xml); }});
}

void HeroBookVoiceObj::SetData(Row<VoiceSetting> xml) {
    Xml = xml;
    _voicePic->Show(xml->R18_Only == Solution::No);
    _adultVoicePic->Show(xml->R18_Only == Solution::Yes);
    // Works from Xml, so it has to come after the assignment above.
    ShowInfoBtn();
    // An empty text means unlocked. This one result decides the lock, its text and whether the
    // name is shown.
    const Text lock = VoiceLockText(*xml);
    _lockObj->Show(!lock.IsEmpty());
    _lockText->text = lock;
    _nameText->text = lock.IsEmpty() ? VoiceName(*xml) : Text("");
}

void HeroBookVoiceObj::ShowInfoBtn() {
    const HeroManager& heroes = Service<HeroManager>();
    const bool isDebut = Xml->Use == VoiceUse::DrawCard;
    // The second of the rank lines is for the highest rank.
    const bool isLastRank = Xml->Use == VoiceUse::StrengthenRank && heroes.GetVoiceXmls(Xml->GroupId, {Xml->Use}).IndexOf(Xml) == 1;
    _infoArea->Show(isDebut || isLastRank);
    // The button stays covered until its show is earned: for a debut line by having the hero, for
    // the rank line by reaching the highest rank. For other lines this gives false, and the area
    // is hidden anyway.
    _infoMask->Show(isDebut ? !heroes.GetHero(Xml->GroupId) : isLastRank && !heroes.IsHeroMaxRank(Xml->GroupId));
}

void HeroStoryObj::SetData(uint32_t number, const Text& story) {
    _numberText->text = FormatString(kStoryNumber, number);
    _storyText->text = story;
}

// The page

void HeroBookHeroInfoObj::Init() {
    _dialogs.Init(_dialogScroller, _dialogTemplate, [](const Row<HeroDialogSetting>& xml, HeroBookDialogObj& cell) { cell.SetData(xml); });
    // Wiring belongs in OnNew and not in the fill function, which runs again for each row and
    // would add the handlers repeatedly.
    _dialogs.OnNew = {this, [this](HeroBookDialogObj& cell) { cell.Init({this, &HeroBookHeroInfoObj::DialogObjCallBack}); }};
    _dialogs.WhenEmpty = _noDialogObj;
    _voices.Init(_voiceScroller, _voiceTemplate, [](const Row<VoiceSetting>& xml, HeroBookVoiceObj& cell) { cell.SetData(xml); });
    _voices.OnNew = {this, [this](HeroBookVoiceObj& cell) { cell.Init({this, &HeroBookHeroInfoObj::VoiceObjCallBack}); }};
    _subTabs.Bind(_subTabBtns, {{HeroInfoTabType::Info}, {HeroInfoTabType::Dialog}, {HeroInfoTabType::Voice}});
    _subTabs.OnShow = {this, &HeroBookHeroInfoObj::UpdateInfo};
}

bool HeroBookHeroInfoObj::HaveTip() const {
    const HeroManager& heroes = Service<HeroManager>();
    return std::ranges::any_of(heroes.Datas(), [&](const Ref<HeroData>& hero) { return HasBookNews(hero->HeroId); });
}

void HeroBookHeroInfoObj::HeroBookWnd_ChangeTab_ForGuide() {
    // If the stories are already showing, nothing is reloaded.
    if (NowSelectType == HeroInfoTabType::Dialog) return;
    NowSelectType = HeroInfoTabType::Dialog;
    UpdatePage();
}

void HeroBookHeroInfoObj::UpdateInfo(HeroInfoTabType type) {
    using enum HeroInfoTabType;
    // Keeps the public field in step with the tabs, because UpdatePage selects whatever it holds.
    NowSelectType = type;
    _infoRoot->Show(type == Info);
    _dialogRoot->Show(type == Dialog);
    _voiceRoot->Show(type == Voice);

    // Stands in when the window has no hero, so the texts are overwritten from an empty row
    // instead of keeping those of the last hero.
    static const HeroBookSetting nobody;
    const Row<HeroBookSetting> row = _book.GetHeroBookXml();
    const HeroBookSetting& hero = row ? *row : nobody;
    if (type == Info) ShowProfile(hero);
    if (type == Dialog) _dialogs.Show(DialogsOf(hero.Id));
    if (type == Voice) _voices.Show(VoicesOf(hero.Id));

    const HeroManager& heroes = Service<HeroManager>();
    // Read after ShowProfile, which clears the news of this hero, so the mark on the tab is
    // already up to date in the same pass.
    _subTabs.SetTip(Info, !PlayerPrefsManager::HadReadHeroBook_HeroInfo(hero.Id));
    _subTabs.SetTip(Dialog, heroes.HaveHeroDialogTip(heroes.GetHero(hero.Id)));
}

void HeroBookHeroInfoObj::ShowProfile(const HeroBookSetting& hero) {
    _heroNameText->text = hero.FullName;
    _cvText->text = hero.CV.IsEmpty() ? Text("") : FormatString(kVoiceActor, hero.CV);
    _raceText->text = hero.Race;
    _powerText->text = hero.Power;
    _firstAcquaintanceText->text = hero.FirstAcquaintanceData;
    ShowFamiliar(hero);
    ShowStories(hero);
    // Another hero's profile starts at the beginning rather than where the last one was scrolled
    // to.
    _infoRoot->SetProgress(0);
    // The news is cleared on the first look only; later visits skip both the write and the update
    // of the window's marks.
    if (PlayerPrefsManager::HadReadHeroBook_HeroInfo(hero.Id)) return;
    PlayerPrefsManager::RemoveHeroBook_HeroInfo_New(hero.Id);
    // Has to follow the removal, or the marks would be worked out from the old state.
    _book.UpdateTabTip();
}

/// What a level of favourability unlocks. Without a level in the row it stays locked.
void HeroBookHeroInfoObj::ShowFamiliar(const HeroBookSetting& hero) {
    const bool isOpen = hero.FamiliarUnlockLevel > 0 && ReachesFavorability(hero.Id, hero.FamiliarUnlockLevel);
    _personalityText->text = isOpen ? hero.Personality : Text("");
    _likeText->text = isOpen ? hero.Like : Text("");
    _familiarText->text = isOpen ? hero.FamiliarData : Text("");
    _familiarRoot->Show(isOpen);
    _familiarLock->Show(!isOpen);
    for (const Handle<Label>& label : _unlockTexts) {
        // Without a hero there is no level to name, so the text stays blank.
        label->text = hero.Id != 0 ? FormatString(kOpensAtFavorability, hero.FamiliarUnlockLevel) : Text("");
    }
}

void HeroBookHeroInfoObj::ShowStories(const HeroBookSetting& hero) {
    const Array<uint32_t>& stages = hero.HeroStoryUnlockStageIds;
    Array<uint32_t> open;
    for (uint32_t i = 0; i < hero.HeroStory.Count(); ++i) {
        // A story without a stage of its own is open. With 3 stories and 2 stages, the third is
        // shown unchecked. Indexes are collected, not texts, so that the numbers survive gaps.
        if (i >= stages.Count() || Service<StageManager>().StageIsOpen(stages[i])) open.Add(i);
    }
    // Numbers count from 1 in the full list: if the second of three stories is closed, the blocks
    // read 1 and 3.
    _stories.Fill(open, _storyTemplate, _storyTrans, [&](uint32_t i, HeroStoryObj& block) { block.SetData(i + 1, hero.HeroStory[i]); });
}

void HeroBookHeroInfoObj::DialogObjCallBack(HeroBookDialogObj::ActionType actionType, Row<HeroDialogSetting> xml) {
    // Both buttons of a story do nothing before its opening date. Favorability is not checked at
    // this point.
    if (xml->IsOpen(GData::ServerTime())) _book.CheckToOpenHeroDialog(xml, actionType == HeroBookDialogObj::ActionType::LookCG);
}

// If only the rank is missing, the line hides its name, but plays.
void HeroBookHeroInfoObj::VoiceObjCallBack(HeroBookVoiceObj::ActionType actionType, Row<VoiceSetting> xml) {
    // One check serves both the line and its second button.
    if (ReachesFavorability(xml->GroupId, xml->FavorabilityLevelOpen)) _book.OpenHeroVoice(actionType, xml);
}

}  // namespace game
