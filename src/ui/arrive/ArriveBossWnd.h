#pragma once

#include "core/Busy.h"
#include "ui/shared/bosses/EventBossWindow.h"

namespace protocol {
struct ArriveBossData;
struct M2C_CreateArriveBossBattle;
}  // namespace protocol

namespace game {

class DorpItemSet;
struct ArriveBossSetting;

using ArriveDifficultObj = BossDifficultObj;

/// The bosses of a story event. A boss keeps its damage between fights. Once beaten, it returns with full HP.
class ArriveBossWnd final : public EventBossWindow {
    COMPONENT(ArriveBossWnd)

public:
    static const WindowSetup Setup;
    static void Create(Row<ArriveSetting> arriveXml, Row<ArriveBossSetting> bossXml);
    /// For `ReturnTo`.
    static void Reopen(uint32_t bossId);
    static Array<Text> Assets(Row<ArriveSetting> arriveXml, Row<ArriveBossSetting> bossXml);
    /// Also remembers the boss for the next visit.
    void SetData(Row<ArriveSetting> arriveXml, Row<ArriveBossSetting> bossXml);

protected:
    void OnCreated() override;
    void OnOutdated() override { SetData(_arriveXml, _bossXml); }
    void Back() override;
    void ChooseBoss(uint32_t bossId) override;
    void ClickFight() override;
    void ClickEnemies(const Handle<SceneObject>& background) override;
    Ref<ReturnTarget> WayBack() const override;

private:
    Handle<Button> _skipBtn;
    Handle<SceneObject> _skipLock;
    Handle<DorpItemSet> _dropItems, _firstPassItems;

    Row<ArriveSetting> _arriveXml;
    Row<ArriveBossSetting> _bossXml;
    Ref<ArriveBossData> _record;  // may be null if the tables lack the boss
    Busy _busy;

    /// The player's record, or a new one. If the boss was beaten, its next cycle begins, also in the manager's own record.
    Ref<ArriveBossData> RecordNow() const;
    void GoBattle();
    void GoBattleResponse(Ref<M2C_CreateArriveBossBattle> reply);
    void ClickSkip();
};

}  // namespace game
