#pragma once

#include "protocol/ActivityRewards.h"
#include "ui/events/EventToasts.h"
#include "ui/events/EventWindow.h"
#include "ui/events/bingo/BingoPage.h"

namespace game {

/// The base of the two bingo windows: the board, and the claims, for which each window has its own messages.
class BingoWindow : public EventWindow {
    COMPONENT(BingoWindow)

public:
    static Array<Text> Assets(const Visit& visit);

protected:
    Handle<BingoPage> _bingoPage;
    Handle<Button> _getBtn;
    Handle<SceneObject> _getBtnBlack;
    BingoBoard _board;

    /// What both windows have in common when they open.
    static constexpr EventDoor DoorOf(ActivityTargetType type, EventDoor::ActivityDialogType story, WndGroupValueType help) {
        return {.Type = type,
                .Story = story,
                .Help = help,
                .NotYet = 24021,
                .Over = 24022,
                .Period = 0,
                .BackToOpener = 24015,
                .BackHome = 24032,
                .TellsWhenClosed = true,
                .TrustsDeviceClock = true,
                .HasTheme = false,
                .MovesAtMaxRank = false};
    }

    void SetUp() override;
    virtual void UpdatePage() = 0;
    virtual BingoNumbers FinishNodeNos() const = 0;
    void UpdateBoard();

    virtual void LinkGet(uint32_t linkNo) = 0;
    virtual void GiftGet(uint32_t linkNum) = 0;
    virtual void AllGet(const Array<uint32_t>& linkNos, const Array<uint32_t>& linkNums) = 0;
    /// Claims all that the board has to give. Sends nothing when that is nothing.
    void AllGetOfBoard();
    virtual void GetBtnClick() { AllGetOfBoard(); }

    template <class Request>
    void Claim(const Ref<Request>& request) {
        Claim(request, _requests);
    }
    template <class Request>
    void Claim(const Ref<Request>& request, EventRequests& requests) {
        using Reply = typename Request::Reply;
        static const ResultTexts<Reply> kRefusals = EventToasts<Reply>(RefusalsOf<Reply>());
        requests.Send(this, request, kRefusals, &BingoWindow::Claimed<Reply>);
    }
    /// Shows the rewards and updates the window. An override may first play an animation for those of lines.
    virtual void ShowClaimed(const Winnings& won, bool isOfLines);

    /// The texts for codes 1 to 6 of every bingo reply.
    static const Array<uint32_t> kRefusals;

private:
    Handle<Image> _boardPic;

    template <class Reply>
    static Array<uint32_t> RefusalsOf() {
        using Result = typename Reply::ResultType;
        Array<uint32_t> texts = kRefusals;
        if constexpr (requires { Result::NoLinkXml; }) texts.AddRange(Array<uint32_t> {24023, 24024, 24025, 24026});
        if constexpr (requires { Result::NoGiftXml; }) texts.AddRange(Array<uint32_t> {24027, 24024, 24028});
        return texts;
    }
    template <class Reply>
    void Claimed(Ref<Reply> reply) {
        constexpr bool isOfLines = !requires { Reply::ResultType::NoGiftXml; };  // only claims of a gift have this code
        // Without rewards, the event's last story is not played either.
        ShowClaimed(reply->ShowResult.IsEmpty() ? Winnings() : _requests.WinningsOf(reply), isOfLines);
    }
};

}  // namespace game
