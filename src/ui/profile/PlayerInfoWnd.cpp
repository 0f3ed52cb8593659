/*
 * Shows the player's profile and opens the windows that change it. OnCreated wires the buttons;
 * SetData sets the background and then uses OnOutdated for the first fill, so the first display
 * and later refreshes take the same path. The edit windows call back into UpdateTexts or
 * UpdateHero, which read the values afresh from the managers instead of receiving them. The main
 * hero is the one thing changed by a request sent from here, and its good reply leads to
 * UpdateHero.
 */
#include "ui/profile/PlayerInfoWnd.h"

#include "core/Ask.h"
#include "core/EnvironmentValue.h"
#include "core/GameDefine.h"
#include "core/Widgets.h"
#include "core/alerts/AlertWnd.h"
#include "core/alerts/ResultTexts.h"
#include "core/extensions/GUIExtensions.h"
#include "core/prefs/PlayerPrefsManager.h"
#include "engine/platform/Device.h"
#include "protocol/Account.h"
#include "rules/battle/BattleUnit.h"
#include "rules/heroes/HeroBookExtention.h"
#include "rules/stages/StageRows.h"
#include "settings/ParameterSetting.h"
#include "state/WndGroupValueType.h"
#include "state/managers/Character.h"
#include "state/managers/CoinManager.h"
#include "state/managers/GuildManager.h"
#include "state/managers/HeroManager.h"
#include "ui/profile/PlayerBirthdayChangeWnd.h"
#include "ui/profile/PlayerInfoChangeWnd.h"
#include "ui/profile/PointDetailWnd.h"
#include "ui/profile/SelectDisplayPicWnd.h"
#include "ui/profile/SelectHeroMediumWnd.h"
#include "ui/shared/heroes/MainHeroPic.h"
#include "ui/shared/shop/PriceTag.h"
#include "ui/shared/titles/DesignationObj.h"
#include "ui/titles/ChangeDesignationWnd.h"
#include "ui/widgets/counters/Currency.h"
#include "ui/widgets/figures/DisplayPic.h"
#include "ui/widgets/figures/HeroPicObj.h"
#include "ui/widgets/icons/ItemPicture.h"

