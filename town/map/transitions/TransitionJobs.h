#pragma once
#include "town/map/transitions/LevelUpObjects.h"

namespace Tallow {

/// Takes old pieces away and brings new ones, by driving "_Transition" of its own copies of their materials.
/// However it ends, every old piece is hidden and every new one shown in its own material. Pieces may be
/// destroyed meanwhile.
class BaseShaderTransitionJob {
public:
    /// The new pieces begin when the old ones have this share of their time behind them.
    static constexpr float NewObjectsStart = 0.2f;

    virtual ~BaseShaderTransitionJob() { Finish(); }
    void AddObject(IShaderLevelUpObject& object, bool isNew);
    Task<> StartAsync();

protected:
    struct Side {
        LevelUpObjects Objects;
        std::map<std::shared_ptr<Material>, std::shared_ptr<Material>> Copies;

        void SetTransition(float value) const;
    };

    /// The piece wears its transition material, and is the next of its side.
    virtual void PrepareObject(IShaderLevelUpObject& object, PropertyBlock& block, bool isNew) {}
    /// Shows how things stand so long after the start; false once all is over.
    virtual bool Show(float time) = 0;

    Side _old, _new;

private:
    void Finish();
};

/// One piece after another shrinks away or pops up.
class BouncingShaderTransitionJob : public BaseShaderTransitionJob {
public:
    static constexpr float ItemLength = 0.4f, ItemDelay = 0.04f; // seconds of a piece, and until the next

    float NewObjectsDelay() const { return TotalLength(_old) * NewObjectsStart; }
    float NewObjectsTotalLength() const { return TotalLength(_new); }

private:
    static float TotalLength(const Side& side);
    void PrepareObject(IShaderLevelUpObject& object, PropertyBlock& block, bool isNew) override;
    bool Show(float time) override;

    size_t _hidden = 0, _started = 0, _settled = 0; // counts of old pieces, and twice of new ones
};

/// All old pieces fade out, from 1 to 0, while the new ones fade in.
class BlendShaderTransitionJob : public BaseShaderTransitionJob {
public:
    void SetTimings(float delay, float length) { _delay = delay, _length = length; }

private:
    bool Show(float time) override;

    float _delay = 0, _length = 0;
};

} // namespace Tallow
