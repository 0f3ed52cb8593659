#pragma once

#include "core/Busy.h"
#include "ui/shared/stages/ChallengeAreasWnd.h"

namespace protocol {
struct M2C_BuyShopProduct;
struct M2C_WeekAreaSkip;
}  // namespace protocol

namespace game {

/// Shows the tickets and the plays of a weekly area, and leads to buying more. It stays open for further purchases.
class StageChallengeTimesWnd final : public Window {
    COMPONENT(StageChallengeTimesWnd)

public:
    using GoShop = Action<Handle<StageChallengeTimesWnd>>;

    static const WindowSetup Setup;
    static void Create(Row<StageAreaSetting> area, GoShop goShop);
    void SetData(Row<StageAreaSetting> area, GoShop goShop);
    /// Shows the tickets, and the plays that are left without them.
    void SetValue();

protected:
    void OnOutdated() override { SetValue(); }

private:
    Asset<SpriteAtlas> _itemSmallAtlas;
    Handle<Button> _sureBtn, _iconBtn;
    Handle<Image> _itemIcon;
    Handle<Label> _itemName, _itemAmount, _timesText, _noteText;
    Row<StageAreaSetting> _stageAreaXml;
};

/// The challenges that open on certain weekdays, each with a few plays a day.
class StageChallengeWnd final : public ChallengeAreasWnd {
    COMPONENT(StageChallengeWnd)

public:
    static const WindowSetup Setup;
    static void Create(const std::optional<OpenStageMapInfo>& info = {});
    /// For `ReturnTo`.
    static void OpenAfterBattle(const BattleOutcome& outcome);
    static Array<Text> Assets(const std::optional<OpenStageMapInfo>& info);
    void SetData(const std::optional<OpenStageMapInfo>& info);

    /// Offers more plays of the selected area, at today's next price.
    void OpenBuyAreaCount(Handle<StageChallengeTimesWnd> timesWnd);

protected:
    void OnCreated() override;
    void SetAreaInfo() override;

private:
    Handle<Image> _bg;
    Handle<Label> _timesText;
    Handle<Button> _addTimesBtn, _skipBtn;
    Handle<SceneObject> _skipBtnMask;
    Handle<StageChallengeTimesWnd> _timesWnd;
    Busy _busy;

    /// All areas that are not hidden, even if they are closed today.
    Array<Row<StageAreaSetting>> SkipAreas() const;
    void SkipBtnClick();
    void RecvWeekAreaSkip(Ref<M2C_WeekAreaSkip> reply);
    void AddTimesBtnClick();
    void GoToShop();
    void RecvBuyShopProduct(Ref<M2C_BuyShopProduct> reply);
};

}  // namespace game
