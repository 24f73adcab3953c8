/*
 * Keeps on the device what it knows about the cloud copy, under three keys: the last version, the
 * fingerprints of uploads without an answer, and a mark for a newer copy. Storing a version
 * removes the other two, since it settles both questions. The order of an upload is NoteUpload,
 * the call, then SetVersion; when the last step is missing, the fingerprint remains for the next
 * exchange.
 */
#include "server/sync/DataVersionController.h"

#include "platform/core/Preferences.h"
#include "platform/core/QLog/LogManager.h"
#include "platform/core/Text.h"

namespace Tallow {
namespace {

constexpr const char* CloudVersionKey = "AuthV2PlatformKey";
constexpr const char* UnansweredKey = "AuthV2Unanswered";
constexpr const char* NewerCopyKey = "AuthV2NewerCopy";

/// The latest first; enough of them for a server that answers no upload for a while.
std::vector<std::string> UnansweredUploads() {
    constexpr size_t MostKept = 20;
    std::vector<std::string> fingerprints = Split(Preferences::GetString(UnansweredKey), ' ');
    // An empty piece would otherwise count as a fingerprint and take up one of the places.
    std::erase(fingerprints, "");
    // Cuts from the end, where the oldest are, and never lengthens the list. NoteUpload adds its
    // own after this cut, so 21 can be stored; the next read brings them back to 20.
    fingerprints.resize(std::min(fingerprints.size(), MostKept));
    return fingerprints;
}

void StoreCloudVersion(int version) {
    Log().Info(Format("Save version : {0} from : {1}", version, CloudVersionKey));
    Preferences::SetInt(CloudVersionKey, version);
    // Both keys go together with the new version: a fingerprint left behind would keep
    // IsUploadUnanswered true after the answer had come.
    Preferences::DeleteKey(UnansweredKey);
    Preferences::DeleteKey(NewerCopyKey);
    Preferences::Save();
}

} // namespace

int DataVersionController::GetVersionFromPlatform() const {
    int version = Preferences::GetInt(CloudVersionKey);
    Log().Info(Format("Get version : {0} from : {1}", version, CloudVersionKey));
    return version;
}

void DataVersionController::SetVersion(int version) {
    Log().Warn(Format("SetVersionFromPlatform version: {0}", version));
    StoreCloudVersion(std::max(version, NeverUploaded)); // 0 would have the next start reset the player
}

bool DataVersionController::IsRegistration() const {
    bool isRegistration = GetVersionFromPlatform() == 0;
    Log().Info(Format("IsRegistration {0}", isRegistration));
    return isRegistration;
}

// Marks a player who exists but has no upload yet, so that IsRegistration and HasNeverSent can
// tell the two states apart.
void DataVersionController::CreateData() {
    Log().Info("CreateData");
    StoreCloudVersion(NeverUploaded);
}

void DataVersionController::Oblivion() {
    // Removes the version itself too, whereas CreateData leaves NeverUploaded in its place.
    for (const char* key : {CloudVersionKey, UnansweredKey, NewerCopyKey}) Preferences::DeleteKey(key);
    Preferences::Save();
}

void DataVersionController::NoteUpload(const std::string& fingerprint) {
    std::vector<std::string> uploads = UnansweredUploads();
    uploads.insert(uploads.begin(), fingerprint);
    Preferences::SetString(UnansweredKey, Join(uploads, " "));
    // Saved at once because the caller sends the upload next; a note lost in a crash would make
    // the device's own copy look foreign.
    Preferences::SaveAtOnce();
}

bool DataVersionController::IsUnanswered(const std::string& fingerprint) const {
    return std::ranges::count(UnansweredUploads(), fingerprint) > 0;
}

// The key's presence is the whole test, which is why it is deleted rather than emptied once an
// answer comes.
bool DataVersionController::IsUploadUnanswered() const { return Preferences::HasKey(UnansweredKey); }

bool DataVersionController::HasNeverSent() const {
    // The version alone isn't enough: a first upload whose answer was lost leaves it at
    // NeverUploaded, although the cloud may hold that state.
    return Preferences::GetInt(CloudVersionKey) <= NeverUploaded && !IsUploadUnanswered();
}

void DataVersionController::NoteNewerCopy() {
    // Stored rather than held in memory, so the open question outlasts a restart. It stays until a
    // version is stored or Oblivion removes it.
    Preferences::SetInt(NewerCopyKey, 1);
    Preferences::Save();
}

bool DataVersionController::HasNewerCopy() const { return Preferences::HasKey(NewerCopyKey); }

} // namespace Tallow
