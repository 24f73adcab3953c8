#pragma once

namespace Tallow {

/// Which version of the cloud copy the device's state was last uploaded as or adopted from. 0: there is no
/// player yet; 1: the server has never accepted him. Each change is saved at once.
class DataVersionController {
public:
    static constexpr int NeverUploaded = 1;

    int GetVersionFromPlatform() const;
    void SetVersion(int version);
    bool IsRegistration() const;
    /// A new player's state begins.
    void CreateData();
    void Oblivion();

    /// Before an upload leaves: from then on a cloud copy may be this device's own, though no answer says so.
    void NoteUpload(const std::string& fingerprint);
    /// Whether that state is one of those that left without an answer. Any of them may have arrived, the last
    /// one not always: a slow server takes an earlier one in the meantime.
    bool IsUnanswered(const std::string& fingerprint) const;
    /// Whether any is.
    bool IsUploadUnanswered() const;
    /// Whether no state of this player has ever left the device.
    bool HasNeverSent() const;

    /// The cloud has a newer copy, and the player must choose. The next change of version ends the question.
    void NoteNewerCopy();
    bool HasNewerCopy() const;
};

} // namespace Tallow
