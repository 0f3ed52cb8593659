#pragma once

#include "engine/Event.h"
#include "protocol/records/Account.h"
#include "state/LoginManager.h"
#include "state/RecordStore.h"

namespace game {

struct DesignationSetting;
struct GuildStickersSetting;

/// The player's titles, and counts of what the player did in the guild, which most guild titles ask for.
class DesignationManager final : public LoginManager<DesignationManager> {
public:
    Event<> UpdateAction;

    void LoadData(const Array<Ref<DesignationData>>& datas, const Ref<DesignationRecordData>& recordData);
    void UpdateData(const Array<Ref<DesignationData>>& datas);
    /// With `checkSetTip`, the titles that the new record earns are marked as new.
    void UpdateData(const Ref<DesignationRecordData>& data, bool checkSetTip);

    const Array<Ref<DesignationData>>& Datas() const { return _titles.All(); }
    /// Null before the login.
    const Ref<DesignationRecordData>& RecordData() const { return _record; }

    /// Whether the title's condition is met. Always true for titles that the server awards.
    bool DesignationCanUse(Row<DesignationSetting> xml, DateTime utcNow) const { return DesignationCanUse(xml, utcNow, _record); }
    static bool DesignationCanUse(Row<DesignationSetting> xml, DateTime utcNow, const Ref<DesignationRecordData>& recordData);
    /// The condition in words.
    static Text GetContentShow(Row<DesignationSetting> xml);

    /// Marks as new the titles that only `newData` earns.
    void SetDesignationGetTip(const Ref<DesignationRecordData>& newData) const;
    /// Marks as new the titles that the last `addNum` stickers have earned.
    static void SetGuildStickersDesignationGetTip(int32_t addNum, DateTime utcNow);
    /// Whether the sticker's condition is met, whatever its dates.
    static bool IsStickerEarned(const GuildStickersSetting& sticker, DateTime utcNow);
    static Array<Row<GuildStickersSetting>> UsableStickers(DateTime utcNow);
    static int32_t GetGuildStickersAmount(DateTime utcNow);
    /// How often the player was the first to check in, the second, and so on.
    static Array<int32_t> GetGuildCheckInOrderData(const Text& log);

private:
    RecordStore<&DesignationData::SettingId> _titles;
    Ref<DesignationRecordData> _record;
};

}  // namespace game
