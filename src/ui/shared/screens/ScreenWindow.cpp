#include "ui/shared/screens/ScreenWindow.h"

#include "core/Tables.h"
#include "core/audio/AudioManager.h"
#include "settings/SmallRows.h"
#include "ui/shared/help/HelpWnd.h"
#include "ui/shared/screens/MainScreen.h"

namespace game {

COMPONENT_FIELDS(ScreenWindow)

const Handle<ScreenWindow>& ScreenWindow::NowOpenWnd() {
    return MainScreen::NowOpenWnd();
}

void ScreenWindow::CloseWnd() {
    if (!CanClose()) return;
    if (_wayBack) return _wayBack->Reopen();
    Back();
}

void ScreenWindow::Back() {
    MainScreen::OpenMainWnd({});
}

void ScreenWindow::OnPlaced() {
    MainScreen::SetNowOpenWnd(this);
    PlayMusic();
}

void ScreenWindow::PlayMusic() {
    Text music;
    for (Row<WndBgmSetting> row : Tables().WndBgmSettings) {
        if (row->TarType == ClassName()) music = row->Bgm;
    }
    if (!music.IsEmpty()) Service<AudioManager>().PlayBgm(music);
}

void ScreenWindow::PlayEventMusic(const Text& music) {
    if (!music.IsEmpty()) Service<AudioManager>().PlayBgm(music);
    ScreenWindow::PlayMusic();
}

void ScreenWindow::ShowHelpOnFirstVisit(WndGroupValueType help, uint32_t pageId, Action<> end) {
    HelpWnd::CreateWithDispersionGuideCheck(help, pageId, /*noneOpen=*/false, std::move(end));
}

}  // namespace game
