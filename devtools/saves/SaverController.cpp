/*
 * Collects the saves of a frame by key and writes them together at its end, or when the controller
 * is destroyed. Add keeps the latest text of a key and starts one Flush, whose SaveAll hands the
 * texts to the configuration saver. BinarySaver enciphers them and picks the writer for files or
 * for preferences.
 */
#include "devtools/saves/SaverController.h"

#include "data/config/Cipher.h"
#include "devtools/saves/Encrypter.h"
#include "framework/container/DIContainerShell.h"
#include "platform/core/QLog/LogManager.h"
#include "platform/core/Waits.h"

namespace Tallow {

void BinarySaver::Save(const std::string& key, const std::string& json, bool global) {
    // The writers encipher once more, so Load has to undo this layer after the writer has undone
    // its own.
    Writer(global).WriteSave(key, Encrypter::Encrypt(Base64::Encode(json)).value_or(""));
}

std::optional<std::string> BinarySaver::Load(const std::string& key, bool global) {
    const auto stored = Writer(global).LoadSave(key);
    if (!stored) return {};
    const auto text = Encrypter::Decrypt(*stored);
    if (!text) throw FormatError("Can't decipher what is stored as " + key);
    return Base64::Decode(*text);
}

void SaverController::Add(const std::string& key, SaveModel model) {
    DIContainerShell::BuildUp(*this);
    _saves[key] = std::move(model);
    if (!std::exchange(_isFlushing, true)) AppScope().Run(Flush());
}

Task<> SaverController::Flush() {
    co_await EndOfFrame();
    SaveAll();
}

void SaverController::SaveAll() {
    // Reset before the writing, with the map emptied in the same go, so that a save made meanwhile
    // starts a flush of its own.
    _isFlushing = false;
    for (const auto& [key, save] : std::exchange(_saves, {}))
        Guarded("Saving " + key, [&] { ConfigurationSaver->Save(key, save.Data, save.Global); });
}

void SaverController::Clear(const std::string& key, bool global) {
    // A flush that was started isn't called off; it writes what is added after this, if anything.
    _saves.clear();
    ConfigurationSaver->Clear(key, global);
}

void SaverController::LogDamage(const std::string& key, const Exception& error) {
    Log().Error("Serialization exception while loading data with key: " + key +
                ". Returning default value.\n" + error.Message());
}

} // namespace Tallow
