#pragma once
#include "framework/container/Dependency.h"
#include "framework/queues/BaseQueueRunner.h"
#include "town/dialogues/ShowDialogueCommand.h"
#include "town/map/camera/CameraMovementController.h"

namespace Tallow {

/// A dialogue as the step of a queue. A pause hides it; afterwards it is shown again from its start.
class ShowDialogueExecutable : public IQueueExecutableWithData<DialogueData> {
public:
    void SetData(DialogueData data) override { _data = std::move(data); }
    SortableQueueLayers SortingLayer() const override { return _sortingLayer; }
    void SetSortingLayer(SortableQueueLayers layer) { _sortingLayer = layer; }

    void Execute(QueueCallback callback) override;
    void OnPause() override { OnStop(); }
    bool OnContinue(QueueCallback callback) override;
    void OnStop() override;
    void OnDispose() override { _waiting.Clear(); }

private:
    DialogueData _data;
    SortableQueueLayers _sortingLayer = IQueueExecutable::SortingLayer();
    TaskScope _waiting;
};

/// Lets a character say several lines at one place. Users make one themselves; what it starts doesn't need it
/// any more.
class ShowDialogueQueueCommand : public IDependent {
public:
    using Lines = std::vector<DialogueData>;
    using Runner = std::shared_ptr<BaseQueueRunner>;

    ShowDialogueQueueCommand();

    /// Not yet started.
    static Runner GetQueueRunner(glm::vec2 position, Lines lines, std::function<void()> callback = {});
    /// It runs for as long as it is held.
    [[nodiscard]] static Runner ShowDialogueQueue(glm::vec2 position, Lines lines,
                                                  std::function<void()> callback = {});
    /// The token stops it, and hides the line that is shown.
    static Task<> ShowDialogueQueueAwaitable(glm::vec2 position, Lines lines, std::stop_token token = {});
    /// Brings the camera there first.
    Task<> FocusAndShowDialogueQueueAwaitable(glm::vec2 position, Lines lines);
    /// The callback comes after the sum of the lines' times, however far the queue is.
    void FocusAndShowDialogueQueueAsync(glm::vec2 position, Lines lines, Delegate<void()> callback);

private:
    Dependency<CameraMovementController> TownCamera{this};
};

} // namespace Tallow
