#include "core/Tables.h"
#include "protocol/ASMR.h"
#include "rules/asmr/ASMRRows.h"
#include "server/GameServer.h"
#include "tests/client/Gallery.h"
#include "ui/asmr/ASMRDetailedWnd.h"
#include "ui/asmr/ASMRWnd.h"

using namespace game;

GALLERY(ASMRWnd, .Player = "late") {
    ASMRWnd::Create();
}
GALLERY(ASMRDetailedWnd) {
    ASMRDetailedWnd::Create(Tables().ASMRItemSettings.Find(1), {});
}
GALLERY(ASMRDetailedWnd_Unlocked, .Player = "late") {
    ASMRWnd::Create(1);
    client.Press("ASMRDetailedWnd/_btn");
    client.Press(GetString(1002));
    client.Press(GetString(1002));
}
