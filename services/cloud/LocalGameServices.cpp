#include "services/cloud/LocalGameServices.h"

#include "contracts/managers/IUIManager.h"
#include "contracts/texts/ILidManager.h"
#include "core/callbacks/Guard.h"
#include "core/results/Failures.h"
#include "core/texts/IString.h"
#include "core/ui/IUIContext.h"
#include "platform/content/Json.h"
#include "services/backend/BlobRequests.h"

#include <algorithm>

namespace kt7 {

using platform::Json;
using Status = GameServicesStatus;

static constexpr const char *Names = "names.json", *Achievements = "achievements.json", *Answers = "signed-in.json";

LocalGameServices::LocalGameServices(IFileLayer& files, const std::string& folder, const IUIContext& ui)
    : files_(files), folder_(folder + "/"), ui_(ui) {}
LocalGameServices::~LocalGameServices() = default;

LocalGameServices::Texts LocalGameServices::Load(const char* file) {
    Texts texts;
    if (!files_.Exists(folder_ + file)) return texts;
    const Bytes bytes = files_.Read(folder_ + file);
    const Json list = Json::Parse({reinterpret_cast<const char*>(bytes.data()), bytes.size()});
    if (!list.AsList()) throw InvalidPersistedDataException::Invalid();
    for (const Json& text : *list.AsList())
        if (text.AsText()) texts.push_back(*text.AsText());
    return texts;
}
void LocalGameServices::Save(const char* file, const Texts& texts) {
    const std::string text = Json(Json::List(texts.begin(), texts.end())).Text();
    files_.CreateFolders(FolderOf(folder_ + file));
    ReplaceFile(files_, folder_ + file, {reinterpret_cast<const uint8_t*>(text.data()), text.size()});
}
std::string LocalGameServices::PathOf(const std::string& name) const {
    return folder_ + BlobRequests::Escape(name) + ".save";
}

void LocalGameServices::SignIn(bool mayAsk, const Action<bool>& onDone) {
    Guarded("reading who is signed in", [this] { isSignedIn_ = !Load(Answers).empty(); });
    if (isSignedIn_ || !mayAsk) return onDone(isSignedIn_);
    const auto answer = [&](bool signsIn) {
        return Fn(static_cast<CallbackTarget*>(this), [this, signsIn, onDone] {
            isSignedIn_ = signsIn && Guarded("signing in", [this] { Save(Answers, {"yes"}); });
            onDone(isSignedIn_);
        });
    };
    ILidManager& texts = *ui_.LidManager();
    ui_.UIManager()->ShowChooseMessage(AsDirectString("TEST CLOUD, a folder on this computer"), answer(true),
                                       answer(false), texts.Yes(), texts.No(), answer(false), nullptr);
}

// A save counts once its name stands in the list.
void LocalGameServices::FetchNames(const Action<Status, Texts>& onDone) {
    Texts names;
    const bool isRead = Guarded("listing the saves of the test cloud", [&] { names = Load(Names); });
    onDone(isRead ? Status::Success : Status::InternalError, names);
}
void LocalGameServices::Read(const std::string& name, const Action<Status, Bytes>& onDone) {
    Bytes data;
    const bool isRead = Guarded("reading from the test cloud", [&] { data = files_.Read(PathOf(name)); });
    onDone(isRead ? Status::Success : Status::InternalError, data);
}
void LocalGameServices::Write(const std::string& name, const Bytes& data, const Action<Status>& onDone) {
    const bool isWritten = Guarded("writing to the test cloud", [&] {
        Texts names = Load(Names);
        files_.CreateFolders(FolderOf(PathOf(name)));
        ReplaceFile(files_, PathOf(name), data);
        if (std::ranges::find(names, name) != names.end()) return;
        names.push_back(name);
        Save(Names, names);
    });
    onDone(isWritten ? Status::Success : Status::InternalError);
}
void LocalGameServices::Delete(const std::string& name, const Action<Status>& onDone) {
    const bool isDeleted = Guarded("deleting in the test cloud", [&] {
        Texts names = Load(Names);
        std::erase(names, name);
        Save(Names, names);
        RemoveQuietly(files_, PathOf(name));
    });
    onDone(isDeleted ? Status::Success : Status::InternalError);
}

// Achievements

void LocalGameServices::UnlockAchievement(const std::string& id, const Action<bool>& onDone) {
    onDone(Guarded("unlocking an achievement", [&] {
        Texts ids = Load(Achievements);
        if (std::ranges::find(ids, id) != ids.end()) return;
        ids.push_back(id);
        Save(Achievements, ids);
    }));
}
void LocalGameServices::LoadAchievements(const Action<std::optional<std::vector<PlatformAchievement>>>& onLoaded) {
    std::optional<std::vector<PlatformAchievement>> all;
    Guarded("reading achievements", [&] {
        all.emplace();
        for (const std::string& id : Load(Achievements)) all->push_back({id, true});
    });
    onLoaded(all);
}
void LocalGameServices::ShowAchievementsUI() {
    std::string text = "TEST CLOUD";
    Guarded("reading achievements", [&] {
        for (const std::string& id : Load(Achievements)) text += "\n" + id;
    });
    ui_.UIManager()->ShowInfoMessage(AsDirectString(text), {}, {});
}

} // namespace kt7
