#pragma once

#include "ui/quests/EventQuestWindow.h"

namespace game {

class HeroVoicePlayAni;
struct ActivityRewardGroupSetting;
struct ArriveSetting;

/// The quests of an event, with a hero who answers a touch. `onRefresh` runs after every successful claim.
class ArriveQuestWnd final : public EventQuestWindow {
    COMPONENT(ArriveQuestWnd)

public:
    static const WindowSetup Setup;
    static void Create(Row<ArriveSetting> xml, Action<> onRefresh);
    static void Create(Row<ActivityRewardGroupSetting> xml, Action<> onRefresh);
    static Array<Text> Assets(const Event& event, const Action<>&);
    void SetData(const Event& event, Action<> onRefresh);

protected:
    bool BelongsTo(uint32_t eventId, const QuestSetting& quest) const override;

private:
    Handle<Image> _bg, _logo;
    Handle<Button> _heroBtn;
    Handle<StatePlayer> _heroAni;
    Handle<SceneObject> _dialogVoiceObj;
    Handle<Label> _dialogHeroNameText, _dialogVoiceText;
    std::shared_ptr<HeroVoicePlayAni> _heroVoicePlayAni;

    void ShowPicture(Image& image, const Text& name) const;
    void HeroPicClick();
};

}  // namespace game
