#pragma once

#include "core/Prelude.h"
#include "core/ReturnTarget.h"
#include "engine/log/Log.h"
#include "protocol/Message.h"

namespace game {

enum class WndGroupValueType : int32_t;
class BattleEquip;
struct GuildStickersSetting;
struct ItemSetting;
struct QuestSetting;

/// Lets a lower layer open a window or scene of a higher one. `app/` connects the doors. A program that lacks the window leaves its door
/// unconnected. Such a door runs the end callbacks that it is given, so that whoever waits for them goes on.
template <class... A>
class Door {
public:
    explicit Door(Text name) : _name(std::move(name)) {}

    void Connect(void (*open)(A...)) { _open = open; }
    void operator()(A... args) const {
        if (_open) return _open(std::move(args)...);
        Log::Warning(_name + " is not connected.");
        auto run = [](const auto& argument) {
            if constexpr (std::convertible_to<decltype(argument), Action<>>) argument();
        };
        (run(args), ...);
    }

private:
    Text _name;
    void (*_open)(A...) = nullptr;
};

struct Doors {
    /// `BattleWnd::Create`.
    static inline Door<BattleEntry> Battle {"The battle"};
    /// `DialogLoadScreen::Create`: the story's group, the place of its camera in the camera stack, a callback for the end.
    static inline Door<uint32_t, int, Action<>> Story {"The story"};
    /// `MainSceneControl::Create`: the window to open, a callback for when it is open.
    static inline Door<Ref<ReturnTarget>, Action<>> MainScene {"The home scene"};
    /// `LoginWnd::Create` and the window of the campaign before the launch: the publisher's login token, when it came, and a callback for
    /// when the window is open.
    static inline Door<Text, DateTime, Action<>> Login {"The login"}, Beforehand {"The campaign before the launch"};
    /// `HelpWnd::Create`: the group of pages, the page, a callback for the end.
    static inline Door<WndGroupValueType, uint32_t, Action<>> Help {"The help"};
    /// `ItemInfoWnd::Create`: the item, what gives its amount in place of the player's stacks, and whether the amount is shown.
    static inline Door<Row<ItemSetting>, Func<int64_t()>, bool> ItemInfo {"The information on an item"};
    /// `TreasureInfoWnd::Create`
    static inline Door<Row<ItemSetting>> TreasureInfo {"The information on a treasure"};
    /// `EquipIntactInfoWnd::Create`: the index of the piece to begin with, a hint at what the stats mean, the pieces.
    static inline Door<int32_t, Text, Array<Ref<BattleEquip>>> EquipInfo {"The information on equipment"};
    /// `StikerInfoWnd::Create`
    static inline Door<Row<GuildStickersSetting>> StickerInfo {"The information on a sticker"};
    /// `QuestDesignationInfoWnd::Create`
    static inline Door<Row<QuestSetting>> DesignationInfo {"The information on a title"};
    /// `WarehouseWnd::Create` with the item to select, or 0, and `ShopWnd::Create` with its tab.
    static inline Door<uint32_t> Warehouse {"The warehouse"}, Shop {"The shop"};
    /// `AddAPWnd::Create` and `AddBPWnd::Create`: a callback for after a refill, and one that opens a tab of the shop.
    static inline Door<Action<>, Action<uint32_t>> AddAP {"The refill of AP"}, AddBP {"The refill of BP"};
    /// `MainScreen::UpdateMainBarLockBtn`
    static inline Door<> MainBarLocks {"The main bar"};
};

}  // namespace game
