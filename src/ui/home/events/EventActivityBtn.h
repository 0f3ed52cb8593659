#pragma once

#include "core/Prelude.h"
#include "engine/assets/Asset.h"
#include "engine/scene/Component.h"
#include "protocol/records/Banners.h"

namespace game {

struct MonthlyActivitySetting;

/// The button of an event with levels: its sign, its name and its badge. One that a banner stands behind counts down to that banner's end,
/// and hides then.
class EventActivityBtn final : public Component {
    COMPONENT(EventActivityBtn)

public:
    /// It hides for a banner that points to no such event.
    void SetData(const Ref<BannerActivityListData>& data, const Asset<SpriteAtlas>& atlas, Action<Ref<BannerActivityListData>> actionBack);
    /// Without a banner, and so without a time.
    void SetData(Row<MonthlyActivitySetting> xml, const Asset<SpriteAtlas>& atlas, Action<> actionBack);
    const Ref<BannerActivityListData>& Data() const { return _data; }
    bool HaveTip() const;

protected:
    void OnCreated() override;

private:
    Handle<Button> _btn;
    Handle<Label> _nameText, _tiemText;
    Handle<SceneObject> _tip, _timeArea;
    Ref<BannerActivityListData> _data;
    Action<> _actionBack;
};

}  // namespace game
