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

/// The buttons of a banner, one for each way to draw. They are put into the `Row` on the same object. A press leads through the question,
/// the request and the performance to the results, which offer to draw again. A draw is shown to its end even if its window has closed.
///
///     <Row name="_draws" size="0 84" spacing="16" align="center"><with><DrawButtons/></with></Row>
class DrawButtons final : public Component {
    COMPONENT(DrawButtons)

public:
    /// What its window does about a draw. None of it runs once the window has gone.
    struct Steps {
        /// Runs when the managers are up to date, and again when results on hero cards are closed.
        Action<> Refresh {};
        Action<> AfterPerformance {};
        /// Opens this tab of the shop when the player lacks money or points.
        Action<uint32_t> GoShopWnd {};
        /// Shows the results on hero cards even when the pool holds no heroes.
        bool AlwaysCards = false;
    };

    void Init(Steps steps) { _steps = std::move(steps); }
    /// Call it again when the player's money or items have changed.
    void SetBanner(Row<DrawCardSetting> selectXml);
    /// Whether any button is there.
    bool HasOffer() const;
    /// Trades the banner's points for a hero.
    void ExchangeItemBtnClick();
    /// Shows a draw that was made without these buttons.
    void PlayDrawCard(const Ref<M2C_DrawCard>& protocol) { DrawCardRecv(this, protocol, nullptr, /*playFull=*/true); }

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
    /// Makes an action that closes the results `asking`, and then opens the shop if a tab is given.
    Action<> Leaving(const Handle<Component>& asking, std::optional<ParameterDefine> shopTab = {}) const;
    Action<> Sending(const DrawSet& set, bool useReplaceItem, bool singleMutiDraw, const Handle<Component>& asking);
    static Routine SendDrawCard(Handle<DrawButtons> buttons, Ref<C2M_DrawCard> request, Handle<Component> asking, Busy::Hold);
    static void DrawCardRecv(const Handle<DrawButtons>& buttons, const Ref<M2C_DrawCard>& protocol, const Handle<Component>& asking,
                             bool playFull);
};

}  // namespace game
