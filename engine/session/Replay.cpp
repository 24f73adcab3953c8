/*
 * Turns a recorded log into a Player. Moves, chips and bonuses are copied as they are, while the
 * recorded random decisions become policies that hand out the stored values in order. The player
 * holds its own copies, so the log needn't outlive it.
 */
#include "engine/session/Replay.h"

namespace Tallow::QuillEngine {

namespace {

/// Has the policy answer with the recorded values in turn, whatever it is asked.
template <class Answer, class Policy, class Value>
void Repeat(Policy& policy, const std::vector<Value>& values) {
    // Without a record the policy stays unset, and the remainder below is never taken by 0.
    if (values.empty()) return;
    // The values begin again at the end: with three of them the fourth question gets 3 % 3 = 0,
    // the first value.
    policy = [values, next = size_t(0)](auto&&...) mutable { return Answer(values[next++ % values.size()]); };
}

} // namespace

std::shared_ptr<Player> CreateReplay(const GameSessionLogger& log) {
    auto player = std::make_shared<Player>();
    player->IsAutomatic = true;
    player->Seed = log.Seed;
    player->Slots = log.StartedColors;
    player->Moves = log.Moves;
    player->Cheats = log.Cheats;
    player->Bonuses = log.Bonuses;
    player->BonusesOnStart = log.BonusesOnStart;
    player->BonusesPurchase = log.BonusesPurchase;
    player->MixingData = log.MixingData;

    Repeat<SlotColor>(player->ColorPolicy, log.GeneratedColors);
    Repeat<bool>(player->TrashPolicy, log.TrashProbability);
    Repeat<bool>(player->TrashVariationPolicy, log.TrashVariationProbability);
    Repeat<bool>(player->IcePolicy, log.IceProbability);
    Repeat<DiagonalDirection>(player->DiagonalPolicy, log.DiagonalDirections);
    Repeat<int>(player->PigAppearPolicy, log.PigAppearIds);
    Repeat<int>(player->AdvantagePolicy, log.AdvantageTargetIds);
    Repeat<int>(player->WaterGeneratePolice, log.WaterGenerateIds);
    Repeat<Index2D>(player->CookiePolicy, log.Cookies);
    // "No colour" is an answer too, so this record doesn't begin again.
    player->RainbowColorPolicy = [colors = log.RainbowColors, next = size_t(0)](Contexts&) mutable {
        // With two entries, the third question and later ones get no colour.
        return next < colors.size() ? colors[next++] : std::nullopt;
    };
    return player;
}

} // namespace Tallow::QuillEngine
