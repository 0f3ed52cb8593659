#include "ui/tutorial/GuideControlSet.h"

#include "core/Tables.h"
#include "core/Widgets.h"
#include "settings/ParameterSetting.h"
#include "ui/widgets/figures/HeroSDObj.h"

namespace game {

namespace {

Vector2 AnchorOf(AnchorPresetType preset) {
    constexpr Vector2 kAnchors[] {{0.5f, 0.5f}, {0, 1}, {0.5f, 1}, {1, 1}, {0, 0.5f}, {1, 0.5f}, {0, 0}, {0.5f, 0}, {1, 0}};
    const auto index = static_cast<size_t>(preset);
    return kAnchors[index < std::size(kAnchors) ? index : 0];
}

}  // namespace

COMPONENT_FIELDS(ArrowAndInfoSet, ArrowType, ObjRect, Arrow, SdTrans, TapNote, InfoText)
COMPONENT_FIELDS(GuideWnd::ControlSet, _frameRect, _frameRotation, _frameTable, _frameMask, _arraws, _heroSDObj)

GuideWnd::ControlSetData::ControlSetData(const GuideSetting& row)
    : Id(row.Id),
      ShowBlackMask(row.SltMask),
      ShowFrame(row.SltShow),
      ShowArrow(row.ArrowShow),
      AnyTapGoesOn(!row.SltShow || !row.SltClick),
      AnchorPreset(row.SltPosAnchor),
      FrameAnchorPos {row.SltPosX, row.SltPosY},
      FrameSize {row.SltWeight, row.SltHight},
      FrameRotationAngles(row.SltAngle),
      ArrowType(row.ArrowType),
      TextPos {row.TextPosX, row.TextPosY, 0},
      Info(row.Text) {}

void GuideWnd::ControlSet::Init() {
    for (const Handle<ArrowAndInfoSet>& panel : _arraws) panel->AnchoredPositionBase = panel->ObjRect->AnchorPosition();
    _heroSDObj->SetData(GetParameter<uint32_t>(ParameterDefine::GuideHero), {});
}

void GuideWnd::ControlSet::SetData(ControlSetData data) {
    ControlData = std::move(data);
    _frameTable->Show(ControlData.ShowFrame);
    _frameMask->Show(ControlData.ShowBlackMask);
    PlaceFrame();
    for (const Handle<ArrowAndInfoSet>& panel : _arraws) {
        panel->Show(panel->ArrowType == ControlData.ArrowType);
        if (panel->IsShown()) Fill(*panel);
    }
}

void GuideWnd::ControlSet::HideAll() {
    _frameTable->Hide();
    _frameMask->Hide();
    for (const Handle<ArrowAndInfoSet>& panel : _arraws) panel->Hide();
}

void GuideWnd::ControlSet::PlaceFrame() {
    const Vector2 anchor = AnchorOf(ControlData.AnchorPreset);
    _frameRect->SetAnchors(anchor, anchor);
    _frameRect->SetSizeOverAnchors(ControlData.FrameSize);
    _frameRect->SetAnchorPosition({ControlData.FrameAnchorPos.X, ControlData.FrameAnchorPos.Y, 0});
    const Vector3 angles = _frameRotation->Angles();
    _frameRotation->SetAngles({angles.X, angles.Y, ControlData.FrameRotationAngles});
}

void GuideWnd::ControlSet::Fill(ArrowAndInfoSet& panel) {
    panel.Arrow->Show(ControlData.ShowArrow);
    panel.TapNote->Show(ControlData.AnyTapGoesOn);
    panel.InfoText->text = ControlData.Info;
    panel.ObjRect->SetAnchorPosition(panel.AnchoredPositionBase + ControlData.TextPos);
    SceneObject& figure = _heroSDObj->Object();
    figure.SetParent(panel.SdTrans);
    figure.SetPosition({});
    figure.SetScale({1, 1, 1});
}

}  // namespace game
