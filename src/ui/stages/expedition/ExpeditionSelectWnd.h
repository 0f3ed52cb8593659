#pragma once

#include "core/Busy.h"
#include "ui/shared/screens/ScreenWindow.h"

namespace protocol {
struct M2C_ExpeditionSelect;
struct M2C_ExpeditionSkip;
}  // namespace protocol

namespace game {

struct ExpeditionSetting;
class ResShowObj;
class RunningLine;

/// The list of expeditions, to enter or to sweep.
class ExpeditionSelectWnd final : public ScreenWindow {
    COMPONENT(ExpeditionSelectWnd)

public:
    /// The card of one expedition.
    struct StageBtnSet {
        enum class BtnType : int32_t { In, Skip };

        Handle<SceneObject> _obj, _clearObj, _lockObj;
        Handle<Button> _btn, _skipBtn;
        Handle<Label> _nameText, _floorText;

        /// Call it once. Without a row at the index, the card is hidden.
        void SetData(const Array<Row<ExpeditionSetting>>& allXml, size_t dataIndex,
                     const Action<Row<ExpeditionSetting>, BtnType>& callBack) const;
        RECORD(StageBtnSet)
    };

    static const WindowSetup Setup;
    /// While a normal expedition is under way, opens its map instead.
    static void Create();
    /// For `ReturnTo`. For an event's expedition it opens the map.
    static void OpenAfterBattle(const BattleOutcome& outcome, uint32_t expeditionId);
    void SetData();

private:
    Array<StageBtnSet> _stageBtnSets;
    Handle<RunningLine> _periodActivityShow;
    Handle<Label> _useTimesText;
    Handle<ResShowObj> _resShowObj;
    Busy _busy;

    void OnOutdated() override;
    void Back() override;
    void StageBtnSetCallBack(Row<ExpeditionSetting> tarXml, StageBtnSet::BtnType btnType);
    void AskToEnter(Row<ExpeditionSetting> xml);
    void AskToSweep(Row<ExpeditionSetting> xml);
    void ExpeditionSelectRecv(Ref<M2C_ExpeditionSelect> reply);
    void ExpeditionSkipRecv(Ref<M2C_ExpeditionSkip> reply);
};

}  // namespace game
