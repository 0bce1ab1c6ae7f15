using Oravine.Game.Home.Currency;
using Oravine.Game.Interface.Screens.Sorting;

namespace Oravine.Game.Interface.Screens;

/// <summary>
/// A full screen of the game, on the topmost element of its template. It is built once, hidden when it closes and shown
/// again when it is opened the next time.
/// </summary>
public abstract class Screen : Component
{
    private Action? _waiting;

    /// <summary>Which parts of the shared currency panel show with this screen; none leaves the panel as it is.</summary>
    public CurrencyPanelVisibility? CurrencyPanelVisibility { get; init; }

    /// <summary>From the moment it opens to the moment it begins to close.</summary>
    public bool IsShown { get; private set; }

    /// <summary>As a page of the lobby: whether it is the chosen one. On its way in it already is, but out of sight at first.</summary>
    public bool IsPageSelected { get; internal set; }

    /// <summary>The element that makes the whole screen solid or faint, and open to taps or not.</summary>
    public Element CanvasGroup => (Element)Owner;

    public Canvas Canvas { get; private set; } = null!;

    /// <summary>None unless the catalogue names one.</summary>
    public ScreenFunction? ScreenFunction { get; internal set; }

    /// <summary>
    /// Whether closing calls the opener's <see cref="ScreenArguments.OnCompleteAction"/>. A screen whose flow outlasts it
    /// says no. Never call the action itself: <see cref="CompleteFlow"/> does, and only once.
    /// </summary>
    protected virtual bool CompletesOnClose => true;

    /// <summary>The seconds in which it fades when it closes.</summary>
    protected virtual float FadeAnimationCloseDuration => 0.2f;

    /// <summary>What the screen was last opened with.</summary>
    protected ScreenArguments? LastScreenArguments { get; private set; }

    /// <summary>The present entrance or exit. It runs unscaled: a paused game still opens and closes its screens.</summary>
    protected Sequence? Sequence { get; private set; }

    private static CurrencyVisualizerContainer? CurrencyPanel => UIContainer.Instance?.CurrencyVisualizerContainer;

    /// <summary>The id under which the screen is opened.</summary>
    public abstract string GetName();

    /// <summary>Called once, right after the screen was built: hides it.</summary>
    public virtual void OnLoad()
    {
        Canvas = Owner.GetOrAdd<Canvas>();
        (Canvas.Enabled, CanvasGroup.Alpha, CanvasGroup.CatchesTaps) = (false, 0, false);
    }

    public virtual void Activate(ScreenArguments? screenArguments)
    {
        BeginSequence();
        Appear(screenArguments);
        (CanvasGroup.CatchesTaps, CanvasGroup.Alpha) = (true, 1);
    }

    public virtual void Deactivate(CloseScreenArguments closeScreenArguments) => DeactivateSequence(closeScreenArguments);

    /// <summary>Ends when the screen is gone.</summary>
    public virtual Task DeactivateAsync(CloseScreenArguments closeScreenArguments) => DeactivateSequence(closeScreenArguments).Finished();

    public virtual void DeactivateNow(CloseScreenArguments closeScreenArguments)
    {
        ResetScreen();
        CanvasGroup.Alpha = 0;
    }

    public virtual void Return(ScreenReturnArguments? screenReturnArguments) { }

    /// <summary>As a page of the lobby: the page was chosen.</summary>
    public virtual void OnPageSelected(string impressionSource) { }

    public virtual void OnPageDeselected() { }

    public virtual void OnPageMoveCompleted() { }

    public virtual void OnPageInvisible() { }

    public void SetCanvasAlphaZero()
    {
        if (CanvasGroup.Alpha == 0)
            return;
        CanvasGroup.Alpha = 0;
        OnCanvasAlphaIsZero();
    }

    public void SetCanvasAlphaOne()
    {
        if (CanvasGroup.Alpha == 1)
            return;
        CanvasGroup.Alpha = 1;
        OnCanvasAlphaIsOne();
    }

    /// <summary>Lets taps through to what lies behind.</summary>
    public void BlocksRaycasts() => CanvasGroup.CatchesTaps = false;

