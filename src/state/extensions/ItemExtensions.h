#pragma once

#include "core/Prelude.h"
#include "engine/assets/Asset.h"
#include "engine/scene/SceneObject.h"
#include "settings/GameSettingContext.h"

namespace engine {
class Image;
class Label;
class SpriteAtlas;
}  // namespace engine

namespace game {

enum class ItemRank : uint8_t;
enum class ItemType : uint8_t;

/// How items look, and where they come from.
struct ItemExtensions {
    using GetWay =
        std::variant<Row<StageSetting>, Row<ShopTabSetting>, Row<ItemSynthesisSetSetting>, Row<StageAreaSetting>, Row<ArriveSetting>>;

    // Without a sprite in the atlas, the image is hidden.
    static void SetTypeTagPic(ItemType itemType, const Handle<Image>& image, const Asset<SpriteAtlas>& atlas);
    static void SetRankPic(ItemRank rank, const Handle<Image>& image, const Asset<SpriteAtlas>& atlas);
    static void SetIcon(const Text& iconName, const Handle<Image>& image, const Asset<SpriteAtlas>& atlas);

    static void SetTypeTagText(ItemType itemType, const Handle<Label>& text, const GameSettingContext& settings);

    /// Where to get the item: open stages, exchanges that are open or still to come, syntheses, then the area that its row names.
    static Array<GetWay> GetItemGetWayXmls(const GameSettingContext& settings, uint32_t itemId, TimeSpan refreshTimeSpan);
};

}  // namespace game
