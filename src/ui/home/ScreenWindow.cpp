#include "ui/home/ScreenWindow.h"

#include "core/Tables.h"
#include "core/audio/AudioManager.h"
#include "settings/SmallRows.h"

namespace game {

COMPONENT_FIELDS(ScreenWindow)

void ScreenWindow::CloseWnd() {
    if (!CanClose()) return;
    _wayBack ? _wayBack->Reopen() : Back();
}

void ScreenWindow::OnPlaced() {
    Handle<ScreenWindow> before = std::exchange(_nowOpenWnd, this);
    if (before) before->Close();
    PlayMusic();
}

void ScreenWindow::PlayMusic() {
    Text music;
    for (Row<WndBgmSetting> row : Tables().WndBgmSettings) {
        if (row->TarType == ClassName()) music = row->Bgm;
    }
    if (!music.IsEmpty()) Game::GetRequiredService<AudioManager>().PlayBgm(music);
}

}  // namespace game
