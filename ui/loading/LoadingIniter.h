#pragma once
#include "ui/loading/SceneChange.h"

namespace Tallow {

/// The logic of the empty scene between two big ones, which so are never in memory together: it puts up a
/// screen, unloads the scene that is left and loads the target.
template <class TModel, class TView, class TData>
class LoadingIniter : public ISceneIniter {
public:
    LoadingIniter(SceneChange& change, TData data) : _change(change), _data(std::move(data)) {}

    /// The whole way. It is the change that awaits it: the initer's host ends with the scene that is left.
    static Task<> Pass(SceneChange& change, TData data) {
        const auto initer = std::make_shared<LoadingIniter>(change, std::move(data));
        co_await change.LoadBeside(SceneType::Loading, initer);
        co_await initer->_covering;
        co_await change.UnloadPrevious();
        co_await change.LoadTarget();
    }

    void OnAwake() override { _covering = Cover(); }
    void OnStart() override {}
    void OnUpdate() override {}
    void OnDestroy() override {}
    void OnApplicationFocus(bool) override {}
    BaseController* Controller() override { return nullptr; }

private:
    Task<> Cover() { co_await _change.Cover(_change.Screens->template BuildWithData<TModel, TView>(_data)); }

    SceneChange& _change;
    TData _data;
    Task<> _covering;
};

} // namespace Tallow
