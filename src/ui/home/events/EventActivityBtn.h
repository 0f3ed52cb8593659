#pragma once

#include "core/Prelude.h"
#include "engine/assets/Asset.h"
#include "engine/scene/Component.h"
#include "protocol/records/Banners.h"

namespace game {

struct MonthlyActivitySetting;

/// The button of an event with levels: its icon, name and badge. With a banner it counts down to the banner's end, and then hides.
class EventActivityBtn final : public Component {
    COMPONENT(EventActivityBtn)

public:
    /// Hides the button when the banner has ended or points to no such event.
    void SetData(const Ref<BannerActivityListData>& data, const Asset<SpriteAtlas>& atlas, Action<Ref<BannerActivityListData>> actionBack);
    /// Shows an event that has no banner, and so no time.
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
