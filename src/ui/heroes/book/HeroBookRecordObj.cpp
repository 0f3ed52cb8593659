/*
 * Runs the record tab of the hero book with its pages for titles, guild titles and stickers. The
 * pages share a filter scheme: InitFilter wires the filter button and sends an empty filter
 * through FilterBack, which stores it and calls the page's own SetCreate, and a choice in the
 * filter window takes the same path. SetCreate builds a list from the start, while UpdateMarks
 * refreshes it and keeps the selection. Only the guild titles talk to the server from here, to
 * change the one worn.
 */
#include "ui/heroes/book/HeroBookRecordObj.h"

#include "core/Ask.h"
#include "core/Widgets.h"
#include "core/alerts/AlertMessage.h"
#include "core/alerts/ResultTexts.h"
#include "core/prefs/PlayerPrefsManager.h"
#include "rules/account/AccountRows.h"
#include "rules/guilds/GuildRows.h"
#include "rules/quests/QuestRows.h"
#include "state/managers/Character.h"
#include "state/managers/DesignationManager.h"
#include "ui/heroes/book/BookContents.h"
#include "ui/titles/DesignationGetWnd.h"
#include "ui/titles/GuildDesignationGetWnd.h"
#include "ui/widgets/rewards/ShowTipInfo.h"

