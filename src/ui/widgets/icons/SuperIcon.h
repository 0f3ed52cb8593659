#pragma once

#include "libs/settings/SettingTables.h"
#include "libs/utilities/AnyRow.h"
#include "rules/items/RewardItems.h"
#include "ui/widgets/icons/EquipObj.h"
#include "ui/widgets/icons/HeroObj.h"
#include "ui/widgets/icons/ItemObj.h"
#include "ui/widgets/lists/RecycleList.h"

namespace game {

struct ActivityRewardListSetting;
struct GuildStickersSetting;
struct MainBgSetting;
struct QuestSetting;
struct ShopSetting;
struct TreasureSetting;

using SuperIconActionType = Icon::ActionType;

/// The icon of any reward, article or prize. It is empty for what has no row.
///
///     <SuperIcon name="_icon" size="72 72" showsTip="true"/>          _icon->SetData(reward);
class SuperIcon final : public Icon {
    COMPONENT(SuperIcon)

public:
    /// The row that is shown.
    AnyRow Xml;

    /// Call it with an action to receive the presses. Only the first call counts. Titles, stickers and banners open their tips by
    /// themselves.
    void InitIcon(Action<SuperIcon&, SuperIconActionType> iconActionBack);
    /// The usual callback: a click opens the information on what is shown. `showsTip` in the layout is `InitIcon` with this.
    static void ShowTip(SuperIcon& icon, SuperIconActionType type);

    void SetData(ShowGetType showType, uint32_t showId, uint32_t showAmount, bool autoSell = false);
    void SetData(ArticleType articleType, uint32_t articleId, uint32_t amount, bool autoSell = false);
    void SetData(const Ref<ShowGetResult>& result);
    void SetData(Row<TreasureSetting> treasure);
    void SetData(const DropItem& drop) { SetItem(drop.ItemId, drop.Amount); }
    void SetData(Row<ActivityRewardListSetting> reward);
    void SetEmpty();

    // An amount of 0 is not shown, and for a hero 1 is not either.
    void SetItem(uint32_t itemId, uint32_t amount);
    void SetItem(Row<ItemSetting> xml, uint32_t amount);
    /// `autoSell` also shows what the pieces were sold for.
    void SetEquip(uint32_t equipId, uint32_t amount, bool autoSell = false);
    void SetEquip(Row<EquipSetting> xml, uint32_t amount, bool autoSell = false);
    void SetHero(uint32_t heroId, uint32_t amount);
    void SetHero(Row<HeroSetting> xml, uint32_t amount);
    /// The title of an achievement; blank for another quest.
    void SetQuest(uint32_t questId);
    void SetQuest(Row<QuestSetting> xml);
    void SetMainBG(uint32_t mainBgId);
    void SetMainBG(Row<MainBgSetting> xml);
    void SetSticker(uint32_t stickerId);
    void SetSticker(Row<GuildStickersSetting> xml);
    void SetShopBanner(const Asset<SpriteAtlas>& bannerAtlas, Row<ShopSetting> xml);

    // Empty until one was shown.
    const Handle<HeroObj>& heroObj() const { return _heroObj; }
    const Handle<EquipObj>& equipObj() const { return _equipObj; }

    static Array<Ref<ShowGetResult>> CreateData(const Array<DropItem>& drops);
    static Array<Ref<ShowGetResult>> CreateData(const Array<Ref<protocol::BaseItem>>& items);
    /// Leaves out the rows that hold no article.
    static Array<Ref<ShowGetResult>> CreateData(const Array<Row<TreasureSetting>>& treasures);
    static Array<Ref<ShowGetResult>> CreateData(const Rows<TreasureSetting>& treasures);

    /// Shows the kinds that are only a picture.
    struct SpecialIcon {
        enum class IconType : int32_t { DesignationKind, MainBG, GuildStickers, ShopBanner };

        Vector3 _mainBgScale = Vector3::One;
        Handle<SceneObject> _obj;
        Handle<Image> _bg, _icon;
        Handle<Button> _iconBtn;
        IconType _callBackType {};

        void SetData(IconType type, const Asset<SpriteAtlas>& atlas, const Text& sprite);
        RECORD(SpecialIcon)

    private:
        std::optional<Vector2> _stickerSize;  // as the layout has it
    };

protected:
    void OnCreated() override;
    void Report(ActionType type) override;

private:
    Asset<SpriteAtlas> _designationKindIconAtlas, _mainBgPicAtlas, _guildStickersAtlas;
    Handle<ItemObj> _itemObjTemplate, _itemObj;
    Handle<EquipObj> _equipObjTemplate, _equipObj;
    Handle<HeroObj> _heroObjTemplate, _heroObj;
    Handle<SceneObject> _iconTrans, _autoSellObj, _autoSellTrans;
    SpecialIcon _specialIcon;
    RecycleList<ItemObj> _autoSellItems;
    Action<SuperIcon&, SuperIconActionType> _iconActionBack;
    bool _showsTip = false, _isInit = false;

    /// Hides all other parts.
    void ShowOnly(AnyRow xml, const Handle<SceneObject>& part);
    /// Makes the inner icon when it is first needed.
    template <class T>
    T& ShowInner(AnyRow xml, Handle<T>& inner, const Handle<T>& innerTemplate);
    void ShowSpecial(AnyRow xml, SpecialIcon::IconType type, const Asset<SpriteAtlas>& atlas, const Text& sprite);
    void ShowAutoSell(const EquipSetting& xml, uint32_t amount);
    void SpecialIconClickBack();
};

}  // namespace game
