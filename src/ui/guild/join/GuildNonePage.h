#pragma once

#include "core/Busy.h"
#include "protocol/Guilds.h"
#include "ui/guild/join/GuildFilter.h"
#include "ui/guild/join/GuildListObj.h"
#include "ui/widgets/lists/ListView.h"
#include "ui/widgets/tabs/TabSet.h"

namespace game {

class HeroPicObj;

/// What a player without a guild sees: guilds to join, and a button to found one.
class GuildNonePage final : public Component {
    COMPONENT(GuildNonePage)

public:
    enum class NonePageTabBtnType : int32_t { All, JoinOrInvite };

    /// Runs when the player has got into a guild.
    Action<> JoinBack;
    /// Either may be null.
    void SetShow(const Ref<GuildLoadData>& data, const Ref<M2C_SearchGuild>& search);
    /// Takes new data and lists the guilds anew without scrolling.
    void Renew(const Ref<GuildLoadData>& data);

protected:
    void OnCreated() override;

private:
    uint32_t HeroPicId = 0;
    Handle<HeroPicObj> _heroPicObj;
    Handle<Label> _heroName, _guildLimitTimeCreate, _guildLimitTimeJoin;
    Handle<ScrollList> _scroller;
    Handle<GuildListObj> _cellTemplate;
    Handle<Button> _searchGuildBtn, _numSortBtn, _refreshBtn, _filterBtn, _createAddBtn;
    Array<Handle<TabButtonObj>> _tabBtns;
    Array<Handle<SceneObject>> _numSortTags, _atmosphereTags, _joinConditionTags, _guildLimitTimeLocks;
    Handle<SceneObject> _noDataTip, _noneFoundTip, _joinNote;

    TabSet<NonePageTabBtnType> _tabs;
    ListView<Ref<SearchGuildData>, GuildListObj> _showData;
    GuildFilter _filter;
    bool _numSortDown = true;
    Ref<GuildLoadData> _baseData;  // without a guild it holds the guilds that the player is in touch with
    Array<Ref<SearchGuildData>> _searchGuildDatas;
    Busy _busy;

    /// Whether the player has left a guild too recently to join or found another.
    static bool IsBarred();
    void ShowLimitTime();
    void SetFilter(const GuildFilter& filter, bool largestFirst);
    void UpdateShow(bool keepsPlace = false);
    /// Notes for all known guilds whether the player has applied or is invited.
    void TakeContacts(const Ref<GuildLoadData>& data);
    void SearchGuildRecv(Ref<M2C_SearchGuild> reply);
    void GuildListObjActionBack(GuildListObj::ActionType type, const Ref<SearchGuildData>& row);
    template <class Reply>
    void JoinRecv(Ref<Reply> reply);
};

}  // namespace game
