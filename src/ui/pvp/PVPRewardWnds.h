#pragma once

#include "core/Window.h"
#include "ui/shared/ranking/PVPRewardObj.h"
#include "ui/widgets/lists/ListView.h"

namespace protocol {
struct PVPEndAward;
struct PVPScoreUpInfo;
}  // namespace protocol

namespace game {

class SlotRow;
class SuperIcon;
struct PVPSetSetting;

/// Lists all awards of an arena, with the one for the player's score on top.
class PVPRewardWnd final : public Window {
    COMPONENT(PVPRewardWnd)

public:
    static const WindowSetup Setup;
    static void Create(uint32_t setId, Ref<protocol::PVPPlayerData> selfPlayerData);
    static Array<Text> Assets(uint32_t setId, const Ref<protocol::PVPPlayerData>&);
    void SetData(uint32_t setId, const Ref<protocol::PVPPlayerData>& data);

    /// The best award that the score has reached; null below all of them. Without a record it is the lowest one.
    static Row<PVPAwardSetting> AwardOf(uint32_t setId, const Ref<protocol::PVPPlayerData>& data);

private:
    Handle<Image> _rankPic;
    Handle<Label> _rankName;
    Handle<PVPAwardItems> _awardItems;
    Handle<ScrollList> _scroller;
    Handle<PVPRewardObj> _cellTemplate;
    ListView<Row<PVPAwardSetting>, PVPRewardObj> _showXmls;
};

/// Shows what a season has brought, and then announces the new one.
class PVPEndAwardWnd final : public Window {
    COMPONENT(PVPEndAwardWnd)

public:
    static const WindowSetup Setup;
    static void Create(Row<PVPSetSetting> pvpSetXml, Ref<protocol::PVPPlayerData> selfPlayerData, Ref<protocol::PVPEndAward> endAward);
    static Array<Text> Assets(Row<PVPSetSetting> pvpSetXml, const Ref<protocol::PVPPlayerData>&, const Ref<protocol::PVPEndAward>&);
    void SetData(Row<PVPSetSetting> pvpSetXml, const Ref<protocol::PVPPlayerData>& selfPlayerData,
                 const Ref<protocol::PVPEndAward>& endAward);
    void NextBtnClick();

protected:
    void OnCreated() override;

private:
    Handle<Image> _rankPic;
    Handle<Label> _rankName, _score;
    Handle<SlotRow> _rewards;
    Handle<SceneObject> _result, _newSeason;
    Handle<AlphaTween> _newSeasonTA;
    Handle<Button> _nextBtn, _closeBtn;
};

/// A new tier, beside the one before, and what it brings.
class PVPScoreUpAwardWnd final : public Window {
    COMPONENT(PVPScoreUpAwardWnd)

public:
    static const WindowSetup Setup;
    static void Create(uint32_t setId, Ref<protocol::PVPScoreUpInfo> data, Action<> closeBack);
    static Array<Text> Assets(uint32_t setId, const Ref<protocol::PVPScoreUpInfo>&);
    void SetData(uint32_t setId, const Ref<protocol::PVPScoreUpInfo>& data);

private:
    Handle<Image> _oldRankPic, _newRankPic;
    Handle<Label> _oldRankName, _newRankName;
    Handle<SuperIcon> _superIcon;
};

}  // namespace game
