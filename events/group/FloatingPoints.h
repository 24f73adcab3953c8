#pragma once
#include "economy/icons/CountableMapItem.h"
#include "match3/session/EventPictures.h"
#include "platform/interface/Image.h"

namespace Tallow {

/// A level's points on their way into a competition's icon.
class FloatingPoints : public CountableMapItem {
public:
    /// Ends when they have arrived, or at a tap, and are gone.
    Task<> Show();
    /// Called by their clips. Blasts chime like medals.
    void PlayAddMedalSound();

protected:
    Field<Handle<Image>> image{this, "Image"};

private:
    Field<float> removeTime{this, "RemoveTime"};
};

class AddBoosterMap : public FloatingPoints {
public:
    void SetCountAndChip(int count, std::optional<SlotType> chip);
};

class AddMedalMap : public FloatingPoints {
public:
    /// `attempt`: the tries that were lost before the win; -1 for many.
    void SetCountAndMedal(int count, int attempt);
};

} // namespace Tallow
