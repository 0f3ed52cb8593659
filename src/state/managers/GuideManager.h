#pragma once

#include "protocol/records/Guides.h"
#include "state/LoginManager.h"
#include "state/WndGroupValueType.h"

namespace game {

/// How far the tutorial is, and which windows have shown their guide.
class GuideManager final : public LoginManager<GuideManager> {
public:
    void LoadData(const Ref<GuideData>& guideData);
    void UpdateData(const Ref<GuideData>& guideData);

    MainGuideFlagType MainGuideFlag() const { return _data ? _data->MainGuideFlag : MainGuideFlagType::None; }
    DispersionGuideFlagType DispersionGuideFlag() const { return _data ? _data->DispersionGuideFlag : DispersionGuideFlagType::None; }

    /// `None` after the last step.
    MainGuideFlagType GetNextMainFlag() const;
    /// The flag of a window's guide; `None` without one.
    static DispersionGuideFlagType TransDispersionGuideFlag(WndGroupValueType valueType);
    /// The window's flag while its guide is still to be shown, else `None`.
    DispersionGuideFlagType DispersionGuideFlagCheckShow(WndGroupValueType valueType) const;

private:
    Ref<GuideData> _data;
};

}  // namespace game
