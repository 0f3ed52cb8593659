#pragma once

#include "core/Window.h"
#include "ui/widgets/lists/ListView.h"
#include "ui/widgets/tabs/TabSet.h"

namespace game {

struct ActivityRewardListSetting;
class SuperIcon;

/// A reward and its name.
class GuildDonateAwardListObj final : public ListCell {
    COMPONENT(GuildDonateAwardListObj)

public:
    void SetData(Row<ActivityRewardListSetting> reward);

private:
    Handle<SuperIcon> _superIcon;
    Handle<Label> _articleName;
};

/// What the guild's members can get for its donations: a tab for each goal.
class GuildDonateAwardListWnd final : public Window {
    COMPONENT(GuildDonateAwardListWnd)

public:
    enum class TabType : int32_t { Award1, Award2, Award3, Award4 };

    static const WindowSetup Setup;
    static void Create();
    void SetData();

private:
    Array<Handle<TabButtonObj>> _tabBtns;
    Handle<ScrollList> _scroller;
    Handle<GuildDonateAwardListObj> _cellTemplate;
    TabSet<TabType> _tabs;
    ListView<Row<ActivityRewardListSetting>, GuildDonateAwardListObj> _showDatas;

    void ShowList(TabType tab);
};

}  // namespace game
