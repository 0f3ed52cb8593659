#pragma once

#include "core/Window.h"

namespace protocol {
struct PVPPlayerData;
}

namespace game {

class HeroPicObj;
struct PVPOverweightSetting;
struct PVPSetSetting;

/// Shows the attempts left in an arena, when the next one comes, and the item that counts as one. It answers when the player wants more.
class PVPCheckBattleTimesWnd final : public AnswerWindow<> {
    COMPONENT(PVPCheckBattleTimesWnd)

public:
    static const WindowSetup Setup;
    static void Create(uint32_t setId, Ref<protocol::PVPPlayerData> playerData, Action<> goShop);
    void SetData(uint32_t setId, const Ref<protocol::PVPPlayerData>& playerData);

protected:
    void OnCreated() override;
    void OnOutdated() override;

private:
    Asset<SpriteAtlas> _itemSmallAtlas;
    Handle<Label> _times, _note, _itemName, _itemAmount;
    Handle<Image> _itemIcon;
    Handle<Button> _itemBtn, _sureBtn;
    Row<PVPSetSetting> _pvpSetXml;
    Ref<protocol::PVPPlayerData> _playerData;

    void UpdateNowTimes();
    void OpenIconTip();
};

/// The player's main hero explains the bonus for many wins or losses on one day.
class PVPOverweightInfo final : public Window {
    COMPONENT(PVPOverweightInfo)

public:
    static const WindowSetup Setup;
    static void Create(Row<PVPOverweightSetting> pvpOverweightXml);
    void SetData(Row<PVPOverweightSetting> pvpOverweightXml);

    /// The text with the row's numbers filled in.
    static Text Content(const PVPOverweightSetting& row);

private:
    Handle<HeroPicObj> _heroPic;
    Handle<Label> _title, _content;
};

}  // namespace game
