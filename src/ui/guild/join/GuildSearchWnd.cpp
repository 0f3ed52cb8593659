// The pop-ups of who has no guild: to search, filter, look at one, and found one.

#include "ui/guild/join/GuildSearchWnd.h"

#include "core/Ask.h"
#include "core/Widgets.h"
#include "engine/ui/TextInput.h"
#include "settings/ParameterSetting.h"
#include "settings/Settings.h"
#include "state/managers/Character.h"
#include "state/managers/CoinManager.h"
#include "state/managers/GuildManager.h"
#include "ui/guild/GuildInfoWnd.h"
#include "ui/guild/join/CreateGuildWnd.h"
#include "ui/guild/join/GuildFacts.h"
#include "ui/guild/join/GuildSortWnd.h"
#include "ui/guild/options/GuildOptionSet.h"
#include "ui/widgets/counters/Currency.h"
#include "ui/widgets/icons/ItemPicture.h"
#include "ui/widgets/layout/ShowOnly.h"

namespace game {

namespace {

constexpr uint32_t kRequirements = 14223, kMoneyAfter = 14224;
using NewGuild = M2C_CreateGuild::ResultType;

bool IsTooLong(const Text& name) {
    return std::cmp_greater(CountCharacters(name), GuildManager::MaxNameLength());
}

bool IsGoodName(const Text& name) {
    return !name.IsEmpty() && Settings::CheckTextOK(Tables(), Settings::CheckTextType::GuildName, name);
}

NewGuild CheckNewGuild(const Text& name, const Text& announce) {
    if (!IsGoodName(name)) return NewGuild::NameInvalid;
    if (IsTooLong(name)) return NewGuild::NameMaxLength;
    const int32_t longest = GuildManager::MaxAnnounceLength();
    if (longest > 0 && std::cmp_greater(CountCharacters(announce), longest)) return NewGuild::AnnounceMaxLength;
    return Settings::CheckTextOK(Tables(), Settings::CheckTextType::GuildAnnounce, announce) ? NewGuild::Success
                                                                                             : NewGuild::AnnounceInvalid;
}

void ShowRefusal(NewGuild result) {
    GuildManager::CheckShowError(New<M2C_CreateGuild>({.Result = result}));
}

}  // namespace

COMPONENT_FIELDS(GuildSearchWnd, _nameInput, _sureBtn)
const WindowSetup GuildSearchWnd::Setup {.Template = "Assets/Bundles/GUI/Guild/GuildSearchWnd"};

void GuildSearchWnd::Create(Action<Ref<M2C_SearchGuild>> callBack) {
    Open<GuildSearchWnd>(callBack);
}

void GuildSearchWnd::OnCreated() {
    _sureBtn->Click.Add({this, &GuildSearchWnd::SureBtnClick});
}

void GuildSearchWnd::SureBtnClick() {
    const Text name = _nameInput->Text();
    if (IsTooLong(name)) return ShowRefusal(NewGuild::NameMaxLength);
    if (!IsGoodName(name)) return ShowRefusal(NewGuild::NameInvalid);
    Ask(this, New<C2M_SearchGuild>({.SearchName = name}), &GuildSearchWnd::SearchGuildRecv, _busy);
}

void GuildSearchWnd::SearchGuildRecv(Ref<M2C_SearchGuild> reply) {
    if (!GuildManager::CheckShowError(reply)) Answer(reply);
}

COMPONENT_FIELDS(GuildSortWnd, _atmosphereSelect, _joinConditionSelect)
const WindowSetup GuildSortWnd::Setup {.Template = "Assets/Bundles/GUI/Guild/GuildSortWnd"};

void GuildSortWnd::Create(const GuildFilter& filter, Action<GuildFilter> callBack) {
    Open<GuildSortWnd>(callBack, filter);
}

void GuildSortWnd::SetData(const GuildFilter& filter) {
    using enum GuildFilter::AtmosphereChoice;
    using Condition = GuildFilter::JoinConditionChoice;
    Bind(_atmosphereSelect, &GuildFilter::Atmosphere, {All, Relaxing, Serious, Best});
    Bind(_joinConditionSelect, &GuildFilter::JoinCondition, {Condition::All, Condition::Free, Condition::Apply});
    Edit(filter);
}

COMPONENT_FIELDS(GuildInfoWnd, _joinBtn, _facts)
const WindowSetup GuildInfoWnd::Setup {.Template = "Assets/Bundles/GUI/Guild/GuildInfoWnd"};

void GuildInfoWnd::Create(Ref<GuildClient> guildClient, bool, Action<Guid> callBack) {
    const bool canJoin = bool(callBack);
    Open<GuildInfoWnd>(callBack, guildClient, canJoin);
}

void GuildInfoWnd::SetData(const Ref<GuildClient>& guildClient, bool canJoin) {
    _facts->SetData(*guildClient);
    _joinBtn->Show(canJoin);
    _joinBtn->Click.Add({this, [this, id = guildClient->Id] { Answer(id); }});
}

COMPONENT_FIELDS(CreateGuildWnd, _itemSmallAtlas, _createSureBtn, _nameInput, _infoInput, _options, _noteText, _playerLvText, _beforeNum,
                 _afterNum, _playerLvQualifications, _icons)
const WindowSetup CreateGuildWnd::Setup {.Template = "Assets/Bundles/GUI/Guild/CreateGuildWnd"};

void CreateGuildWnd::Create(Action<> callBack) {
    Open<CreateGuildWnd>(callBack);
}

void CreateGuildWnd::SetData() {
    _nameInput->limit = GuildManager::MaxNameLength();
    _infoInput->limit = GuildManager::MaxAnnounceLength();
    _options->SetData({});

    const int32_t needLevel = GetParameter(ParameterDefine::GuildCreateNeedPlayerLv), level = Service<Character>().Level();
    const auto needMoney = GetParameter<uint32_t>(ParameterDefine::GuildCreateNeedMoney);
    const int64_t money = Service<CoinManager>().Money();
    _noteText->text = FormatString(kRequirements, needLevel, needMoney);
    _playerLvText->text = Format("{0}", level);
    ShowOnly(_playerLvQualifications, level >= needLevel);
    _beforeNum->text = Format("{0}", money);
    _afterNum->text = FormatString(kMoneyAfter, money - needMoney, needMoney);
    for (const Handle<Image>& icon : _icons) SetItemIcon(icon, _itemSmallAtlas, MoneyItemId());
    _createSureBtn->Click.Add({this, &CreateGuildWnd::CreateSureClick});
}

void CreateGuildWnd::CreateSureClick() {
    const Text name = _nameInput->Text(), announce = _infoInput->Text();
    if (const NewGuild result = CheckNewGuild(name, announce); result != NewGuild::Success) return ShowRefusal(result);
    const GuildOptions& options = _options->Chosen();
    Ask(this,
        New<C2M_CreateGuild>({.Name = name,
                              .Announce = announce,
                              .LevelLimitStepType = options.LevelLimitStepType,
                              .JoinConditionType = options.JoinConditionType,
                              .AtmosphereType = options.AtmosphereType}),
        &CreateGuildWnd::CreateGuildRecv, _busy);
}

void CreateGuildWnd::CreateGuildRecv(Ref<M2C_CreateGuild> reply) {
    if (!GuildManager::CheckShowError(reply)) Answer();
}

}  // namespace game
