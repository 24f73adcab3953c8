/*
 * Decides which new chips come into the level and where chance comes from. InstallDefaultPolicies
 * sets up the seeded numbers and fills the policies not given; Generators::Generate then tries the
 * kinds an entry allows, and each kind asks its policy or a random source and creates a chip or
 * returns null. Ordinary and iced chips get their colour through ColorPolicy, which falls back on
 * the level's weights. Most draws are logged, so policies must be installed before the first chip
 * is made.
 */
#include "engine/rules/Generation.h"

#include "engine/factories/SlotFactory.h"
#include "engine/rules/Cells.h"
#include "engine/rules/Features.h"
#include "engine/rules/Slots.h"
#include "platform/core/QLog/LogManager.h"

#include <numeric>

namespace Tallow::QuillEngine {

std::optional<SlotColor> GetRandomColor(Random& random, std::span<const int> colours,
                                        std::span<const int> weights) {
    if (weights.empty()) {
        if (colours.empty()) return {};
        return SlotColor(colours[size_t(random.Next(int(colours.size())))]);
    }
    if (weights.size() < colours.size()) return {};
    // Surplus weights are cut off so that the total covers only colours that exist; too few
    // weights give no colour at all.
    weights = weights.first(colours.size());
    int total = std::accumulate(weights.begin(), weights.end(), 0);
    // Without a positive total the walk below would have no weight to stop at.
    if (total <= 0) return {};
    int drawn = random.Next(total);
    // Weights 10, 20 and 30 make a total of 60. A draw of 35 passes the first, leaving 25, and the
    // second, leaving 5, which is below 30: the third colour is taken.
    size_t i = 0;
    while (drawn >= weights[i]) drawn -= weights[i++];
    return SlotColor(colours[i]);
}

std::optional<SlotColor> GetRainbowColor(const Services& services) {
    // Counts only chips that a rainbow can destroy and whose cell doesn't disable them, and takes
    // the first colour of the result; without such chips there is none.
    auto colors = GetFieldColorsCount(services, [](const SlotEntity& chip, const CellEntity& cell) {
        return chip.isDestroyByRainbow() && !IsSlotDisabled(cell);
    });
    return colors.empty() ? std::nullopt : std::optional(colors.front().first);
}

namespace {
/// By the level's weights, unless the generation favours a colour in this column.
std::optional<SlotColor> GetLevelColor(Services& services, int column) {
    auto& level = services.config.Metadata;
    auto& cheat = services.generatorCheat;
    auto& random = services.random.Recorded;
    if (!cheat.IsActive() || !cheat.IsValid(column))
        return GetRandomColor(random, level.Colours, level.ColoursWeight);
    cheat.Apply();
    std::vector<int> weights;
    // With four colours and a MinWeight of 20 the favoured one gets 100 of 160, or 62.5 percent.
    // If it isn't among the level's colours, all weigh the same.
    for (int color : level.Colours)
        weights.push_back(SlotColor(color) == cheat.Color ? 100 : cheat.MinWeight);
    return GetRandomColor(random, level.Colours, weights);
}
} // namespace

void InstallDefaultPolicies(Services& services) {
    auto& random = services.random.Recorded;
    // The seed is logged whether the player gave it or it was drawn, and Seeded starts from it, so
    // the same seed gives the same row of numbers.
    services.log.Seed =
        services.player && services.player->Seed ? *services.player->Seed : random.Next(1'000'000'000);
    services.random.Seeded = Random(std::uint64_t(services.log.Seed));

    auto fill = [](auto& policy, auto own) {
        if (!policy) policy = own;
    };
    // The policies keep references to random and services, so both must live as long as the
    // policies are used.
    auto chance = [&random](float percent) { return random.NextDouble() < percent / 100; };
    auto position = [&random](int from, int end) { return random.Next(from, end); };
    auto& policies = services.policies;
    // Wraps a given policy instead of leaving it alone: when that one returns no colour for a
    // column, the level's own choice steps in.
    policies.ColorPolicy = [&services, given = policies.ColorPolicy](int column) {
        auto color = given ? given(column) : std::nullopt;
        return color ? color : GetLevelColor(services, column);
    };
    fill(policies.TrashPolicy, chance);
    fill(policies.TrashVariationPolicy, chance);
    fill(policies.IcePolicy, chance);
    fill(policies.DiagonalPolicy, [&random] { return DiagonalDirection(random.Next(2)); });
    fill(policies.RainbowColorPolicy, [&services](Contexts&) { return GetRainbowColor(services); });
    fill(policies.PigAppearPolicy, position);
    fill(policies.AdvantagePolicy, position);
    fill(policies.WaterGeneratePolice, position);
    fill(policies.CookiePolicy,
         [&services](Contexts&, auto& test) { return GetFirstAvailableIndex(services, test); });
}

void Generators::Initialize() {
    for (auto* cell : _services.cells)
        if (cell->isEntry() && cell->entryType() == EntryType::None)
            QLog::LoggerOf<"CompositeGenerator">().Error("Composite generator is empty!");
    auto goal = std::ranges::find_if(_services.goals, &GoalEntity::hasApplesGenerate);
    // Without such a goal _apples stays empty, and Apple then makes nothing.
    if (goal == _services.goals.end()) return;
    _apples = (*goal)->applesGenerate();
    _mostApples = (*goal)->maxItemsOnScreen();
}

SlotEntity* Generators::Generate(EntryType kinds, Index2D index) {
    static constexpr std::pair<EntryType, SlotEntity* (Generators::*)(Index2D, Chance)> All[] = {
        {EntryType::Apple, &Generators::Apple}, {EntryType::Egg, &Generators::Egg},
        {EntryType::Ice, &Generators::Ice},     {EntryType::Trash, &Generators::Trash},
        {EntryType::Slots, &Generators::Slot},
    };
    // The first round leaves each kind to its chance, in the order of the table. If an entry for
    // only ice and trash fails both, the second round grants the first kind whose probability is
    // above zero, so the place isn't left empty by bad luck.
    for (auto chance : {Chance::Asked, Chance::Granted})
        for (auto [kind, generate] : All)
            if (HasAll(kinds, kind))
                if (auto* chip = (this->*generate)(index, chance)) return chip;
    return nullptr;
}

bool Generators::Happens(Chance chance, int percent, const Policies::Probability& policy,
                         void (GameSessionLogger::*record)(int)) {
    // A granted chance neither asks the policy nor writes to the log, so the log holds only real
    // decisions.
    if (chance == Chance::Granted) return percent > 0;
    bool happens = policy(float(percent));
    (_services.log.*record)(happens);
    return happens;
}

SlotEntity* Generators::Slot(Index2D index, Chance) {
    auto color = _services.policies.ColorPolicy(index.x);
    if (!color) return nullptr;
    auto& chip = CreateSlot(_services.contexts.slot, SlotType::Ordinary, index);
    chip.AddSlotColor(*color);
    _services.log.AddGeneratedColor(int(*color));
    return &chip;
}

SlotEntity* Generators::Ice(Index2D index, Chance chance) {
    auto& game = _services.contexts.game;
    if (!game.hasIceGenerate()) return nullptr;
    auto& ice = game.iceGenerate();
    if (!Happens(chance, ice.Probability, _services.policies.IcePolicy,
                 &GameSessionLogger::AddIceProbability))
        return nullptr;
    // Ice lies on an ordinary chip, so without a colour there is no iced chip either.
    auto* chip = Slot(index, chance);
    if (chip) {
        chip->AddIce(ice.LayersCount);
        // The chip itself counts as one more layer: two layers of ice give Layer 3.
        chip->AddLayer(ice.LayersCount + 1);
    }
    return chip;
}

SlotEntity* Generators::Trash(Index2D index, Chance chance) {
    auto& game = _services.contexts.game;
    if (!game.hasTrashGenerate()) return nullptr;
    auto& trash = game.trashGenerate();
    auto& policies = _services.policies;
    if (!Happens(chance, trash.Data.Probability, policies.TrashPolicy,
                 &GameSessionLogger::AddTrashProbability))
        return nullptr;
    // The variation is asked even in the granted round, so its policy is called and logged there
    // too.
    const bool varied = trash.VariationData && Happens(Chance::Asked, trash.VariationData->Probability,
                                                       policies.TrashVariationPolicy,
                                                       &GameSessionLogger::AddTrashVariationProbability);
    auto& data = varied ? *trash.VariationData : trash.Data;
    return &CreateSlot(_services.contexts.slot, data.SlotId, index, data.LayersCount);
}

SlotEntity* Generators::Egg(Index2D index, Chance) {
    int moves = _services.contexts.game.moves();
    auto& due = _dueEggs.Entities();
    auto egg = std::find_if(due.rbegin(), due.rend(),
                            [=](auto* entity) { return entity->dropItemOnMove() >= moves; });
    if (egg == due.rend()) return nullptr;
    (*egg)->Destroy();
    return &CreateSlot(_services.contexts.slot, SlotType::Egg, index);
}

SlotEntity* Generators::Apple(Index2D index, Chance chance) {
    if (!_apples) return nullptr;
    auto isApple = [](auto* chip) { return chip->slotType() == SlotType::Apple; };
    // Apples on the board are counted before chance is drawn, so a full board uses up no number of
    // the seeded row.
    if (std::ranges::count_if(_services.chips, isApple) >= _mostApples) return nullptr;
    auto& apple = *_apples;
    // Granted counts as a draw of 0, which passes for any probability above zero and still fails
    // at zero.
    const double drawn = chance == Chance::Granted ? 0 : _services.random.Seeded.NextDouble() * 100;
    if (drawn >= apple.Probability) return nullptr;
    return &CreateSlot(_services.contexts.slot, apple.SlotId, index, apple.LayersCount);
}

} // namespace Tallow::QuillEngine
