#pragma once
#include "match3/works/IFieldWork.h"

/// Flowerbeds, lianas and honey. Their works only tell the views, which play on by themselves.
namespace Tallow {

/// A flowerbed grows.
class FlowerbedStepWork : public BaseFieldWork {
public:
    FlowerbedStepWork(IGameWorkedGameFieldView& field, const QuillEngine::FlowerbedStepCommand& command)
        : BaseFieldWork(field), _index(command.Index), _step(command.CurrentStep) {}
    void Start() override;

private:
    Index2D _index;
    int _step;
};

/// A flowerbed gives its rose.
class FlowerbedActivateWork : public BaseFieldWork {
public:
    FlowerbedActivateWork(IGameWorkedGameFieldView& field,
                          const QuillEngine::FlowerbedActivateCommand& command)
        : BaseFieldWork(field), _index(command.Index) {}
    void Start() override;

private:
    Index2D _index;
};

/// Open lianas close, closed ones open.
class LianaActivateWork : public BaseFieldWork {
public:
    LianaActivateWork(IGameWorkedGameFieldView& field, const QuillEngine::LianaSwitchStateCommand& command)
        : BaseFieldWork(field), _indexes(command.Indexes) {}
    void Start() override;

private:
    std::vector<Index2D> _indexes;
};

/// Each comb of the level gets the picture of its size.
class AddHoneyWork : public BaseFieldWork {
public:
    AddHoneyWork(IGameWorkedGameFieldView& field, const QuillEngine::AddHoneyCommand& command)
        : BaseFieldWork(field), _combs(command.Indexes) {}
    void Start() override;

private:
    std::vector<std::vector<Index2D>> _combs;
};

/// A comb that is free of wax flies to its goal.
class RemoveHoneyWork : public BaseFieldWork {
public:
    RemoveHoneyWork(IGameWorkedGameFieldView& field, const QuillEngine::RemovedHoneyCommand& command)
        : BaseFieldWork(field), _layers(command.Indexes) {}
    void Start() override;

private:
    std::vector<QuillEngine::RemovedIndex> _layers;
};

} // namespace Tallow
