#pragma once

#include "core/Prelude.h"
#include "engine/assets/Asset.h"
#include "engine/scene/Component.h"
#include "ui/widgets/lists/ListView.h"
#include "ui/widgets/tabs/TabSet.h"

namespace protocol {
struct GuildMemberClient;
struct M2C_DonateGuild;
}  // namespace protocol

namespace game {

class GuildDonateVal;
class GuildMemberCard;
class GuildPlayerObj;
class SuperIcon;

/// A member with the reward for yesterday's donations.
class GuildDonateMemberAwardListObj final : public ListCell {
    COMPONENT(GuildDonateMemberAwardListObj)

public:
    Action<> HeroCallBack;
    void SetData(const GuildMemberClient& member);

protected:
    void OnCreated() override;

private:
    Asset<SpriteAtlas> _heroAtlas, _guildSticker;
    Handle<SuperIcon> _superIcon;
    Handle<Button> _heroIconBtn;
    Handle<Image> _heroIcon;
    Handle<Label> _name, _donated;
};

/// A level of the lucky seats, with the donations that it takes.
class LuckySetObj final : public Component {
    COMPONENT(LuckySetObj)

public:
    Handle<SceneObject> _selectPic1, _selectPic2;  // mark the current level, and every level reached
    Handle<Label> _info;
};

/// The guild's donations: yesterday's with their rewards, the lucky seats, and a button to donate.
class PageDonate final : public Component {
    COMPONENT(PageDonate)

public:
    enum class PageDonatePageType : int32_t { Award, Lucky };

    /// Runs when the player has donated.
    Action<> DonateValueUpdate;
    void SetShow();
    void Renew();

protected:
    void OnCreated() override;

private:
    Array<Handle<TabButtonObj>> _tabBtns;
    Handle<SceneObject> _awardSeat, _luckySeat;
    Handle<GuildDonateVal> _guildDonateVal;
    Handle<SceneObject> _mvpObj, _noMvpTip;
    Handle<GuildPlayerObj> _mvp;
    Handle<SuperIcon> _mvpReward;
    Handle<ScrollList> _scroller;
    Handle<SceneObject> _noDataTip;
    Handle<GuildDonateMemberAwardListObj> _cellTemplate;
    Handle<GuildMemberCard> _guildMemberCard;
    Array<Handle<LuckySetObj>> _luckySetObjs;
    Handle<Button> _awardListBtn, _donateBtn;
    TabSet<PageDonatePageType> _tabs;
    ListView<Ref<GuildMemberClient>, GuildDonateMemberAwardListObj> _members;

    void ShowYesterday();
    void ShowMvp();
    void ShowMembers();
    void ShowLuckySeats();
    void DonateBtnClick();
    void Donated(Ref<M2C_DonateGuild> reply);
};

}  // namespace game
