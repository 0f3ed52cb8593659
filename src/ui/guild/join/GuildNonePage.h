#pragma once

#include "core/Busy.h"
#include "protocol/Guilds.h"
#include "ui/guild/join/GuildFilter.h"
#include "ui/guild/join/GuildListObj.h"
#include "ui/widgets/lists/ListView.h"
#include "ui/widgets/tabs/TabSet.h"

namespace game {

class HeroPicObj;

/// The guild's window for who has none: guilds to join, and the way to found one.
class GuildNonePage final : public Component {
    COMPONENT(GuildNonePage)

public:
    enum class NonePageTabBtnType : int32_t { All, JoinOrInvite };

    /// The player is in a guild now.
    Action<> JoinBack;
    /// Either may be null.
    void SetShow(const Ref<GuildLoadData>& data, const Ref<M2C_SearchGuild>& search);
    /// With new data, at the same place.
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
    Handle<SceneObject> _noDataTip, _joinNote;

    TabSet<NonePageTabBtnType> _tabs;
    ListView<Ref<SearchGuildData>, GuildListObj> _showData;
    GuildFilter _filter;
    bool _numSortDown = true;
    Ref<GuildLoadData> _baseData;  // without a guild it holds the guilds that the player is in touch with
    Array<Ref<SearchGuildData>> _searchGuildDatas;
    Busy _busy;

    void ShowLimitTime();
    void SetFilter(const GuildFilter& filter, bool largestFirst);
    void UpdateShow(bool keepsPlace = false);
    /// The guilds that are listed show whether the player is in touch with them by now.
    void TakeContacts(const Ref<GuildLoadData>& data);
    void SearchGuildRecv(Ref<M2C_SearchGuild> reply);
    void GuildListObjActionBack(GuildListObj::ActionType type, const Ref<SearchGuildData>& row);
    template <class Reply>
    void JoinRecv(Ref<Reply> reply);
};

}  // namespace game
