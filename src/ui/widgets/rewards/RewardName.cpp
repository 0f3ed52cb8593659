#include "ui/widgets/rewards/RewardName.h"

#include "core/Widgets.h"
#include "rules/equips/EquipRows.h"
#include "rules/guilds/GuildRows.h"
#include "rules/heroes/HeroRows.h"
#include "rules/items/ItemRows.h"
#include "rules/quests/QuestRows.h"
#include "settings/NameIn.h"
#include "settings/SmallRows.h"
#include "ui/widgets/counters/Currency.h"

namespace game {

Text RewardName(ShowGetType type, uint32_t id) {
    if (std::optional<uint32_t> points = CallPointItemId(type)) return ItemName(*points);
    const GameSettingContext& tables = Tables();
    switch (type) {
        case ShowGetType::Item: return NameIn(tables.Item, id, &ItemSetting::Name);
        case ShowGetType::Equip: return NameIn(tables.Equip, id, &EquipSetting::Name);
        case ShowGetType::Hero: return NameIn(tables.HeroBook, id, &HeroBookSetting::Name);
        case ShowGetType::Quest: return NameIn(tables.Quest, id, &QuestSetting::AchievementGet);
        case ShowGetType::MainBG: return NameIn(tables.MainBg, id, &MainBgSetting::Title);
        case ShowGetType::Stickers: return NameIn(tables.GuildStickers, id, &GuildStickersSetting::ShowName);
        default: return {};
    }
}

bool IsCounted(ShowGetType type) {
    return type == ShowGetType::Item || CallPointItemId(type);
}

Text WithAmount(const Text& name, uint32_t amount) {
    return FormatString(TextId("Popups.Amount"), name, amount);
}

}  // namespace game