    /// <summary>The screen keeps its colours: buttons that can't be used for a moment must not flicker.</summary>
    public void SetInteractable(bool value) => CanvasGroup.CatchesTaps = value;

    internal void TellClosed()
    {
        if (CompletesOnClose)
            CompleteFlow();
    }

    /// <summary>Tells those who opened the screen that it is done, unless they know. They may open it again at once.</summary>
    protected void CompleteFlow()
    {
        var waiting = _waiting;
        _waiting = null;
        waiting?.Invoke();
    }

    /// <summary>Gives the screen its place among the others; it stays hidden until it is activated.</summary>
    public void SetSortingOrder(int sortingOrder)
    {
        Canvas.OverrideSorting = true;
        if (!ApplyCustomSortOrder())
            (Canvas.Layer, Canvas.Order) = (SortingLayers.Screens, sortingOrder);
        Get<SortOrderGroup>()?.Initialize(Canvas.Order);
        CurrencyPanel?.MoveWith(this, Canvas.Order + 1);
        Canvas.Enabled = false;
    }

    /// <summary>For those who added sorted elements while the screen was open.</summary>
    public void UpdateAllSortOrderElements() => Get<SortOrderGroup>()?.UpdateAllSortOrderElements();

    /// <summary>Shows the currency panel as this screen wants it, just above the screen.</summary>
    public void SetCurrencyPanelVisibility()
    {
        if (CurrencyPanelVisibility is { } visibility)
            ShowCurrencyPanel(visibility);
    }

    /// <summary>Leaves the currency panel to the screens behind this one.</summary>
    public void RollBackCurrencyPanelVisibility() => CurrencyPanel?.Release(this);

    /// <summary>Lifts the currency panel above this screen, with the parts that it shows already.</summary>
    public void SetCurrencyPanelVisibilityDirectly()
    {
        if (CurrencyPanel is { } panel)
            ShowCurrencyPanel(panel.CurrencyPanelVisibility);
    }

    /// <summary>A screen that puts its canvas on a layer of its own does it here and returns true.</summary>
    protected virtual bool ApplyCustomSortOrder() => false;

    /// <summary>Called whichever way the screen closes, before it goes.</summary>
    protected virtual void OnClosing() { }

    protected virtual void OnCanvasAlphaIsZero() { }

    protected virtual void OnCanvasAlphaIsOne() { }

    /// <summary>What every way of opening has in common.</summary>
    protected void Appear(ScreenArguments? screenArguments)
    {
        IsShown = true;
        LastScreenArguments = screenArguments;
        _waiting += screenArguments?.OnCompleteAction;
        Canvas.Enabled = true;
        SetCurrencyPanelVisibility();
    }

    /// <summary>What every way of closing has in common: the running animation jumps to its end, and no tap reaches the screen any more.</summary>
    protected void ResetScreen()
    {
        if (IsShown)
            OnClosing();
        IsShown = false;
        BeginSequence();
        RollBackCurrencyPanelVisibility();
        CanvasGroup.CatchesTaps = false;
    }

    protected Sequence BeginSequence(bool complete = true)
    {
        if (complete)
            Sequence?.Complete();
        else
            Sequence?.Kill();
        // With a target of its own it is no part of a board that freezes.
        return Sequence = new Sequence().Unscaled().For(this).LinkTo(this);
    }

    protected virtual Sequence DeactivateSequence(CloseScreenArguments closeScreenArguments)
    {
        ResetScreen();
        return Sequence!
            .Append(CanvasGroup.FadeTo(0, FadeAnimationCloseDuration))
            .Callback(() => Canvas.Enabled = false)
            .Delay(closeScreenArguments.delay);
    }

    /// <summary>Called in the screen's first frame.</summary>
    protected virtual void LateStart() { }

    protected override void OnStart() => LateStart();

    protected override void OnDestroy() => RollBackCurrencyPanelVisibility();

    private void ShowCurrencyPanel(CurrencyPanelVisibility visibility) =>
        CurrencyPanel?.ShowFor(this, visibility with { SortingOrder = Canvas.Order + 1 });
}

/// <summary>A part of a screen that appears and goes with it.</summary>
public interface IScreenElement
{
    void Activate();

    void Deactivate();
}
