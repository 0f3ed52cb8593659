#pragma once

#include "core/Renewal.h"
#include "ui/shared/screens/ScreenWindow.h"
#include "ui/widgets/loading/AssetSlot.h"

namespace protocol {
struct GuildLoadData;
struct M2C_OpenWndLoadGuild;
struct M2C_SearchGuild;
}  // namespace protocol

namespace game {

class GuildMainPage;
class GuildMemberPage;
class GuildNonePage;

/// The player's guild, or the search for one.
class GuildWnd final : public ScreenWindow {
    COMPONENT(GuildWnd)

public:
    static const WindowSetup Setup;
    /// A member who can still check in today comes to the check-in room first.
    static void Create();
    static void CreateWithOutCheckIn();
    static Array<Text> Assets(const Ref<GuildLoadData>&, const Ref<M2C_SearchGuild>&);
    /// Without a guild it lists what `search` has found. Either may be null.
    void SetData(const Ref<GuildLoadData>& data, const Ref<M2C_SearchGuild>& search);

    /// From the members to the guild, from the donations to the message board, and only then home. The back key leads home at once.
    void CloseWnd() override;

protected:
    void OnBackKey() override { Back(); }
    void OnOutdated() override;

private:
    Handle<Image> _bg;
    Handle<Label> _titleText;
    Handle<GuildNonePage> _guildNonePage;
    Handle<GuildMainPage> _guildMainPage;
    Handle<GuildMemberPage> _guildMemberPage;
    Handle<SceneObject> _helpBtn;
    AssetSlot<Sprite> _loadBg;
    Renewal _renewal;

    static Routine Open(bool checksIn);
    /// Shows the guild in `wnd`, or in a new window if that is null. A player who can join a guild gets a list of them.
    static Routine ShowGuild(Ref<GuildLoadData> data, Handle<GuildWnd> wnd);
    void OpenWndSet(const Ref<GuildLoadData>& data = {}, const Ref<M2C_SearchGuild>& search = {});
    /// True when the player has joined or lost a guild since the page was shown.
    bool IsOnWrongPage() const;
    /// Loads the whole guild, since the server's notice brings only its name. Leaves the window if that fails.
    Routine Reload();
    void Renew();
    void RenewRecv(Ref<M2C_OpenWndLoadGuild> reply);
    void OpenMemberObj();
    void ShowPage(const Component& page);
};

}  // namespace game
