#pragma once

#include "core/Busy.h"
#include "engine/render/Sprite.h"
#include "ui/shared/screens/ScreenWindow.h"
#include "ui/widgets/lists/RecycleList.h"

namespace protocol {
struct M2C_LoadDamageBattleSelfRanking;
}

namespace game {

class HeroPicObj;
class HeroSDObj;
struct DamageBattleSetting;

/// One way to show the bosses. The layout switches on one of the two; the other is hidden and does nothing.
class DamageBossShow : public Component {
    COMPONENT(DamageBossShow)

public:
    bool IsUsed() const { return _showEnable; }
    /// Selects the first boss if `selectId` is not open. `select` gets the id of a boss that the player presses.
    void SetData(const Array<Row<DamageBattleSetting>>& open, uint32_t selectId, Action<uint32_t> select);
    /// 0 when no boss is open.
    uint32_t SelectId() const { return _selectId; }

protected:
    Array<Row<DamageBattleSetting>> _xmls;
    uint32_t _selectId = 0;

    virtual void ShowBosses() = 0;
    void Select();
    Row<DamageBattleSetting> Selected() const;

private:
    bool _showEnable = false;
    Action<uint32_t> _select;
};

/// One boss at a time, as its figure, with arrows to the others.
class BossSDShow final : public DamageBossShow {
    COMPONENT(BossSDShow)

protected:
    void OnCreated() override;
    void ShowBosses() override;

private:
    Handle<HeroSDObj> _heroSDObj;
    Handle<Label> _title, _name;
    Handle<Button> _leftBtn, _rightBtn, _bossBtn;

    void Turn(int step);
};

/// The banner of a boss, with its time.
class DamageBannerBtn final : public Component {
    COMPONENT(DamageBannerBtn)

public:
    void SetData(const DamageBattleSetting& xml, const Asset<SpriteAtlas>& banners, Action<> click);

protected:
    void OnCreated() override;

private:
    Handle<Button> _btn;
    Handle<Image> _logoPic;
    Handle<Label> _name, _time;
    Handle<SceneObject> _timeArea;
    Action<> _click;
};

/// A banner for each boss, and the recommended heroes by turns.
class BossBannerShow final : public DamageBossShow {
    COMPONENT(BossBannerShow)

public:
    /// Call it before `SetData`. The banners are in the player's language, so no layout can name them.
    void UseBanners(const Asset<SpriteAtlas>& banners) { _bannerPicAtlas = banners; }

protected:
    void ShowBosses() override;

private:
    Asset<SpriteAtlas> _bannerPicAtlas;
    float _showHeroWait = 5;
    Handle<SceneObject> _banners;
    Handle<DamageBannerBtn> _bannerTemplate;
    Handle<HeroPicObj> _heroPicObj;
    Handle<Label> _heroName;
    RecycleList<DamageBannerBtn> _bannerBtns;
    Array<uint32_t> _showHeroIds;

    void ShowHero(uint32_t heroId);
    Routine TakeTurns();
};

/// The bosses of the damage battles that are open now.
class DamageBattleStageWnd final : public ScreenWindow {
    COMPONENT(DamageBattleStageWnd)

public:
    static const WindowSetup Setup;
    static void Create(Ref<ReturnTarget> back = {}, uint32_t selectId = 0);
    void SetData(const Ref<ReturnTarget>& back, uint32_t selectId);

    /// Leaves out the battles of story events.
    static Array<Row<DamageBattleSetting>> OpenBattles(DateTime utcNow);

protected:
    /// Opens the hub. `_backWndObj` is only handed on.
    void Back() override;

private:
    Handle<BossSDShow> _bossSDShow;
    Handle<BossBannerShow> _bossBannerShow;
    Handle<SceneObject> _emptyTip;
    Ref<ReturnTarget> _backWndObj;
    Busy _busy;

    uint32_t SelectId() const;
    void SendLoadDamageBattleSelfRanking(uint32_t settingId);
    void RecvLoadDamageBattleSelfRanking(Ref<M2C_LoadDamageBattleSelfRanking> reply);
};

}  // namespace game
