/*
 * Picks an effect name by building type and plays it through the audio executer. PlayForWorker
 * only chooses the building and leaves the sound to PlayBackground.
 */
#include "town/map/buildings/BuildingSoundPlayer.h"

namespace Tallow {

Task<> BuildingSoundPlayer::PlayUpgradeAppear() {
    return Audio->ExecuteAwaitable<PlayEffectCommand>("building_upgrade_appear");
}

void BuildingSoundPlayer::PlayBackground(BuildingType type) {
    using enum BuildingType;
    static const OrderedMap<BuildingType, std::string> sounds{
        {Home, "house"},     {Gardenbed, "garden"},  {Well, "well"},       {PoultryYard, "hen"},
        {Barn, "barn"},      {Livestock, "pig"},     {Hay, "hay"},         {Mill, "mill"},
        {Silo, "barn"},      {Fruitgarden, "apple"}, {Fruitstock, "pack"}, {Apiary, "bees"},
        {HoneyShop, "honey"}};
    // A type without an entry stays silent. Silo shares the barn's sound and plays
    // "Buildings/barn_snd".
    if (auto* sound = sounds.TryGet(type)) Audio->Execute<PlayEffectCommand>("Buildings/" + *sound + "_snd");
}

void BuildingSoundPlayer::PlayMain(BuildingType type) {
    if (type == BuildingType::Gardenbed) Audio->Execute<PlayEffectCommand>("water_carrier_start_working");
}

void BuildingSoundPlayer::PlayForWorker(const WorkerInfo& worker) {
    using enum BuildingType;
    static const OrderedMap<BuildingType, BuildingType> neighbours{
        {Gardenbed, Well}, {PoultryYard, Barn}, {Mill, Barn}, {Livestock, Hay}};
    const BuildingType own = worker.ForBuilding;
    // A support worker for the Mill sounds like the Barn, any other worker there like the Mill
    // itself. A support worker whose building has no neighbour listed falls back to that building.
    PlayBackground(worker.WorkerType == WorkerType::Support ? neighbours.ValueOr(own, own) : own);
}

} // namespace Tallow
