/*
 * Runs a transition frame by frame: AddObject dresses a piece and queues it on its side,
 * StartAsync calls Show with the time passed until it returns false, and Finish leaves every
 * surviving piece in its final state. The bouncing job gives each piece its own start time, while
 * the blending job moves a whole side at once. Pieces must all be added before the start, because
 * delays and lengths follow from their number.
 */
#include "town/map/transitions/TransitionJobs.h"

#include "platform/core/Clock.h"

namespace Tallow {

void BaseShaderTransitionJob::Side::SetTransition(float value) const {
    static const PropertyName transition("_Transition");
    for (const auto& [source, copy] : Copies) copy->SetFloat(transition, value);
}

void BaseShaderTransitionJob::AddObject(IShaderLevelUpObject& object, bool isNew) {
    object.Init();
    Side& side = isNew ? _new : _old;
    const auto& source = isNew ? *object.NewTransitionMaterial : *object.OldTransitionMaterial;
    auto& copy = side.Copies[source];
    // Pieces with the same source share one copy per side, so a single _Transition value drives
    // them all and the source itself stays untouched. What differs between them goes into their
    // property blocks.
    if (!copy) copy = source->Clone();
    // Must come before the push, since the bouncing job takes the current size of the list as the
    // index of this piece.
    PrepareObject(object, object.Wear(copy), isNew);
    side.Objects.push_back(&object);
}

Task<> BaseShaderTransitionJob::StartAsync() {
    for (float time = 0; Show(time); time += Clock::DeltaTime()) co_await NextFrame();
    Finish();
}

void BaseShaderTransitionJob::Finish() {
    // Emptying each list as it is walked makes a second call, from the destructor after a normal
    // end, do nothing.
    for (Side* side : {&_old, &_new})
        for (const auto& object : std::exchange(side->Objects, {})) {
            if (!object) continue;
            object->ResetMaterial();
            object->SetActive(side == &_new);
        }
}

float BouncingShaderTransitionJob::TotalLength(const Side& side) {
    // The last piece starts after all the delays before it and then needs its full time: 11 pieces
    // take 0.04 * 10 + 0.4 = 0.8 seconds.
    return side.Objects.empty() ? 0 : ItemDelay * float(side.Objects.size() - 1) + ItemLength;
}

void BouncingShaderTransitionJob::PrepareObject(IShaderLevelUpObject& object, PropertyBlock& block,
                                                bool isNew) {
    const Rect bounds = object.Bounds();
    // The middle of the lower edge, relative to the object's position.
    const glm::vec2 foot = glm::vec2(bounds.Center().x, bounds.y) - glm::vec2(object.Object().Position());
    block.SetFloat("_StartTransition", ItemDelay * float((isNew ? _new : _old).Objects.size()));
    block.SetFloat("_TransitionLength", ItemLength);
    block.SetFloat("_HalfTextureHeight", bounds.height / 2);
    block.SetVector("_Foot", {foot, 0, 0});
    // A new piece stays hidden until its turn, when Show turns it on.
    if (isNew) object.SetActive(false);
}

bool BouncingShaderTransitionJob::Show(float time) {
    // Does something to each piece whose turn has come since the last frame, however long that was.
    auto catchUp = [](const Side& side, size_t& done, float since, auto action) {
        for (; done < side.Objects.size() && ItemDelay * float(done) <= since; ++done)
            if (side.Objects[done]) action(*side.Objects[done]);
    };
    // Negative until the delay is over, which keeps the first new piece from starting.
    const float newTime = time - NewObjectsDelay();
    _old.SetTransition(time);
    _new.SetTransition(newTime);
    // A piece is done 0.4 seconds after its start, so the third old one, which starts at 0.08, is
    // hidden at 0.48.
    catchUp(_old, _hidden, time - ItemLength, [](auto& object) { object.SetActive(false); });
    catchUp(_new, _started, newTime, [](auto& object) { object.SetActive(true); });
    catchUp(_new, _settled, newTime - ItemLength, [](auto& object) { object.ResetMaterial(); });
    return _hidden < _old.Objects.size() || _settled < _new.Objects.size();
}

bool BlendShaderTransitionJob::Show(float time) {
    if (_length <= 0) return false;
    // With a delay of 0.16 and a length of 0.8, the old side fades from 0.16 to 0.96 seconds and
    // the new one from 0.32 to 1.12, where the job ends. The clamps hold both still outside those
    // times.
    const float share = (time - _delay) / _length;
    _old.SetTransition(std::clamp(1 - share, 0.f, 1.f));
    _new.SetTransition(std::clamp(share - NewObjectsStart, 0.f, 1.f));
    return share < 1 + NewObjectsStart;
}

} // namespace Tallow
