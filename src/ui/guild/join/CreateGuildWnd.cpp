#include "ui/guild/join/CreateGuildWnd.h"

#include "core/Ask.h"
#include "core/Widgets.h"
#include "engine/ui/TextInput.h"
#include "settings/ParameterSetting.h"
#include "settings/Settings.h"
#include "state/managers/Character.h"
#include "state/managers/CoinManager.h"
#include "state/managers/GuildManager.h"
#include "ui/guild/join/GuildName.h"
#include "ui/guild/options/GuildOptionSet.h"
#include "ui/widgets/counters/Currency.h"
#include "ui/widgets/icons/ItemPicture.h"
#include "ui/widgets/layout/ShowOnly.h"

namespace game {

namespace {

constexpr uint32_t kNameAndPart = 7212, kLongest = 14362, kRequirements = 14223, kMoneyAfter = 14224;
using NewGuild = GuildName::Result;

NewGuild CheckNewGuild(const Text& name, const Text& announce) {
    if (!GuildName::IsAllowed(name)) return NewGuild::NameInvalid;
    if (GuildName::IsTooLong(name)) return NewGuild::NameMaxLength;
    const int32_t longest = GuildManager::MaxAnnounceLength();
    if (longest > 0 && std::cmp_greater(CountCharacters(announce), longest)) return NewGuild::AnnounceMaxLength;
    const bool isAllowed = Settings::CheckTextOK(Tables(), Settings::CheckTextType::GuildAnnounce, announce);
    return isAllowed ? NewGuild::Success : NewGuild::AnnounceInvalid;
}

}  // namespace

COMPONENT_FIELDS(CreateGuildWnd, _itemSmallAtlas, _createSureBtn, _nameInput, _infoInput, _options, _noteText, _playerLvText, _beforeNum,
                 _afterNum, _playerLvQualifications, _icons)
const WindowSetup CreateGuildWnd::Setup {.Template = "Assets/Bundles/GUI/Guild/CreateGuildWnd"};

void CreateGuildWnd::Create(Action<> callBack) {
    Open<CreateGuildWnd>(callBack);
}

void CreateGuildWnd::SetData() {
    auto limit = [](TextInput& input, uint32_t caption, int32_t longest) {
        input.limit = longest;
        input.placeholder = FormatString(kNameAndPart, GetString(caption), FormatString(kLongest, longest));
    };
    limit(*_nameInput, TextId("Guild.Name"), GuildManager::MaxNameLength());
    limit(*_infoInput, TextId("Guild.Announcement"), GuildManager::MaxAnnounceLength());
    _options->SetData({});
    for (const Handle<Image>& icon : _icons) SetItemIcon(icon, _itemSmallAtlas, MoneyItemId());
    _createSureBtn->Click.Add({this, &CreateGuildWnd::CreateSureClick});
    ShowCost();
}

void CreateGuildWnd::ShowCost() {
    const int32_t needLevel = GetParameter(ParameterDefine::GuildCreateNeedPlayerLv), level = Service<Character>().Level();
    const auto needMoney = GetParameter<uint32_t>(ParameterDefine::GuildCreateNeedMoney);
    const int64_t money = Service<CoinManager>().Money();
    _noteText->text = FormatString(kRequirements, needLevel, needMoney);
    _playerLvText->text = Format("{0}", level);
    ShowOnly(_playerLvQualifications, level >= needLevel);
    _beforeNum->text = Format("{0}", money);
    _afterNum->text = FormatString(kMoneyAfter, money - needMoney, needMoney);
}

void CreateGuildWnd::CreateSureClick() {
    const Text name = _nameInput->Text(), announce = _infoInput->Text();
    if (GuildName::AlertIfEmpty(name)) return;
    if (const NewGuild result = CheckNewGuild(name, announce); result != NewGuild::Success) return GuildName::ShowRefusal(result);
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

void CreateGuildWnd::OnOutdated() {
    if (Service<GuildManager>().HaveGuild()) return Close();  // founded, though the reply was late or lost
    ShowCost();
}

}  // namespace game
