/*
 * Holds the sandbox's state in memory and mirrors it in one JSON file. The constructor locks the
 * folder before it reads, so two processes never work from the same file. Save compares the state
 * with the value last written, and either replaces the file or puts the memory back.
 */
#include "sandbox/State.h"

#include <fcntl.h>
#include <iostream>
#include <sys/file.h>

namespace Sandbox {

void Profile::TakeCopy(json::value newCopy, Time now) {
    constexpr int FirstVersion = 2; // to the game, 1 means "never uploaded"
    copy = std::move(newCopy);
    // A new profile goes from 0 to 2, as max(0 + 1, 2), and its next copy gets 3.
    version = std::max(version + 1, FirstVersion);
    updatedAt = now;
}

const json::value* Profile::FindInCopy(const std::string& path) const {
    json::error_code missing;
    return copy.find_pointer("/userData/" + path, missing);
}

StateFile::StateFile(fs::path folder) : _folder(std::move(folder)) {
    fs::create_directories(_folder / "packs");
    Lock();
    Load();
    _saved = value_from(_state);
}

void StateFile::Lock() {
    // The lock lives as long as this descriptor, so closing it here would free the folder at once.
    int folder = open(_folder.c_str(), O_RDONLY | O_CLOEXEC); // open until the process ends
    if (flock(folder, LOCK_EX | LOCK_NB) != 0)
        throw std::runtime_error("another sandbox is using " + _folder.string());
}

void StateFile::Load() {
    fs::path file = _folder / "state.json";
    if (!fs::exists(file)) return;
    try {
        // A failed conversion throws before the assignment, so the state keeps its defaults.
        _state = json::value_to<State>(ReadJsonFile(file));
    } catch (const std::exception&) {
        fs::path aside;
        for (int count = 1; aside.empty() || fs::exists(aside); ++count)
            aside = _folder / ("state.damaged" + std::to_string(count) + ".json");
        fs::rename(file, aside);
        std::cerr << "The sandbox's state was damaged; it is kept as " << aside.string() << "\n";
    }
}

void StateFile::Save() {
    json::value current = value_from(_state);
    if (current == _saved) return;
    try {
        ReplaceFile(_folder / "state.json", json::serialize(current));
    } catch (...) {
        _state = json::value_to<State>(_saved);
        throw;
    }
    _saved = std::move(current);
}

} // namespace Sandbox
