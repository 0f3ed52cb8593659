#pragma once

#include "core/Renewal.h"
#include "core/Window.h"
#include "protocol/Guilds.h"
#include "ui/guild/donation/DonationAmount.h"

namespace game {

/// Asks how much to give to the guild, and answers when that is done.
class GuildDonateSendWnd final : public AnswerWindow<Ref<M2C_DonateGuild>> {
    COMPONENT(GuildDonateSendWnd)

public:
    static const WindowSetup Setup;
    static void Create(Action<Ref<M2C_DonateGuild>> callBack);
    void SetData();

protected:
    void OnOutdated() override;

private:
    Asset<SpriteAtlas> _itemSmallAtlas;
    Handle<Button> _sureBtn;
    Handle<Image> _costIcon;
    Handle<Label> _costOldAmount, _costNewAmount, _leftToday;
    Array<Handle<Button>> _addTabBtns;
    Array<Handle<Label>> _addTabBtxTexts;
    Handle<TextInput> _inputAmount;
    Handle<Slider> _amountSlider;
    Handle<Button> _subBtn, _addBtn;

    DonationAmount _amount;
    RoutineHandle _repeat;
    int64_t _sumAfter = std::numeric_limits<int64_t>::max();  // today's donations once what was sent has arrived
    Busy _busy;
    Renewal _renewal;

    /// Closes it when the donation has arrived, though its reply was late or lost.
    void Renew();
    void RenewRecv(Ref<M2C_OpenWndLoadGuild>) { Renew(); }
    /// What the day and the purse allow by now.
    void TakeLimits();
    void BindFastAdds();
    /// One step a press, and more while it is held.
    void BindStep(SceneObject& button, int32_t steps);
    bool Step(int32_t steps);
    void AmountTyped(const Text& text);
    void ShowAmount();
    void ShowMoneyAfter();
    void Send();
    void DonateRecv(Ref<M2C_DonateGuild> reply);
};

}  // namespace game
