#pragma once

#include "core/Busy.h"
#include "core/Window.h"
#include "ui/guild/war/GuildWarExploreHelper.h"
#include "ui/shared/explores/ExploreBoard.h"

namespace protocol {
struct M2C_GuildWarExploreCancel;
struct M2C_GuildWarExploreEnd;
struct M2C_GuildWarExploreSkip;
struct M2C_GuildWarExploreStart;
}  // namespace protocol

namespace game {

class GuildWarRes;
struct GuildWarBossSetting;

/// An explore that also brings supplies for the war.
class GuildWarExploreList final : public ExploreSlot {
    COMPONENT(GuildWarExploreList)

protected:
    void SetXmlData() override;

private:
    Handle<GuildWarRes> _getRes;
};

/// The explores around one beaten boss. After each change its opener loads the war again and calls `SetData`.
class GuildWarExploreWnd final : public Window {
    COMPONENT(GuildWarExploreWnd)

public:
    static const WindowSetup Setup;
    static Handle<GuildWarExploreWnd> Create(const Handle<GuildWarExploreWnd>& pattern, bool isOpen, Ref<GuildWarBossClient> bossData,
                                             Row<GuildWarBossSetting> bossXml, const Array<Ref<GuildWarExploreData>>& datas,
                                             bool showArrow);
    Action<> onRefresh, onOutdated, onClickLeft, onClickRight;
    Row<GuildWarBossSetting> BossXml;

    void SetData(bool isOpen, const Ref<GuildWarBossClient>& bossData, Row<GuildWarBossSetting> bossXml,
                 const Array<Ref<GuildWarExploreData>>& datas, bool showArrow);

protected:
    void OnCreated() override;
    void OnOutdated() override;
    bool CanClose() override { return !_board.CheckNoGoButHaveHero(0); }

private:
    Handle<Label> _titleText, _resValue;
    Handle<SceneObject> _resArea, _emptyNote;
    Handle<Image> _resBar;
    Handle<Button> _leftBtn, _rightBtn;
    Handle<ScrollList> _scroller;
    Handle<GuildWarExploreList> _cellTemplate;

    bool _isOpen = false;
    Ref<GuildWarBossClient> _bossData;
    std::shared_ptr<GuildWarExploreHelper> _exploreHelper = std::make_shared<GuildWarExploreHelper>();
    ExploreBoard _board;
    Busy _busy;

    /// Lists the explores from the top, with nobody chosen.
    void ShowPage();
    /// Lists the explores anew without scrolling. Chosen heroes who are still at home stay chosen.
    void UpdatePage();
    /// Returns the explores to list.
    Array<Row<GuildWarExploreSetting>> ShowBoss();
    template <class Request>
    Ref<Request> RequestFor(uint32_t exploreId) const;
    void ExploreStartSend(Row<IExploreSetting> xml, Array<Guid> selectHeros);
    void Collect(uint32_t exploreId);
    void Skip(uint32_t exploreId, uint32_t itemId, uint32_t amount);
    bool ShowError(ExploreProtocolResultType result);
    void ExploreStartRecv(Ref<M2C_GuildWarExploreStart> reply);
    void ExploreCancelRecv(Ref<M2C_GuildWarExploreCancel> reply);
    void ExploreSkipRecv(Ref<M2C_GuildWarExploreSkip> reply);
    void ExploreEndRecv(Ref<M2C_GuildWarExploreEnd> reply);
    Routine PlayStartAni(Ref<M2C_GuildWarExploreStart> reply);
    Routine PlayEndAni(Ref<M2C_GuildWarExploreEnd> reply);
};

}  // namespace game
