#pragma once

#include "core/Renewal.h"
#include "core/Window.h"
#include "protocol/Guilds.h"
#include "ui/guild/donation/DonationAmount.h"

namespace game {

/// Asks how much to donate to the guild and sends it. The answer is the reply to that.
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
    int64_t _sumAfter = std::numeric_limits<int64_t>::max();  // today's donations once the sent one has arrived
    Busy _busy;
    Renewal _renewal;

    /// Shows the new limits, or closes the window if the donation has arrived without its reply.
    void Renew();
    void RenewRecv(Ref<M2C_OpenWndLoadGuild>) { Renew(); }
    /// Reads the present limits, and selects the minimum.
    void TakeLimits();
    void BindFastAdds();
    /// A press adds `steps`, and holding the button repeats that.
    void BindStep(SceneObject& button, int32_t steps);
    bool Step(int32_t steps);
    void AmountTyped(const Text& text);
    void ShowAmount();
    /// Like `ShowAmount`, but leaves the number that the player is typing.
    void ShowMoneyAfter();
    void Send();
    void DonateRecv(Ref<M2C_DonateGuild> reply);
};

}  // namespace game
