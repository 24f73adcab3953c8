#pragma once
#include "ui/windows/BaseWindowView.h"
#include "ui/windows/WindowViewsContainer.h"

namespace Tallow {

/// What all models do with their view. They share it: it serves the one that showed it last.
class WindowModelBase : public IWindowModel, public IDependent {
public:
    bool IsFocused() const final { return _isFocused; }
    Tallow::ExitType ExitType() const final;
    /// It still fetches what it will show.
    bool IsPreparing() const { return _isPreparing; }

    /// Fills in the dependencies. A model then makes its `viewData`.
    void Init() override;
    void Show() override;
    void OnFocus(bool value) override;
    void Hide() override;
    void Dispose() override;

protected:
    explicit WindowModelBase(const char* templatePath) : _templatePath(templatePath) {}

    /// In place of the base's `Show`, for a window that has to fetch something first. If that takes a while,
    /// a spinner turns on the shade; if it fails, the window closes.
    void ShowAfter(Task<> preparation);
    /// Closes this window wherever it lies; does nothing once it has left.
    void Close() { _closeCommand->Execute(*this); }
    /// What runs in here ends when the window is hidden.
    TaskScope& Tasks() { return _tasks; }

    /// Takes the view, and gives it what it is to show.
    virtual void Fill(BaseWindowView& view) = 0;

private:
    void ShowView();
    bool HasView() const { return _view && _view->Model() == this; }
    Task<> Prepare(Task<> preparation);

    Dependency<WindowViewsContainer> _views{this};
    Dependency<ICloseWindowCommand> _closeCommand{this};
    const char* _templatePath;
    Handle<BaseWindowView> _view;
    Tallow::ExitType _exitType = Tallow::ExitType::Normally; // as it was when it was hidden
    bool _isFocused = false;
    bool _isPreparing = false;
    TaskScope _tasks;
};

/// A window whose view needs no data. The view names its template in `TemplatePath`.
template <class TView>
class BaseWindowModel : public WindowModelBase {
public:
    using View = TView;

protected:
    BaseWindowModel() : WindowModelBase(TView::TemplatePath) {}
    void Fill(BaseWindowView& view) override { windowView = &dynamic_cast<TView&>(view); }

    /// None until it is shown.
    Handle<TView> windowView;
};

/// A window that is opened without data, and makes that of its view itself.
template <class TView, class TViewData = typename TView::ViewData>
class BaseWindowModelWithoutData : public BaseWindowModel<TView> {
protected:
    void Fill(BaseWindowView& view) override {
        BaseWindowModel<TView>::Fill(view);
        this->windowView->SetData(viewData);
    }

    TViewData viewData{};
};

/// A window that is opened with data.
template <class TModelData, class TView, class TViewData = typename TView::ViewData>
class BaseWindowModelWithData : public BaseWindowModelWithoutData<TView, TViewData>,
                                public IWindowModelWithData<TModelData> {
public:
    void SetData(TModelData data) final { modelData = std::move(data); }
    bool IsBuildMode() const final {
        if constexpr (requires { modelData.BuildMode; }) return modelData.BuildMode;
        return false;
    }

protected:
    TModelData modelData{};
};

} // namespace Tallow
