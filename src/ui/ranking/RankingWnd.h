#pragma once

#include "core/MissedNews.h"
#include "ui/shared/screens/ScreenWindow.h"
#include "ui/widgets/tabs/TabSet.h"

namespace game {

class DamageRankingPage;
class RankingPVPPage;

/// All rankings, a tab for each. A page asks for its ranking when it is first shown.
class RankingWnd final : public ScreenWindow {
    COMPONENT(RankingWnd)

public:
    enum class RankingType : uint8_t {
        PVP,
        PVP3v3,
        Player,
        Guild,
        SelfGuild,
        DamageBattleMaxDmg,
        DamageBattleTotalDmg,
        DamageBattleMaxDmg_Arrive,
        DamageBattleTotalDmg_Arrive
    };
    using CallBackWnd = ReturnTarget;

    static const WindowSetup Setup;
    static void Create(RankingType rankingType = RankingType::PVP, Ref<ReturnTarget> back = {});
    static Array<Text> Assets(RankingType, const Ref<ReturnTarget>&);
    void SetData(RankingType tarType, const Ref<ReturnTarget>& back);

protected:
    void OnOutdated() override;

private:
    Handle<Image> _bg;
    Handle<SceneObject> _ani;
    Handle<Label> _backBtnText;
    Array<Handle<TabTyp3ButtonObj>> _rankTabBtns;
    Array<Handle<Label>> _rankTabBtnArriveTexts;
    Handle<RankingPVPPage> _pvpPage, _pvp3v3Page;
    Handle<TabPage> _playerPage, _guildPage, _selfGuildPage;
    Handle<DamageRankingPage> _maxDmgPage, _totalDmgPage, _maxDmgArrivePage, _totalDmgArrivePage;
    TabSet<RankingType> _tabs;
    MissedNews _news;

    void InitPages();
    /// Shows the tabs that there are now. The window can also open on a ranking without one.
    void ShowTabs();
};

}  // namespace game
