#pragma once

#include "core/Window.h"

// The results of battles that count the damage dealt to a boss. Each opens from a template that the battle's window holds.

namespace protocol {
struct M2C_EndGuildWarRaid;
struct M2C_VerifyDamageBattle;
}  // namespace protocol

namespace game {

class BattleUnit;
class HeroPicObj;
class SuperIcon;
struct DamageBattleTDLVRewardSetting;

/// The rewards of one tier of total damage.
class DamageBattleTDLVRewardPerform final : public Window {
    COMPONENT(DamageBattleTDLVRewardPerform)

public:
    static const WindowSetup Setup;
    static Handle<DamageBattleTDLVRewardPerform> Create(const Handle<DamageBattleTDLVRewardPerform>& pattern,
                                                        Row<DamageBattleTDLVRewardSetting> rewardXml);
    void SetData(Row<DamageBattleTDLVRewardSetting> rewardXml);

private:
    Handle<Label> _dmgText;
    Array<Handle<SuperIcon>> _rewards;
};

/// The result of a damage battle. Each try to close it first shows one of the tiers that were reached, the lowest first.
class DamageBattleReportWnd final : public AnswerWindow<> {
    COMPONENT(DamageBattleReportWnd)

public:
    static const WindowSetup Setup;
    static void Create(const Handle<DamageBattleReportWnd>& pattern, Action<> onClose, const Ref<M2C_VerifyDamageBattle>& protocol,
                       uint32_t heroBookId, const Array<Ref<BattleUnit>>& heros);
    /// `heroBookId` is that of the hero who dealt the most.
    void SetData(const Ref<M2C_VerifyDamageBattle>& protocol, uint32_t heroBookId, const Array<Ref<BattleUnit>>& heros);
    void CloseWnd() override;

protected:
    void OnCreated() override;

private:
    Asset<SpriteAtlas> _heroIconAtlas, _elementAtlas;
    Handle<Image> _bossIcon, _bossElement;
    Handle<Label> _bossLevel, _bossName, _mvpName, _dmgText, _closeText;
    Handle<HeroPicObj> _heroPicObj;
    Handle<SceneObject> _mvpTag, _newRecord;
    Handle<Button> _damageInfoBtn;
    Handle<DamageBattleTDLVRewardPerform> _rewardPerformTemplate, _rewardPerform;

    Array<Ref<BattleUnit>> _heroes;
    Array<Row<DamageBattleTDLVRewardSetting>> _showRewards;

    void ShowMvp(uint32_t heroBookId);
    /// The caption of the button that closes the window says whether a reward comes first.
    void ShowCloseText();
    void ShowBoss(const Ref<BattleUnit>& boss);
    void ClickDamageInfoBtn();
};

/// What an attack has taken from a boss of the guild war.
class GuildBossDamageResultWnd final : public AnswerWindow<> {
    COMPONENT(GuildBossDamageResultWnd)

public:
    static const WindowSetup Setup;
    static void Create(const Handle<GuildBossDamageResultWnd>& pattern, Action<> closeAction, const Ref<M2C_EndGuildWarRaid>& protocol);
    void SetData(const Ref<M2C_EndGuildWarRaid>& protocol);
    void CloseWnd() override { Answer(); }

private:
    Asset<SpriteAtlas> _bossPicAtlas;
    Handle<Image> _bossPic, _hpBar;
    Handle<Label> _eventName, _bossName, _bossNumber, _damageShare, _damageValue, _hpText;

    void ShowDamage(int64_t damage, int64_t hp, int64_t maxHP);
};

}  // namespace game
