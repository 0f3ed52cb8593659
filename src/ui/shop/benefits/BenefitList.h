#pragma once

#include "core/Prelude.h"
#include "engine/render/Sprite.h"
#include "engine/scene/SceneObject.h"
#include "protocol/records/Rewards.h"

namespace game {

class SuperIcon;
struct VIPSetting;

/// One thing that a purchase brings: an article with its amount, or a bonus of a pass.
class BenefitLine final : public Component {
    COMPONENT(BenefitLine)

public:
    void SetData(const VIPSetting& benefit);
    /// Also shows how long its pass still runs.
    void SetData(const VIPSetting& benefit, DateTime endTime);
    /// Marks a hero whom the player doesn't have.
    void SetShowResult(const ShowGetResult& reward);
    void SetShowResult(uint32_t itemId, uint32_t value) { SetArticle(ShowGetType::Item, itemId, value); }
    void ShowFreePoint(uint32_t value);
    void ShowChargePoint(uint32_t value);
    void SetArticle(ShowGetType type, uint32_t id, uint32_t amount, uint32_t amountOnIcon = 0);

protected:
    void OnCreated() override;

private:
    Asset<SpriteAtlas> _shopBounsAtlas;
    Handle<SuperIcon> _superIcon;
    Handle<Image> _shopBounsIcon;
    Handle<Label> _name, _time;
    OptionalHandle<Button> _infoBtn;  // lists the heroes that the item can bring
    uint32_t _shopShowItemId = 0;

    void SetBonus(const Text& sprite, const Text& name);
    void InfoBtnClick();
};
using IAPBuyShowObj = BenefitLine;
using ShopCommodityShowInfoObj = BenefitLine;
using ShopCommodityShowFuncObj = BenefitLine;

/// What a purchase brings, in four groups: at once, daily, on renewal, and bonuses. A group without lines stays hidden.
class BenefitList final : public Component {
    COMPONENT(BenefitList)

public:
    /// Adds an empty line to what is given at once.
    BenefitLine& AddDirect() { return AddLine(_directObj, _direct); }
    /// Adds an empty line to the group of this benefit.
    BenefitLine& AddFor(const VIPSetting& benefit);
    void AddPoints(uint32_t chargePoints, uint32_t freePoints);
    void AddBenefits(uint32_t vipGroupId);

private:
    Handle<BenefitLine> _lineTemplate;
    Handle<SceneObject> _directObj, _dailyObj, _continuousObj, _funcObj, _direct, _daily, _continuous, _func;

    BenefitLine& AddLine(const Handle<SceneObject>& group, const Handle<SceneObject>& holder);
};

}  // namespace game
