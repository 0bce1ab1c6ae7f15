using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Interface.Tutorials.Targets;

/// <summary>Holds back what a real button does, until the tutorial lets it happen.</summary>
public sealed class TutorialButtonClickInterceptorComponent : TutorialComponentBase
{
    private readonly TaskCompletionSource<bool> _click = new();
    private Button? _intercepted;
    private bool _isClickActivated = true;

    /// <summary>Ends with the first tap, also for who asks later.</summary>
    public Task<bool> AwaitClick()
    {
        ActivateClick();
        return _click.Task;
    }

    /// <summary>Goes on as if the button had been clicked.</summary>
    public void CountAsClicked() => _click.TrySetResult(true);

    public void ActivateClick() => SetClick(RequiredButton(), true);

    public void DisableClick() => SetClick(RequiredButton(), false);

    /// <summary>Lets the button do its own work once, and gives it back to the player.</summary>
    public void ExecuteTutorialButtonEvent()
    {
        if (RequiredButton() is not { } button || !_isClickActivated)
            return;
        Release();
        button.Click();
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        if (ResolvedTarget() is not { WithButtonLogic: true } || RequiredButton() is not { } button)
            return;
        (_intercepted, button.HoldsClicksBack) = (button, true);
        button.ClickedAnyway += OnClick;
    }

    protected override void OnDestroy() => Release();

    private void SetClick(Button? button, bool isActivated)
    {
        if (button != null)
            button.Interactable = _isClickActivated = isActivated;
    }

    private void OnClick()
    {
        if (_intercepted is { IsInteractable: false })
            CoreLogger.LogError($"TutorialButton is not active or not interactable on TutorialObject with ID: {TutorialObjectId}", "Tutorial");
        _click.TrySetResult(true);
    }

    private void Release()
    {
        if (_intercepted is not { } button)
            return;
        button.ClickedAnyway -= OnClick;
        (_intercepted, button.HoldsClicksBack) = (null, false);
    }
}

/// <summary>Shows and hides a real button.</summary>
public sealed class TutorialButtonEnableComponent : TutorialComponentBase
{
    public void Enable() => RequiredButton()?.Active = true;

    public void Disable() => RequiredButton()?.Active = false;

    protected override void OnCreate()
    {
        base.OnCreate();
        if (ResolvedTarget() is { WithButtonLogic: true })
            RequiredButton();
    }
}
