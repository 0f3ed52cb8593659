#pragma once

#include "core/ScreenLocks.h"
#include "core/Window.h"
#include "ui/widgets/loading/AssetSlot.h"

namespace game {

struct CGSetting;
struct CGXmlGroupData;

/// Leafs through story pictures, still or moving, on the whole screen.
class HeroBookCgViewWnd final : public Window {
    COMPONENT(HeroBookCgViewWnd)

public:
    struct ShowCGData {
        enum class ShowCGPICType : uint8_t { CG, SkeletonCG };

        ShowCGPICType CGType = ShowCGPICType::CG;
        Text CGPath;

        ShowCGData() = default;
        ShowCGData(ShowCGPICType type, Text path) : CGType(type), CGPath(std::move(path)) {}
        explicit ShowCGData(const CGSetting& xml);
    };

    static const WindowSetup Setup;
    /// Without pictures nothing opens.
    static void Create(Array<ShowCGData> showDatas);
    /// Shows the unlocked pictures of the group.
    static void Create(const CGXmlGroupData& cgXmlGroup);
    /// Shows the moving pictures of a story.
    static void CreateOfStory(uint32_t dialogGroup);
    /// Loads the first picture with the window, if it is a still one.
    static Array<Text> Assets(const Array<ShowCGData>& showDatas);
    void SetData(const Array<ShowCGData>& showDatas);

protected:
    void OnCreated() override;
    void OnDestroyed() override;

private:
    static Routine LoadStory(uint32_t dialogGroup);

    Handle<Camera> _beforeMosaicCamera, _mosaicCamera;
    Handle<SceneObject> _commonBg, _skeletonTrans, _actionObj;
    Handle<Image> _cgImage;
    Handle<Button> _leftBtn, _rightBtn, _actionNextBtn, _actionLastBtn, _hideBtn, _hideMaskBtn;
    Handle<Label> _actionText;
    Array<Handle<SceneObject>> _hideObjs;

    AssetSlot<Sprite> _stills {AssetSlot<Sprite>::Failures::Remember};
    AssetSlot<Template> _models {AssetSlot<Template>::Failures::Remember};
    std::unique_ptr<LoadingOverlay> _overlay;
    Array<ShowCGData> _showDatas;
    int _index = 0, _actionIndex = 0;
    Handle<RigView> _skeleton;
    bool _isHide = false;

    void Turn(int step);
    void UpdateData();
    void ShowStill(const Asset<Sprite>& picture);
    void ShowModel(const Asset<Template>& model);
    void SetEmpty();
    void StepAction(int step);
    void PlayAction();
    void HideBtnClick();
};

}  // namespace game
