#pragma once

// What the wave editor shows of the other side. It has all panels; each shows itself only for its own mode.

#include "core/prefs/Pref.h"
#include "engine/render/Sprite.h"
#include "engine/scene/SceneObject.h"
#include "ui/widgets/tabs/TabButtonObj.h"

namespace protocol {
struct HeroData;
struct PVPRivalData;
}  // namespace protocol

namespace game {

class HeroObj;
class MonsterObj;
class WndDataSetBase;
struct StageSetting;

/// The base of the panels, with the tabs of the waves and the button that starts the battle, where the layout has them.
class OpponentPanel : public Component {
    COMPONENT(OpponentPanel)

public:
    /// Starts the battle. The number says how many follow each other; 0 is a single one.
    Action<int32_t> GoBattleBack;
    Action<int32_t> ChangeWave;

    void SetData(const WndDataSetBase& mode, int32_t wave);
    /// Call it only while the panel is shown.
    virtual void UpdateWave(int32_t wave);
    /// Shows what a battle costs, which depends on the player's items. Call it only while the panel is shown.
    virtual void UpdateCost() {}

protected:
    Array<OptionalHandle<TabButton>> _waveBtns;

    /// Shows the opponent. False if the panel belongs to another mode.
    virtual bool Fill(const WndDataSetBase& mode) { return false; }
    virtual void GoBattleBtnClick() { GoBattleBack(0); }

private:
    OptionalHandle<Button> _goBattleBtn;
};

class PVPEnemyPlayerObj : public OpponentPanel {
    COMPONENT(PVPEnemyPlayerObj)

protected:
    struct RivalHero {
        Ref<HeroData> Hero;
        bool Hide = false;
    };

    Handle<SceneObject> _heroArea;

    bool Fill(const WndDataSetBase& mode) override;
    /// Takes the rival and binds the skip switch. False without a rival, or if the arena does not fit `hasWaves`.
    bool TakeRival(const WndDataSetBase& mode, bool hasWaves, const Pref<bool>& isSkip);
    /// One entry for each position. Wave 0 means any wave.
    Array<RivalHero> RivalHeros(int32_t wave) const;
    void ShowHeros(int32_t wave);

private:
    Array<Handle<HeroObj>> _heroObjs;
    Array<Handle<SceneObject>> rivalHeroHideObjs;
    Handle<Switch> _isSkipBtn;
    Ref<PVPRivalData> _rivalData;
};

class PVP_3v3_EnemyPlayerObj final : public PVPEnemyPlayerObj {
    COMPONENT(PVP_3v3_EnemyPlayerObj)

public:
    void UpdateWave(int32_t wave) override;

protected:
    bool Fill(const WndDataSetBase& mode) override;

private:
    Array<Handle<Label>> _wavePowers;
};

/// The tabs of the player's own three teams in the arena.
class PVP_3v3_DefPlayerObj final : public OpponentPanel {
    COMPONENT(PVP_3v3_DefPlayerObj)

protected:
    bool Fill(const WndDataSetBase& mode) override;
};

/// The base of the panels that show the boss of a stage.
class BossPanel : public OpponentPanel {
    COMPONENT(BossPanel)

protected:
    Handle<MonsterObj> _monsterObj;

    /// Wave 0 means any wave.
    void ShowBoss(Row<StageSetting> stageXml, int32_t wave = 0);

private:
    Handle<Label> _bossName;
};

class GuildWarPlayerObj final : public BossPanel {
    COMPONENT(GuildWarPlayerObj)

public:
    void UpdateCost() override;

protected:
    bool Fill(const WndDataSetBase& mode) override;

private:
    Asset<SpriteAtlas> _smallItemAtlas;
    Handle<SceneObject> _goGuildWarPtCost, _goGuildWarPtTitle;
    Handle<Image> _goGuildWarItemIcon;
};

class RaidPlayerObj final : public BossPanel {
    COMPONENT(RaidPlayerObj)

protected:
    bool Fill(const WndDataSetBase& mode) override;
    void GoBattleBtnClick() override;

private:
    Handle<Switch> _loopBtn;
    uint32_t _costItemId = 0, _costItemAmount = 0;
    Text _loopBattleContent;

    void LoopBattleCallBack(int32_t times);
};

class DamageBattlePlayerObj final : public BossPanel {
    COMPONENT(DamageBattlePlayerObj)

protected:
    bool Fill(const WndDataSetBase& mode) override;
};

class TemplePlayerObj final : public BossPanel {
    COMPONENT(TemplePlayerObj)

public:
    void UpdateWave(int32_t wave) override;

protected:
    bool Fill(const WndDataSetBase& mode) override;

private:
    Array<Handle<Label>> _wavePowers;
    Row<StageSetting> _stageXml;
};

}  // namespace game
