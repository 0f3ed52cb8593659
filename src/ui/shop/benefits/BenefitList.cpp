/*
 * Draws what a purchase gives as lines in four groups: direct, daily, continuous and function.
 * BenefitList picks the group, shows it and copies the line template into it, and the new
 * BenefitLine then fills itself from a VIP row or an amount of points. A line shows either an
 * article with its icon or a bonus from kBonusLooks. Lines are only added here, so a second call
 * with the same group id would list its benefits twice.
 */
#include "ui/shop/benefits/BenefitList.h"

#include "core/GData.h"
#include "core/Widgets.h"
#include "core/extensions/WordSprites.h"
#include "rules/draw/DrawCardRows.h"
#include "rules/items/ItemRows.h"
#include "rules/purchases/VIPRows.h"
#include "settings/RowSearch.h"
#include "state/managers/HeroManager.h"
#include "ui/draw/details/DrawCardHeroHaveDetailWnd.h"
#include "ui/widgets/counters/Currency.h"
#include "ui/widgets/icons/SuperIcon.h"
#include "ui/widgets/rewards/RewardName.h"
#include "ui/widgets/time/Countdown.h"

namespace game {

COMPONENT_FIELDS(BenefitLine, _shopBounsAtlas, _superIcon, _shopBounsIcon, _name, _time, _infoBtn)
COMPONENT_FIELDS(BenefitList, _lineTemplate, _directObj, _dailyObj, _continuousObj, _funcObj, _direct, _daily, _continuous, _func)

namespace {

constexpr uint32_t kTimeLeft = 2037, kNewHero = 5108;

struct BonusLook {
    VIPArticleType Type;
    Text Sprite;
    uint32_t TextId;
    bool IsFactor;  // shown in percent of the usual
};
// SetData leaves a line unfilled if its type is neither an article nor listed here. The sprite
// names are looked up in _shopBounsAtlas.
constexpr BonusLook kBonusLooks[] {
    {VIPArticleType::每日關卡次數增加, "BounsIcon_會館工作", 8331, false},
    {VIPArticleType::主線關卡掉落物增加倍數, "BounsIcon_主線掉落", 8332, true},
    {VIPArticleType::主線關卡玩家EXP增加倍數, "BounsIcon_主線玩家", 8333, true},
    {VIPArticleType::主線關卡角色EXP增加倍數, "BounsIcon_主線角色", 8334, true},
    {VIPArticleType::AP上限擴充, "BounsIcon_AP上限", 8335, false},
};

}  // namespace

void BenefitLine::OnCreated() {
    if (_infoBtn) _infoBtn->Click.Add({this, &BenefitLine::InfoBtnClick});
}

void BenefitLine::SetData(const VIPSetting& benefit) {
    switch (benefit.ArticleType) {
        case VIPArticleType::無償點數: return ShowFreePoint(benefit.Article_FreePoint());
        case VIPArticleType::遊戲幣: return SetShowResult(MoneyItemId(), benefit.Article_Money());
        case VIPArticleType::道具: return SetShowResult(benefit.Article_ItemId(), benefit.Article_ItemAmount());
        default: break;
    }
    const BonusLook* look = std::ranges::find(kBonusLooks, benefit.ArticleType, &BonusLook::Type);
    if (look == std::end(kBonusLooks)) return;
    // A factor is stored as the extra share, so 0.5 gives (0.5 + 1) * 100 = 150, and 0.255 gives
    // 125.5. Other amounts lose their fraction, so 3.7 reads 3.
    SetBonus(look->Sprite, look->IsFactor ? FormatString(look->TextId, Format("{0:0.##}", (benefit._article_amount + 1) * 100))
                                          : FormatString(look->TextId, Utility::Truncate<uint32_t>(benefit._article_amount)));
}

void BenefitLine::SetData(const VIPSetting& benefit, DateTime endTime) {
    SetData(benefit);
    _time->Show();
    // Worked out once from the server's time, so the text doesn't count down by itself.
    _time->text = FormatString(kTimeLeft, TimeLeftText(endTime - GData::ServerTime()));
}

void BenefitLine::SetShowResult(const ShowGetResult& reward) {
    SetArticle(reward.ShowType, reward.ShowId, reward.ShowAmount, reward.ShowAmount);
    // SetArticle has to write the name first, as the text for a hero not yet owned is wrapped
    // around it.
    if (reward.ShowType == ShowGetType::Hero && !Service<HeroManager>().GetHero(reward.ShowId)) {
        _name->text = FormatString(kNewHero, _name->text);
    }
}

void BenefitLine::ShowFreePoint(uint32_t value) {
    SetShowResult(FreePointItemId(), value);
}

void BenefitLine::ShowChargePoint(uint32_t value) {
    SetShowResult(ChargePointItemId(), value);
}

void BenefitLine::SetArticle(ShowGetType type, uint32_t id, uint32_t amount, uint32_t amountOnIcon) {
    _superIcon->Show();
    _superIcon->SetData(type, id, amountOnIcon);
    _name->text = FormatString(TextId("Popups.Amount"), RewardName(type, id), amount);
    const Row<ItemSetting> item = type == ShowGetType::Item ? Tables().Item.Find(id) : nullptr;
    // Only an item with a ShopShowFun keeps its id. 0 stands for no details and hides the button,
    // which a line may also lack.
    _shopShowItemId = item && item->ShopShowFun != ShopShowFunType::None ? id : 0;
    if (_infoBtn) _infoBtn->Show(_shopShowItemId != 0);
}

void BenefitLine::SetBonus(const Text& sprite, const Text& name) {
    _shopBounsIcon->Show();
    SetSprite(_shopBounsIcon, _shopBounsAtlas, sprite);
    _name->text = name;
}

void BenefitLine::InfoBtnClick() {
    const Row<ItemSetting> item = Tables().Item.Find(_shopShowItemId);
    if (!item) return;
    if (item->ShopShowFun == ShopShowFunType::DrawCard)
        return DrawCardHeroHaveDetailWnd::Create(Tables().DrawCard.Find(item->ShopShowFunPar1));
    // Every other kind lands here, and its parameter is read as a Treasures id.
    DrawCardHeroHaveDetailWnd::Create(item->Name, Tables().Treasures.Find(item->ShopShowFunPar1));
}

// A group is shown along with its first line, so one that gets no lines isn't shown from here.
BenefitLine& BenefitList::AddLine(const Handle<SceneObject>& group, const Handle<SceneObject>& holder) {
    group->Show();
    return *Duplicate(_lineTemplate, holder);
}

BenefitLine& BenefitList::AddFor(const VIPSetting& benefit) {
    // This test comes before ProcessType, so a function benefit goes to its own group even if it
    // is a direct one.
    if (benefit.IsFuncType()) return AddLine(_funcObj, _func);
    switch (benefit.ProcessType) {
        case VIPProcessType::直接: return AddDirect();
        case VIPProcessType::續費: return AddLine(_continuousObj, _continuous);
        default: return AddLine(_dailyObj, _daily);
    }
}

void BenefitList::AddPoints(uint32_t chargePoints, uint32_t freePoints) {
    // Zero adds no line: 0 charge and 50 free points give a single line, and 0 of both leaves the
    // direct group untouched.
    if (chargePoints > 0) AddDirect().ShowChargePoint(chargePoints);
    if (freePoints > 0) AddDirect().ShowFreePoint(freePoints);
}

void BenefitList::AddBenefits(uint32_t vipGroupId) {
    Array<Row<VIPSetting>> benefits = RowsWhere(Tables().VIP, [&](Row<VIPSetting> benefit) { return benefit->GroupId == vipGroupId; });
    // Lines are added in order of ProcessType, and the stable sort keeps the order of the table
    // among benefits of one type.
    std::ranges::stable_sort(benefits, {}, &VIPSetting::ProcessType);
    for (Row<VIPSetting> benefit : benefits) AddFor(*benefit).SetData(*benefit);
}

}  // namespace game
