#include "ui/guild/donation/GuildDonateAwardListWnd.h"

#include "core/Widgets.h"
#include "rules/events/ActivityRewardRows.h"
#include "settings/ParameterSetting.h"
#include "settings/RowSearch.h"
#include "ui/widgets/counters/Currency.h"
#include "ui/widgets/icons/SuperIcon.h"
#include "ui/widgets/rewards/RewardName.h"

namespace game {

COMPONENT_FIELDS(GuildDonateAwardListObj, _superIcon, _articleName)
COMPONENT_FIELDS(GuildDonateAwardListWnd, _tabBtns, _scroller, _cellTemplate)
const WindowSetup GuildDonateAwardListWnd::Setup {.Template = "Assets/Bundles/GUI/Guild/GuildDonateAwardListWnd"};

static Text ArticleName(const ActivityRewardListSetting& reward) {
    auto counted = [&](const Text& name) { return FormatString(TextId("Popups.Amount"), name, reward.RewardAmount); };
    switch (reward.RewardType) {
        case ActivityRewardType::Item: return counted(ItemName(reward.RewardId));
        case ActivityRewardType::Equip: return counted(RewardName(ShowGetType::Equip, reward.RewardId));
        case ActivityRewardType::Hero: return RewardName(ShowGetType::Hero, reward.RewardId);
        case ActivityRewardType::Money: return counted(ItemName(MoneyItemId()));
        case ActivityRewardType::FreePoint: return counted(ItemName(FreePointItemId()));
        default: return "";
    }
}

void GuildDonateAwardListObj::SetData(Row<ActivityRewardListSetting> reward) {
    _superIcon->SetData(reward);
    _articleName->text = ArticleName(*reward);
}

void GuildDonateAwardListWnd::Create() {
    Open<GuildDonateAwardListWnd>();
}

void GuildDonateAwardListWnd::SetData() {
    using enum TabType;
    _showDatas.Init(_scroller, _cellTemplate,
                    [](const Row<ActivityRewardListSetting>& reward, GuildDonateAwardListObj& cell) { cell.SetData(reward); });
    _tabs.Bind(_tabBtns, {{Award1}, {Award2}, {Award3}, {Award4}});
    _tabs.OnShow = {this, &GuildDonateAwardListWnd::ShowList};
    _tabs.Select(Award1);
}

void GuildDonateAwardListWnd::ShowList(TabType tab) {
    using enum ParameterDefine;
    static constexpr ParameterDefine kLists[] {GuildDonateActivityRewardListId_1, GuildDonateActivityRewardListId_2,
                                               GuildDonateActivityRewardListId_3, GuildDonateActivityRewardListId_4};
    const auto listId = GetParameter<uint32_t>(kLists[static_cast<size_t>(tab)]);
    Array<Row<ActivityRewardListSetting>> rewards =
        RowsWhere(Tables().ActivityRewardLists, [=](Row<ActivityRewardListSetting> reward) { return reward->ListId == listId; });
    std::ranges::sort(rewards, {}, [](Row<ActivityRewardListSetting> reward) { return reward->Id; });
    _showDatas.Show(std::move(rewards));
}

}  // namespace game
