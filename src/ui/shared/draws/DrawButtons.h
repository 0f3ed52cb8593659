#pragma once

// Written in ui/draw/DrawButtons.cpp.

#include "core/Busy.h"
#include "core/Prelude.h"
#include "engine/scene/SceneObject.h"
#include "settings/ParameterSetting.h"

namespace protocol {
struct C2M_DrawCard;
struct M2C_DrawCard;
}  // namespace protocol

namespace game {

class DrawCardBtnObj;
struct DrawCardSetting;
struct DrawSet;
struct ShopSetting;

/// The ways to draw from a banner, a button each, in the `Row` that it stands with. A press leads through the question, the request and
/// the performance to the results, which offer to draw again. A draw is shown to its end also when its window has gone meanwhile.
///
///     <Row name="_draws" size="0 84" spacing="16" align="center"><with><DrawButtons/></with></Row>
class DrawButtons final : public Component {
    COMPONENT(DrawButtons)

public:
    /// What its window does about a draw. None of it runs once the window has gone.
    struct Steps {
        /// When the managers know it, and again when the results are closed.
        Action<> Refresh {};
        Action<> AfterPerformance {};
        /// Leads to this tab of the shop, where money or points are lacking.
        Action<uint32_t> GoShopWnd {};
        /// The results lie on the cards of heroes even when the pool holds none.
        bool AlwaysCards = false;
    };

    /// Once.
    void Init(Steps steps) { _steps = std::move(steps); }
    /// Also after a change of what the player holds.
    void SetBanner(Row<DrawCardSetting> selectXml);
    /// Whether any button is there.
    bool HasOffer() const;
    /// Trades the banner's points for a hero.
    void ExchangeItemBtnClick();
    /// Shows a draw that something else has made.
    void PlayDrawCard(const Ref<M2C_DrawCard>& protocol) { DrawCardRecv(this, protocol, nullptr, true); }

private:
    Handle<DrawCardBtnObj> _drawCardBtnObjTemplate;
    Steps _steps;
    Row<DrawCardSetting> _selectXml;
    Array<Handle<DrawCardBtnObj>> _drawCardBtnObjs;
    Busy _busy;

    /// `asking` is the window of results whose button was pressed; empty for a button of this row.
    void DrawBtnBackWithObjCheck(int32_t drawIndex, bool singleMutiDraw, Handle<Component> asking);
    void BuyProduct(const DrawSet& set, const Handle<Component>& asking);
    void BuyGood(Row<ShopSetting> good, const Action<>& send, const Handle<Component>& asking);
    /// Closes the results that asked, and goes on to the shop where a tab is given.
    Action<> Leaving(const Handle<Component>& asking, std::optional<ParameterDefine> shopTab = {}) const;
    Action<> Sending(const DrawSet& set, bool useReplaceItem, bool singleMutiDraw, const Handle<Component>& asking);
    static Routine SendDrawCard(Handle<DrawButtons> buttons, Ref<C2M_DrawCard> request, Handle<Component> asking, Busy::Hold);
    static void DrawCardRecv(const Handle<DrawButtons>& buttons, const Ref<M2C_DrawCard>& protocol, const Handle<Component>& asking,
                             bool playFull);
};

}  // namespace game