namespace game {

COMPONENT_FIELDS(HeroBookRecordPage, _scroller, _noDataTip, _contentText, _filterBtn, _filterText)
COMPONENT_FIELDS(DesignationShowObj, _slotTemplate, _sureBtn, _sureBtnMask)
COMPONENT_FIELDS(GuildDesignationShowObj, _slotTemplate, _sureBtn, _sureBtnMask)
COMPONENT_FIELDS(HeroBookStikerIconObj, _icon, _infoBtn, _select, _lockMask)
COMPONENT_FIELDS(StickersShowObj, _slotTemplate)
COMPONENT_FIELDS(HeroBookRecordObj, _subTabBtns, _titlesPage, _guildTitlesPage, _stickersPage)

namespace {

using UseType = AchievementSortFilterWnd::UseType;

constexpr uint32_t kGuildTitleChanged = 4824;

using GuildResult = M2C_SetGuildDesignation::ResultType;
const ResultTexts<M2C_SetGuildDesignation> kSetGuildDesignation {Others::Nothing,
                                                                 {{GuildResult::Load_Db_Fail, 4831, As::Toast},
                                                                  {GuildResult::Account_Not_Find, 4832, As::Toast},
                                                                  {GuildResult::NoData, 4822, As::Toast},
                                                                  {GuildResult::NoXml, 4823, As::Toast},
                                                                  {GuildResult::CondNotComplete, 4825, As::Toast}}};

/// Announces new guild titles, each only once.
void AnnounceGuildTitles() {
    // The ids are copied before the stored list is cleared, and cleared before the window opens,
    // so the next call finds nothing to announce.
    const Array<uint32_t> newIds = PlayerPrefsManager::GetGuildDesignationGetNew();
    PlayerPrefsManager::ClearGuildDesignationGetNew();
    if (!newIds.IsEmpty()) GuildDesignationGetWnd::Create(newIds);
}

bool CheckSetMask(Row<GuildStickersSetting> sticker) {
    // True means locked. It depends on the server time, so the answer for a sticker can change
    // while the page is open.
    return !DesignationManager::IsStickerEarned(*sticker, GData::ServerTime());
}

}  // namespace

void HeroBookRecordObj::SetData(const Asset<SpriteAtlas>& guildSticker, Action<> updateTabTip) {
    using enum HeroStoryTabType;
    // Slots look their pictures up in this atlas when they are filled, so it is handed over before
    // the tabs are bound.
    _stickersPage->Atlas = guildSticker;
    _subTabs.Bind(_subTabBtns, {{Designation, _titlesPage}, {GuildDesignation, _guildTitlesPage}, {Stickers, _stickersPage}});
    // An id of 0 means that no guild title is worn, and the tab is then not offered. This is read
    // once, so a later change shows only after the next SetData.
    _offersGuildTitles = Service<Character>().GuildDesignationId() != 0;
    _subTabs.SetAvailable(GuildDesignation, _offersGuildTitles);
    // Opening a page can use up its news, so the marks are worked out again after each change of
    // tab.
    _subTabs.OnShow = {this, [updateTabTip](HeroStoryTabType) { updateTabTip(); }};
}

void HeroBookRecordObj::UpdatePage() {
    if (!_offersGuildTitles) AnnounceGuildTitles();  // else their page announces them
    _subTabs.Select(_subTabs.Selected());
}

void HeroBookRecordPage::InitFilter(UseType useType) {
    _filterBtn->Click.Add(
        {this, [this, useType] { AchievementSortFilterWnd::Create(_filter, useType, {this, &HeroBookRecordPage::FilterBack}); }});
    // Builds the list at once through SetCreate. A page must therefore have set up its list before
    // it calls InitFilter, which is why the call stands last in each Init.
    FilterBack({});
}

void HeroBookRecordPage::FilterBack(AchievementSortFilterData filter) {
    // Stored first, because the caption and SetCreate both read the member.
    _filter = filter;
    _filterText->text = _filter.Caption();
    SetCreate();
}

// Titles

void DesignationShowObj::Init() {
    _titles.Init({_scroller, _slotTemplate, _contentText, _sureBtn, _sureBtnMask, _noDataTip});
    InitFilter(UseType::None);
}

void DesignationShowObj::UpdatePage() {
    // The list is not rebuilt here; that happens in Init and after a change of filter.
    DesignationGetWnd::CheckCreate();
}

bool DesignationShowObj::HaveTip() const {
    return PlayerPrefsManager::HadDesignationGetNew();
}

void DesignationShowObj::SetCreate() {
    _titles.Show(_filter);
}

// Guild titles

void GuildDesignationShowObj::Init() {
    _titles.OnSelect = {this, &GuildDesignationShowObj::SetSelectInfo};
    _titles.Init(_scroller, _slotTemplate, _noDataTip);
    _sureBtn->Click.Add({this, &GuildDesignationShowObj::SureBtnClick});
    AnnounceGuildTitles();
    InitFilter(UseType::GuildMode);
}

bool GuildDesignationShowObj::HaveTip() const {
    return PlayerPrefsManager::HadGuildDesignationGetNew();
}

void GuildDesignationShowObj::SetCreate() {
    // A new filter drops the player's selection and goes back to the worn title.
    _titles.WornId = _titles.SelectedId = Service<Character>().GuildDesignationId();
    _titles.Show(_filter);
    // Needs the list that Show has just built.
    _titles.JumpToSelected();
    // The selection was written straight into the field, so the text and the mask are brought up
    // to date by hand.
    SetSelectInfo();
}

void GuildDesignationShowObj::UpdateMarks() {
    // Only the worn title is read again; SelectedId is left alone, so the player keeps the current
    // selection.
    _titles.WornId = Service<Character>().GuildDesignationId();
    _titles.Update(_filter);
    SetSelectInfo();
}

bool GuildDesignationShowObj::IsSelectionUsable() const {
    const Row<DesignationSetting> title = _titles.Selected();
    // No selected row counts as unusable, and the check for it also protects the lock test.
    return title && !IsGuildTitleLocked(title);
}

void GuildDesignationShowObj::SetSelectInfo() {
    _contentText->text = DesignationManager::GetContentShow(_titles.Selected());
    _sureBtnMask->Show(!IsSelectionUsable());
}

void GuildDesignationShowObj::SureBtnClick() {
    // The mask covers only the first case. The worn title leaves the button uncovered, but a click
    // sends nothing: with 7 worn, selecting 7 ends here, while an unlocked 9 is requested.
    if (!IsSelectionUsable() || _titles.SelectedId == _titles.WornId) return;
    Ask(this, New<C2M_SetGuildDesignation>({.DesignationId = _titles.SelectedId}), &GuildDesignationShowObj::RecvSetGuildDesignation,
        _busy);
}

void GuildDesignationShowObj::RecvSetGuildDesignation(Ref<M2C_SetGuildDesignation> reply) {
    // After an error the worn title and the list stay as they were.
    if (kSetGuildDesignation.ShowError(reply)) return;
    // Taken from the character and not from the selection, so the mark follows the player's actual
    // state.
    _titles.WornId = Service<Character>().GuildDesignationId();
    _titles.Show(_filter);
    AlertMessage::Create(GetString(kGuildTitleChanged));
}

// Stickers

void HeroBookStikerIconObj::OnCreated() {
    _infoBtn->Click.Add({this, [this] { ShowTipInfo::ShowWnd(_xml); }});
}

void HeroBookStikerIconObj::SetData(Row<GuildStickersSetting> xml, const Asset<SpriteAtlas>& atlas, bool isSelected) {
    _xml = xml;
    // Without an atlas the slot simply has no picture.
    _icon->sprite = atlas ? atlas->Find(xml->Icon) : nullptr;
    const bool isLocked = CheckSetMask(xml);
    _lockMask->Show(isLocked);
    // Details can be opened for earned stickers only; a locked one shows its mask instead.
    _infoBtn->Show(!isLocked);
    _select->Show(isSelected);
}

void StickersShowObj::Init() {
    _stickers.Init(_scroller, _slotTemplate, {this, [this](const Row<GuildStickersSetting>& xml, HeroBookStikerIconObj& slot) {
        // Whether a slot is selected is worked out while it is filled, so a change of _selected
        // becomes visible only after a refresh.
        slot.SetData(xml, Atlas, xml == _selected);
    }});
    _stickers.WhenEmpty = _noDataTip;
    _stickers.OnClick = {this, [this](const Row<GuildStickersSetting>& xml, HeroBookStikerIconObj&) { SetSelect(xml); }};
    InitFilter(UseType::StickersMode);
}

Array<Row<GuildStickersSetting>> StickersShowObj::Listed() const {
    // The filter gets the same lock test that the slots use, so the list and the masks agree.
    return _filter.GetGuildStickersShowData(GData::ServerTime(), &CheckSetMask);
}

void StickersShowObj::UpdateMarks() {
    // Neither _selected nor the description is touched, unlike in SetCreate.
    _stickers.Update(Listed());
}

void StickersShowObj::SetCreate() {
    _stickers.Show(Listed());
    // Selects the first sticker listed. With an empty list the selection becomes null, which also
    // clears the description of the last one.
    SetSelect(_stickers.Items().IsEmpty() ? nullptr : _stickers.Items().First());
}

void StickersShowObj::SetSelect(Row<GuildStickersSetting> xml) {
    _selected = xml;
    _contentText->text = xml ? StickerDescription(*xml) : Text("");
    // Comes after the assignment, since the slots compare their row with _selected as they are
    // filled again.
    _stickers.Refresh();
}

}  // namespace game
