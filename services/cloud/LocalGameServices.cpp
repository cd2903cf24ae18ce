/*
 * Keeps a player's sign-in, backups and achievements in a folder instead of at a platform's
 * account. Three JSON lists hold the answer to the sign-in question, the names of the backups and
 * the ids of the achievements, while the bytes of a backup lie in a file of their own. File access
 * runs inside Guarded, whose result decides what is reported. Callbacks are called before the
 * method returns, except when SignIn has to ask the player.
 */
#include "services/cloud/LocalGameServices.h"

#include "contracts/texts/ILidManager.h"
#include "contracts/windows/IUIManager.h"
#include "core/callbacks/Guard.h"
#include "core/persistence/files/SharedListFile.h"
#include "core/texts/IString.h"
#include "core/ui/IUIContext.h"
#include "services/backend/BlobRequests.h"

#include <algorithm>
#include <utility>

namespace kt7 {

using platform::Json;
using Status = GameServicesStatus;

// Files in the folder; each contains a list of texts.
static constexpr const char *Names = "names.json", *Achievements = "achievements.json", *Answers = "signed-in.json";

// Treats the list as a set: adding "a" to ["a"] writes nothing, adding "b" gives ["a", "b"].
static void Add(SharedListFile& file, const std::string& text) {
    Json::List texts = file.Read();
    if (std::ranges::find(texts, Json(text)) != texts.end()) return;
    texts.emplace_back(text);
    file.Write(std::move(texts));
}

LocalGameServices::LocalGameServices(IFileLayer& files, const std::string& folder, const IUIContext& ui)
    : files_(files), folder_(folder + "/"), ui_(ui) {}
LocalGameServices::~LocalGameServices() = default;

// Entries that aren't texts are left out. Failures aren't handled here, so callers wrap the call
// in Guarded.
std::vector<std::string> LocalGameServices::Load(const char* file) {
    std::vector<std::string> texts;
    for (const Json& text : SharedListFile::Read(files_, folder_ + file))
        if (text.AsText()) texts.push_back(*text.AsText());
    return texts;
}
// The ending keeps backups apart from the lists in the same folder: whatever its name, a backup's
// path never ends in ".json".
std::string LocalGameServices::PathOf(const std::string& name) const {
    return folder_ + BlobRequests::Escape(name) + ".save";
}

void LocalGameServices::SignIn(bool mayAsk, const Action<bool>& onDone) {
    // The file is read again at each call, so a sign-in by another game with the same folder
    // counts. If reading throws, isSignedIn_ keeps its former value.
    Guarded("reading who is signed in", [this] { isSignedIn_ = !Load(Answers).empty(); });
    if (isSignedIn_ || !mayAsk) return onDone(isSignedIn_);
    const auto answer = [&](bool signsIn) {
        // Copies onDone, because the player may answer after SignIn has returned, when the
        // reference is no longer valid.
        return Fn(static_cast<CallbackTarget*>(this), [this, signsIn, onDone] {
            // Agreeing signs the player in provided that the answer could be stored. Declining
            // isn't stored, so the next call with `mayAsk` asks again.
            isSignedIn_ = signsIn && Guarded("signing in", [this] {
                              SharedListFile answers(files_, folder_ + Answers);
                              Add(answers, "yes");
                          });
            onDone(isSignedIn_);
        });
    };
    ILidManager& texts = *ui_.LidManager();
    // Of the three callbacks, the first signs in and the other two decline.
    ui_.UIManager()->ShowChooseMessage(AsDirectString("TEST CLOUD, a folder on this computer"), answer(true),
                                       answer(false), texts.Yes(), texts.No(), answer(false), nullptr);
}

// Reports the names of all backups. They are read from a list, to which a backup is added after its file is written: an
// incomplete file doesn't count.
void LocalGameServices::FetchNames(const Action<Status, std::vector<std::string>>& onDone) {
    std::vector<std::string> names;
    // If Load throws, `names` stays empty. onDone is called outside Guarded, so an exception in
    // the receiver isn't taken for a failure to read.
    const bool isRead = Guarded("listing the saves of the test cloud", [&] { names = Load(Names); });
    onDone(isRead ? Status::Success : Status::InternalError, names);
}
void LocalGameServices::Read(const std::string& name, const Action<Status, Bytes>& onDone) {
    Bytes data;
    // The list of names isn't consulted here; GooglePlayGamesManager::Restore does that
    // beforehand.
    const bool isRead = Guarded("reading from the test cloud", [&] { data = files_.Read(PathOf(name)); });
    onDone(isRead ? Status::Success : Status::InternalError, data);
}
void LocalGameServices::Write(const std::string& name, const Bytes& data, const Action<Status>& onDone) {
    const bool isWritten = Guarded("writing to the test cloud", [&] {
        SharedListFile names(files_, folder_ + Names);
        // If this throws, Add is skipped, so a new name isn't listed without its file. Overwriting
        // a listed backup leaves the list as it is.
        ReplaceFile(files_, PathOf(name), data);
        Add(names, name);
    });
    onDone(isWritten ? Status::Success : Status::InternalError);
}
void LocalGameServices::Delete(const std::string& name, const Action<Status>& onDone) {
    const bool isDeleted = Guarded("deleting in the test cloud", [&] {
        SharedListFile shared(files_, folder_ + Names);
        Json::List names = shared.Read();
        // The entry goes before the file, the reverse of Write: if the file should remain after
        // all, it is no longer listed.
        std::erase(names, Json(name));
        shared.Write(std::move(names));
        RemoveQuietly(files_, PathOf(name));
    });
    onDone(isDeleted ? Status::Success : Status::InternalError);
}

void LocalGameServices::UnlockAchievement(const std::string& id, const Action<bool>& onDone) {
    onDone(Guarded("unlocking an achievement", [&] {
        SharedListFile ids(files_, folder_ + Achievements);
        // Unlocking the same achievement again leaves the list unchanged and isn't a failure.
        Add(ids, id);
    }));
}
void LocalGameServices::LoadAchievements(const Action<std::optional<std::vector<PlatformAchievement>>>& onLoaded) {
    std::optional<std::vector<PlatformAchievement>> all;
    Guarded("reading achievements", [&] {
        // Filled apart from `all`, so a failure reports no value at all, whereas a player without
        // achievements gets an empty vector.
        std::vector<PlatformAchievement> read;
        for (const std::string& id : Load(Achievements)) read.push_back({id, true});
        all = std::move(read);
    });
    onLoaded(all);
}
void LocalGameServices::ShowAchievementsUI() {
    std::string text = "TEST CLOUD";
    Guarded("reading achievements", [&] {
        // With the ids "a" and "b" the message has three lines. If reading fails, the title alone
        // is shown.
        for (const std::string& id : Load(Achievements)) text += "\n" + id;
    });
    ui_.UIManager()->ShowInfoMessage(AsDirectString(text), {}, {});
}

} // namespace kt7
