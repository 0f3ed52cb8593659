#pragma once

#include "core/Busy.h"
#include "core/Prelude.h"
#include "engine/scene/Component.h"
#include "protocol/Account.h"
#include "protocol/Guilds.h"

namespace game {

class GuildDonateInfoObj;
class GuildDonateVal;
class PageDonate;
class PageMsg;

/// The player's guild: its name and standing, and beside them the message board or the donations.
class GuildMainPage final : public Component {
    COMPONENT(GuildMainPage)

public:
    enum class MainPageType : int32_t { Msg, Donate };

    Action<> OpenMemberObj;

    /// Opens the message board.
    void SetShow();
    /// Updates what is shown without scrolling.
    void Renew();
    /// Leads from the donations to the message board. Returns false if that was open already.
    bool Back();

protected:
    void OnCreated() override;

private:
    // These lie in the head of the window around the page.
    OptionalHandle<Label> _title;
    OptionalHandle<Button> _helpBtn;

    Handle<Label> _guildName, _todayDonate, _lastRank, _thisRaank, _checkInNum, _warNum;
    Array<Handle<SceneObject>> _lastRankIcons, _thisRankIcons;
    Handle<Button> _selectDesignationBtn, _detailBtn, _memberBtn, _checkInBtn, _donateBtn, _warBtn, _guildDonateInfoBtn;
    Handle<SceneObject> _selectDesignationBtnTip, _checkInTip, _memberTip, _donateTip, _pageAniObj;
    Handle<GuildDonateVal> _guildDonateVal;
    Handle<GuildDonateInfoObj> _guildDonateInfoObj;
    Handle<PageMsg> _pageMsg;
    Handle<PageDonate> _pageDonate;
    MainPageType _selectPageType {};
    Busy _busy;

    void UpdatePage();
    void ShowStanding();
    void ShowDonations(bool showsOpening);
    void ShowRank(int32_t rank, Label& text, const Array<Handle<SceneObject>>& icons);
    void ShowTips();
    void SetShowPage(MainPageType type);
    void PlayDonateShow();
    void HelpBtnClick();
    void SelectDesignationBtnClick();
    void SetGuildDesignationRecv(Ref<M2C_SetGuildDesignation> reply);
};

}  // namespace game