namespace game {

COMPONENT_FIELDS(PlayerInfoWnd, _itemSmallAtlas, _heroAtlas, _bg, _heroIcon, _moneyIcon, _pointIcon, heroPicObj, _designationObj,
                 _playerName, _inviteId, _message, _guildName, _birthday, _mainStage, _totalHeroAmount, _moneyAmount, _pointAmount,
                 _loginDays, _continuousLoginDays, _editPlayerNameBtn, _editAchievementBtn, _copyInviteIdBtn, _editMessageBtn,
                 _changeDisplayPicBtn, _changeMainHeroBtn, _editBirthdayBtn, _openPointDetailBtn, _heroViewChangeBtn,
                 _editAchievementBtnTip)
const WindowSetup PlayerInfoWnd::Setup {
    .Template = "Assets/Bundles/GUI/Main/PlayerInfoWnd", .On = Layer::Main, .Assets = {GameDefine::GuildStickerAtlasPath}};

namespace {

constexpr uint32_t kHeroCount = 4416, kDays = 4417, kMonthAndDay = 4422, kInviteIdCopied = 4424;
const ResultTexts<M2C_SetMainHero> kSetMainHero(Others::Nothing, {Run(M2C_SetMainHero::ResultType::Load_Db_Fail, 4831, 4)});

void CopyInviteId() {
    Device::SetClipboard(Service<Character>().InviteId());
    AlertWnd::Create(kInviteIdCopied);
}

}  // namespace

void PlayerInfoWnd::Create() {
    Open<PlayerInfoWnd>();
}

// The path comes from a function, so it is given here and not in Setup, which lists the sticker
// atlas. SetData takes the sprite by this same path, and the two must agree.
Array<Text> PlayerInfoWnd::Assets() {
    return {MainBaseBgPath()};
}

void PlayerInfoWnd::OnCreated() {
    using enum PlayerInfoChangeWnd::WndType;
    // Name and message open their window only once the cool-down is over; before that,
    // CheckCoolDown has already told the player when it ends. The click handlers copy this local,
    // since it is gone by the time they run.
    auto edit = [this](PlayerInfoChangeWnd::WndType type) {
        if (PlayerInfoChangeWnd::CheckCoolDown()) PlayerInfoChangeWnd::Create(type, {this, [this](auto) { UpdateTexts(); }});
    };
    _editPlayerNameBtn->Click.Add({this, [edit] { edit(PlayerName); }});
    _editMessageBtn->Click.Add({this, [edit] { edit(PlayerMessage); }});
    // Opens without a check beforehand; a refusal for changing too often is shown from the reply
    // in that window.
    _editBirthdayBtn->Click.Add({this, [this] { PlayerBirthdayChangeWnd::Create({this, &PlayerInfoWnd::UpdateTexts}); }});
    _editAchievementBtn->Click.Add({this, &PlayerInfoWnd::EditAchievement});
    _changeDisplayPicBtn->Click.Add({this, [this] { SelectDisplayPicWnd::Create({this, &PlayerInfoWnd::UpdateHero}); }});
    _changeMainHeroBtn->Click.Add({this, &PlayerInfoWnd::ChangeMainHero});
    _heroViewChangeBtn->Click.Add({this, &PlayerInfoWnd::ChangeHeroView});
    _copyInviteIdBtn->Click.Add(&CopyInviteId);
    _openPointDetailBtn->Click.Add(&PointDetailWnd::Create);
}

void PlayerInfoWnd::SetData() {
    _bg->sprite = Loaded<Sprite>(MainBaseBgPath());
    OnOutdated();
    ShowHelpOnFirstVisit(WndGroupValueType::PlayerInfoWnd);
}

// Fills everything but the background, at the opening and again on a refresh, so each step here
// must bear being run repeatedly.
void PlayerInfoWnd::OnOutdated() {
    UpdateHero();
    _editAchievementBtnTip->Show(PlayerPrefsManager::HadDesignationGetNew());
    UpdateTexts();
    ShowProgress();
    ShowCoins();
}

void PlayerInfoWnd::ShowProgress() {
    const auto& character = Service<Character>();
    Row<StageSetting> stage = Tables().Stage.Find(character.MainStage());
    _inviteId->text = character.InviteId();
    // A main stage that has no row in the table leaves the label empty.
    _mainStage->text = stage ? stage->Chapter : "";
    _totalHeroAmount->text = FormatString(kHeroCount, Service<HeroManager>().Datas().Count());
    _loginDays->text = FormatString(kDays, character.LoginDays());
    _continuousLoginDays->text = FormatString(kDays, character.ContinuousLoginDays());
    const Text guild = Service<GuildManager>().GuildName();
    _guildName->text = guild.IsEmpty() ? GetString(TextId("Ranking.NoGuild")) : guild;
}

void PlayerInfoWnd::ShowCoins() {
    SetItemIcon(_moneyIcon, _itemSmallAtlas, MoneyItemId());
    SetItemIcon(_pointIcon, _itemSmallAtlas, FreePointItemId());
    _moneyAmount->text = GUIExtensions::Thousands(Service<CoinManager>().Money());
    _pointAmount->text = GUIExtensions::Thousands(Service<CoinManager>().Point());
}

void PlayerInfoWnd::UpdateTexts() {
    const auto& character = Service<Character>();
    _playerName->text = character.Name();
    _message->text = PlayerInfoChangeWnd::ShownMessage();
    _birthday->text = FormatString(kMonthAndDay, character.BirthdayMonth(), character.BirthdayDay());
    _designationObj->SetData(character.DesignationId());
}

void PlayerInfoWnd::UpdateHero() {
    const uint32_t heroId = Service<Character>().MainHeroBookId();
    const bool isMaxRank = Service<HeroManager>().IsHeroMaxRank(heroId);
    Row<HeroBookSetting> book = Tables().HeroBook.Find(heroId);
    ShowMainHero(*heroPicObj);
    // The button appears only for a hero at the highest rank whose book row exists and has a
    // skeleton. The test of the row must stay before the field is read.
    _heroViewChangeBtn->Show(isMaxRank && book && book->HaveSkeleton);
    _heroIcon->sprite = DisplayPicture();
}

Asset<Sprite> PlayerInfoWnd::DisplayPicture() const {
    DisplayPic pic = DisplayPic::FromCode(Service<Character>().MainStickersId());
    // A code that yields id 0 falls back to the hero given by the GuideHero parameter. The sticker
    // flag is not set for it, so Picture looks in the hero atlas.
    if (pic.Id == 0) pic = {.Id = GetParameter<uint32_t>(ParameterDefine::GuideHero)};
    // Setup lists this atlas among the window's assets; the path must stay there for Loaded to
    // find it.
    return pic.Picture(_heroAtlas, Loaded<SpriteAtlas>(GameDefine::GuildStickerAtlasPath));
}

void PlayerInfoWnd::EditAchievement() {
    ChangeDesignationWnd::Create({this, &PlayerInfoWnd::UpdateTexts});
    // Hidden as soon as the player goes to look; the next OnOutdated decides again from the stored
    // flag.
    _editAchievementBtnTip->Hide();
}

void PlayerInfoWnd::ChangeMainHero() {
    SelectHeroMediumWnd::CreateForMainHero({this, &PlayerInfoWnd::SelectHeroBack});
}

// The hero must not be null. Only its UniqueId is sent, and the picture waits for the reply, so a
// refusal leaves the former hero showing.
void PlayerInfoWnd::SelectHeroBack(Ref<BattleUnit> hero) {
    Ask(this, New<C2M_SetMainHero>({.HeroUid = hero->UniqueId}), &PlayerInfoWnd::SetMainHeroRecv, _busy);
}

void PlayerInfoWnd::SetMainHeroRecv(Ref<M2C_SetMainHero> reply) {
    if (!kSetMainHero.ShowError(reply)) UpdateHero();
}

void PlayerInfoWnd::ChangeHeroView() {
    // Flips the stored preference without asking the server. The figure is cleared before
    // UpdateHero has ShowMainHero fill it again.
    PlayerPrefsManager::MainHeroSkeleton.Set(!PlayerPrefsManager::MainHeroSkeleton.Get());
    heroPicObj->Clear();
    UpdateHero();
}

}  // namespace game
