/*
 * Finds what has gone wrong by the time the player is home again, in two independent ways. For
 * leftovers, the names of objects, archives and locks are gathered into a sorted multiset and
 * compared with the one kept from the first call. For differences, the client's managers are
 * compared with the server's player, record by record, as JSON. Both give sentences, and an empty
 * result means that nothing was found.
 */
#include "tests/client/HomeCheck.h"

#include "core/LoadMask.h"
#include "core/assets/AssetBundleManager.h"
#include "core/language/LanguageController.h"
#include "libs/utilities/Json.h"
#include "protocol/Teams.h"
#include "server/Player.h"
#include "state/managers/CoinManager.h"
#include "state/managers/EquipManager.h"
#include "state/managers/HeroManager.h"
#include "state/managers/ItemManager.h"
#include "state/managers/StageManager.h"
#include "state/managers/TeamManager.h"
#include "tests/driver/Sight.h"
#include "ui/home/MainWnd.h"

namespace game {

namespace {

/// What the home screen holds of these depends on the heroes and the backdrop that the player has chosen, and on what they say.
constexpr std::string_view kHomeArchives[] {"-heropic-", "-heroskeleton-", "-rigs", "-mainbg", "-backgroundpreafab",
                                            "-hcg-",     "-voice-",        "-bgm",  "-font-",  "-picturetext-"};

/// The home screen holds the same archives in each language.
Text NameInAnyLanguage(const Text& archive) {
    // With the language key "en", "gui-shop-en" becomes "gui-shop". An archive loaded again after
    // a change of language therefore matches the one recorded at first.
    const Text language = "-" + LanguageController::LanguageKey();
    return "the archive " + (archive.EndsWith(language) ? Text(archive.View().substr(0, archive.Length() - language.Length())) : archive);
}

void AddArchives(std::multiset<Text>& taken) {
    const AssetBundleManager& archives = AssetBundleManager::Instance();
    for (const Text& name : archives.AllBundleNames()) {
        if (std::ranges::any_of(kHomeArchives, [&](std::string_view part) { return name.Contains(part); })) continue;
        // Only archives that are loaded at this moment count; the list of names has the others
        // too.
        if (Text error; archives.GetLoadedAssetBundle(name, error)) taken.insert(NameInAnyLanguage(name));
    }
}

// Records are compared as sets of JSON texts, so their order does not matter and equal records
// count once. With A and B at the client and B and C at the server there are three findings: the
// heading, A for the client and C for the server.
template <class T>
void Compare(const Array<Ref<T>>& ofClient, const Array<Ref<T>>& ofServer, Array<Text>& findings) {
    std::set<Text> client, server;
    for (const Ref<T>& record : ofClient) client.insert(ToJson(record));
    for (const Ref<T>& record : ofServer) server.insert(ToJson(record));
    if (client != server) findings.Add(Format("The client's {0} is not the server's.", TypeOf<T>().Name));
    for (const Text& record : client) {
        // Erasing the matches leaves in the server's set just the records that the client lacks,
        // which the last loop reports.
        if (!server.erase(record)) findings.Add("  client: " + record);
    }
    for (const Text& record : server) findings.Add("  server: " + record);
}

}  // namespace

// A multiset, because two objects of the same name must count as two.
std::multiset<Text> ListTaken() {
    std::multiset<Text> taken;
    for (const Handle<SceneObject>& place : {GData::MainCanvas, GData::AlertCanvas, GData::WorldParent}) {
        if (!place) continue;
        for (const Handle<SceneObject>& child : place->Children()) taken.insert("the object " + child->Name());
    }
    // The other roots are services.
    for (const Handle<SceneObject>& root : World::Roots()) {
        if (root->Below<Drawable>(true)) taken.insert("the object " + root->Name());
    }
    // One entry for each action, so that an additional one shows up even if some were there from
    // the start.
    for (size_t i = 0; i < GData::EscapeManager->EventCount(); ++i) taken.insert("an action of the back key");
    if (GData::EscapeManager->Lock || GData::EscapeManager->GuidwLock) taken.insert("the lock of the back key");
    if (Clock::Scale() != 1) taken.insert("the scale of time");
    if (auto mask = World::FindFirst<LoadMask>(); mask && (mask->IsLoading() || mask->IsConnecting())) taken.insert("the waiting overlay");
    return taken;
}

// That the window exists is not enough, since something may cover it: Sight has to find both the
// window and its shop button.
bool HomeCheck::IsAtHome() {
    const Handle<MainWnd> home = World::FindFirst<MainWnd>();
    if (!home) return false;
    const Sight sight;
    return !sight.Find("MainWnd").IsEmpty() && !sight.Find("_shopWndSelectBtn").IsEmpty();
}

Array<Text> HomeCheck::FindLeftovers(const Array<Text>& failedArchives) {
    std::multiset<Text> taken = ListTaken();
    AddArchives(taken);
    if (!_atFirst) {
        // The first call sets the mark for all later ones, so it has to be made in a clean state.
        // It finds nothing, and failedArchives is ignored from then on.
        _atFirst = taken;
        for (const Text& name : failedArchives) _atFirst->insert(NameInAnyLanguage(name));
    }
    std::vector<Text> left;
    // Needs both sides sorted, which multisets are, and it respects counts: two objects named Tip
    // now against one at first leave one finding.
    std::ranges::set_difference(taken, *_atFirst, std::back_inserter(left));
    Array<Text> findings;
    for (const Text& what : left) findings.Add(Format("At home, {0} is left over.", what));
    return findings;
}

Array<Text> HomeCheck::FindDifferences(server::Player& player) {
    Array<Text> findings;
    const CoinManager& coins = Service<CoinManager>();
    // Points that were bought and points that were given are compared separately, so an equal sum
    // does not hide a mix-up.
    if (coins.Money() != player.Coins().Money || coins.FreePoint() != player.Coins().FreePoint ||
        coins.ChargePoint() != player.ChargePoints()) {
        findings.Add("The client's money or points are not the server's.");
    }
    Compare(Service<ItemManager>().Datas(), player.Items(), findings);
    Compare(Service<HeroManager>().Datas(), player.Heroes(), findings);
    Compare(Service<EquipManager>().Datas(), player.Equips(), findings);
    Compare(Service<StageManager>().Datas(), player.Get<M2C_LoadStage>()->Datas, findings);
    Compare(Service<TeamManager>().Datas(), player.Get<M2C_LoadTeam>()->Teams, findings);
    return findings;
}

}  // namespace game
