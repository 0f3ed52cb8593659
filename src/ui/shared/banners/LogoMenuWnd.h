#pragma once

#include "core/Window.h"
#include "engine/scroll/ScrollList.h"
#include "protocol/records/Banners.h"
#include "ui/widgets/lists/ListView.h"

namespace game {

/// A banner with the time that it has left.
class LogoObj final : public ListCell {
    COMPONENT(LogoObj)

public:
    void Init(const Asset<SpriteAtlas>& atlas, Action<Ref<BannerActivityListData>> callBack);
    void SetData(const Ref<BannerActivityListData>& data);

protected:
    void OnCreated() override;

private:
    Handle<Button> _btn;
    Handle<Image> _banner;
    Handle<Label> _timeTip;
    Handle<SceneObject> _hit;
    Asset<SpriteAtlas> _bannerPicAtlas;
    Action<Ref<BannerActivityListData>> _callBack;
    Ref<BannerActivityListData> _data;
};

/// Lists the events that can be played, and answers with the banner of the chosen one.
class LogoMenuWnd final : public AnswerWindow<Ref<BannerActivityListData>> {
    COMPONENT(LogoMenuWnd)

public:
    static const WindowSetup Setup;
    static void Create(Action<Ref<BannerActivityListData>> goToBack);
    void SetData();
    static Array<Ref<BannerActivityListData>> GetShowData();

protected:
    void OnOutdated() override { _list.Update(GetShowData()); }

private:
    Handle<LogoObj> _logoObjTemplate;
    Handle<ScrollList> _scroller;
    ListView<Ref<BannerActivityListData>, LogoObj> _list;

    void ClickLogoObj(Ref<BannerActivityListData> data);
};

}  // namespace game
