#pragma once
#include "data/config/settings/LoaderWithBannerModelData.h"
#include "data/town/BuildingsContainer.h"
#include "framework/events/EventsBus.h"
#include "framework/scenes/SceneLoader.h"
#include "ui/loading/LoadingScreenViews.h"

namespace Tallow {

/// A loading screen for one load, as its caller holds it. It tells everyone before it shows and after it has
/// gone: that is when the new scene starts.
class ILoadingScreenModel {
public:
    virtual ~ILoadingScreenModel() = default;
    /// A view of another kind is an error.
    virtual void LinkView(ILoadingScreenView& view) = 0;
    virtual Task<> ShowAwaitable() = 0;
    virtual Task<> HideAwaitable() = 0;
};

template <class TData>
class ILoadingScreenModelWithData : public ILoadingScreenModel {
public:
    virtual void SetData(TData data) = 0;
};

template <class TView, class TModel = ILoadingScreenModel>
class BaseLoadingScreeModel : public TModel {
public:
    void LinkView(ILoadingScreenView& linked) override { view = &dynamic_cast<TView&>(linked); }
    Task<> ShowAwaitable() override {
        EventsBus::Publish(LoadingScreenEvent{true});
        co_await view->ShowAwaitable();
    }
    Task<> HideAwaitable() override {
        co_await view->HideAwaitable();
        EventsBus::Publish(LoadingScreenEvent{false});
    }

protected:
    Handle<TView> view;
};

class BlackLoadingScreenModel : public BaseLoadingScreeModel<BlackLoadingScreenView> {};

class LoadingScreenModelWithText
    : public BaseLoadingScreeModel<LoadingScreenViewWithText, ILoadingScreenModelWithData<std::string>> {
public:
    void SetData(std::string key) override;
};

class LoadingScreenModelWithProgress
    : public BaseLoadingScreeModel<LoadingScreenViewWithProgress, ILoadingScreenModelWithData<float>> {
public:
    void SetData(float progress) override { view->SetData(progress); }
};

class LoadingScreenModelWithBanner
    : public BaseLoadingScreeModel<LoadingScreenViewWithBanner, ILoadingScreenModelWithData<BuildingType>>,
      public IDependent {
public:
    /// The kitchen always shows a banner of its own, any other building every second time.
    void SetData(BuildingType building) override;

private:
    Dependency<LoaderWithBannerModelData> Banners{this};
    Dependency<BuildingsContainer> Buildings{this};
};

} // namespace Tallow
