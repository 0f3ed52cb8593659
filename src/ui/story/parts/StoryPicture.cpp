#include "ui/story/parts/StoryPicture.h"

#include "engine/render/Camera.h"
#include "engine/skeleton/RigView.h"
#include "engine/ui/Button.h"

namespace game {

COMPONENT_FIELDS(StoryPicture, _dynamicCGAnchor, _adaptiveBoundary, _mosaicCamera, _changeActionNameBtn)

void StoryPicture::Begin() {
    _changeActionNameBtn->Click.Add({this, &StoryPicture::ClickChangeActionName});
}

void StoryPicture::InsertDynamicCG(const InsertDynamicCGInfo& info) {
    if (info.DynamicCGId.IsEmpty()) return Log::Warning("InsertDynamicCG Fail, info.DynamicCGId is null");
    const Asset<Template> pattern = Story().ResourceManager->GetDynamicCG(info.DynamicCGId);
    if (!pattern) return Log::Warning("InsertDynamicCG Fail, GetDynamicCG is null, CGId = " + info.DynamicCGId);

    _dynamicCGAnchor->DestroyChildrenObjects();
    _dynamicCG = Place(pattern, _dynamicCGAnchor)->Below<RigView>();
    if (!_dynamicCG) return Log::Warning("InsertDynamicCG Fail, _dynamicCG is null, CGId = " + info.DynamicCGId);
    _mosaicCamera->Show();
    _adaptiveBoundary->Show();
    PlayActions(info.ActionNames, info.Speed, info.IsLoop, info.IsCanChangeActionName);
}

void StoryPicture::DynamicCGChangeAction(const DynamicCGChangeActionInfo& info) {
    if (!_dynamicCG) return;
    const uint32_t index = DynamicCGActionNameIndex();
    if (index >= info.ActionNames.Count() || info.ActionNames[index].IsEmpty()) {
        return Log::Warning("DynamicCG Change Action Fail, info.ActionName is null");
    }
    PlayActions(info.ActionNames, info.TimeScale, info.IsLoop, info.IsCanChangeActionName);
}

void StoryPicture::PlayActions(const Array<Text>& names, float speed, bool isLoop, bool canChange) {
    _changeActionNameBtn->Show(canChange);
    _dynamicCGActionNames = names;
    _dynamicCG->speed = speed;
    _dynamicCG->loop = isLoop;
    _dynamicCG->Play(names[DynamicCGActionNameIndex()], isLoop);
}

uint32_t StoryPicture::DynamicCGActionNameIndex() {
    if (_dynamicCGActionNameIndex >= _dynamicCGActionNames.Count()) _dynamicCGActionNameIndex = 0;
    return _dynamicCGActionNameIndex;
}

void StoryPicture::ClickChangeActionName() {
    if (!_dynamicCG) return;
    ++_dynamicCGActionNameIndex;
    _dynamicCG->Play(_dynamicCGActionNames[DynamicCGActionNameIndex()], _dynamicCG->loop);
}

void StoryPicture::RemoveDynamicCG() {
    _dynamicCGAnchor->DestroyChildrenObjects();
    _mosaicCamera->Hide();
    _adaptiveBoundary->Hide();
    _changeActionNameBtn->Hide();
}

}  // namespace game
