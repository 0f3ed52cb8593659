#pragma once

#include "protocol/records/DrawCards.h"
#include "ui/widgets/costs/AmountQuestion.h"

namespace game {

class SuperIcon;
struct ShopSetting;

/// Asks how many of a good to buy. The caller works out how many are possible, and sends the request.
class ShopChangeWnd final : public AmountQuestion {
    COMPONENT(ShopChangeWnd)

public:
    struct ShopChangeItemWndInfo {
        Row<ShopSetting> ShopXml;
        int32_t MaxSelectNum = 1;
        uint32_t CostItemId = 0;
        int64_t HoldCostNum = 0, OneCostUseNum = 0;
        // What a single purchase brings.
        ArticleType GetArticleType {};
        uint32_t GetArticleId = 0, GetArticleNum = 0;
        // How many the limit still allows, and the limit itself; 0 for none.
        int64_t HoldShowChangeNum = 0, TotalShowChangeNum = 0;

        void SetGet(ArticleType type, uint32_t id, uint32_t amount) {
            std::tie(GetArticleType, GetArticleId, GetArticleNum) = std::tie(type, id, amount);
        }
        void SetShowChangeNum(int64_t hold, int64_t total) { std::tie(HoldShowChangeNum, TotalShowChangeNum) = std::tie(hold, total); }
    };

    static const WindowSetup Setup;
    static void Create(const ShopChangeItemWndInfo& data, Action<const ShopChangeItemWndInfo&, int32_t> callBack);
    void SetData(const ShopChangeItemWndInfo& data);

protected:
    void OnAmountChanged() override;
    void OnOutdated() override;

private:
    Asset<SpriteAtlas> _itemSmallAtlas;
    Handle<SuperIcon> _superIcon;
    Handle<Image> _costIcon;
    Handle<Label> _articleName, _beforeHoleCostNum, _afterHoleCostNum, _showChangeNum;
    Handle<SceneObject> _articleBg, _showChangeNumObj;
    ShopChangeItemWndInfo _data;
};

}  // namespace game
