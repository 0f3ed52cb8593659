#pragma once

#include "engine/scene/Component.h"
#include "ui/guild/war/GuildWarExploreHelper.h"
#include "ui/guild/war/WarFacts.h"

namespace game {

class HeroSDObj;
struct MonsterSetting;
struct StageAreaSetting;

/// A boss on the map of the guild war. Once it is beaten, buttons lead to its stages and explores.
class GuildBossMapPoint final : public Component {
    COMPONENT(GuildBossMapPoint)

public:
    Row<GuildWarBossSetting> BossXml;
    Ref<GuildWarBossClient> BossData;
    Row<StageAreaSetting> GuerrillaStageAreaXml;
    Row<MonsterSetting> MonsterXml;
    /// Run when the player presses the point's buttons.
    Action<GuildBossMapPoint&> onGoFight, onStage, onExplore;

    void SetData(bool isOpen, Row<GuildWarBossSetting> bossXml, Ref<GuildWarBossClient> bossData,
                 const Array<Ref<GuildWarExploreData>>& explores);
    bool CanStage() const { return _state.HasStages; }
    bool CanExplore() const { return _state.HasExplores || _state.IsExplored; }

    const Handle<HeroSDObj>& heroSDObj() const { return _heroSDObj; }
    /// Shows or hides everything but the figure, while that walks here.
    void ShowGround(bool show);

protected:
    void OnCreated() override;

private:
    Handle<HeroSDObj> _heroSDObj;
    Handle<SceneObject> StageSpot, BtnList, ParEffect, _spot01, _spot02, _pointFinish, _exploreRect, _exploreTip, _exploreFinishTip;
    Handle<Button> _goFightBtn, _stageBtn, _exploreBtn, _exploreFinishBtn;
    Handle<Label> _name, _exploreValue;
    Handle<Image> _exploreBar;

    WarPointState _state;
    GuildWarExploreHelper _explores;
};

/// The line from one point to the next.
class GuildBossMapPointSpotLine final : public Component {
    COMPONENT(GuildBossMapPointSpotLine)

public:
    Handle<GuildBossMapPoint> FromPoint, ToPoint;

    void SetData(const Handle<GuildBossMapPoint>& fromPoint, const Handle<GuildBossMapPoint>& toPoint);
};

}  // namespace game
