/*
 * Input for window models; PurchaseMovesModelData is empty because PurchaseMovesWindowModel takes
 * its data from dependencies.
 */
#pragma once

namespace Tallow {

struct ExitWindowModelData {
    bool IsMovesSpent = false;
};

struct PurchaseMovesModelData {};

} // namespace Tallow
