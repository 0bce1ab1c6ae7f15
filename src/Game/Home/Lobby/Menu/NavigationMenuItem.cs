using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Base.Kits.Scenarios;

namespace Oravine.Game.Home.Lobby.Menu;

/// <summary>What a tab plays. What only leads from one state to another may be missing; then the new state itself is played.</summary>
public sealed record TabLooks
{
    public ScenarioBase? Selected { get; init; }

    public ScenarioBase? Deselected { get; init; }

    /// <summary>Its page comes.</summary>
    public ScenarioBase? Arriving { get; init; }

    /// <summary>Its page goes.</summary>
    public ScenarioBase? Leaving { get; init; }

    /// <summary>Its page was chosen again.</summary>
    public ScenarioBase? Staying { get; init; }

    internal IEnumerable<ScenarioBase?> All => [Selected, Deselected, Arriving, Leaving, Staying];
}

/// <summary>A tab of the lobby's bar. It leads to its page as soon as a finger touches it.</summary>
/// <param name="clickSequencer">With one, the tab does nothing while something else has the player's attention.</param>
public sealed class NavigationMenuItem(int pageIndex, MenuManager menu, IActionSequencerService? clickSequencer = null)
    : Component, IPointerDown
{
    private bool? _isSelected;
    private bool _isEgtView;
    private NavigationTabClickAction? _clickAction;

    public int PageIndex => pageIndex;

    public TabLooks Looks { get; set; } = new();

    /// <summary>The looks for a player who plays in rounds.</summary>
    public TabLooks? EgtLooks { get; set; }

    /// <summary>Played instead of opening the page while the tab is locked.</summary>
    public ScenarioBase? InactiveClick { get; init; }

    /// <summary>Whether a touch opens the page; a locked tab only answers it.</summary>
    public bool IsClickActive { get; set; } = true;

    /// <summary>A feature's own condition for opening its page.</summary>
    public Func<bool>? CanOpen { get; set; }

    internal IEnumerable<ScenarioBase> Scenarios =>
        Looks.All.Concat(EgtLooks?.All ?? []).Append(InactiveClick).OfType<ScenarioBase>().Distinct();

    private TabLooks Shown => _isEgtView && EgtLooks != null ? EgtLooks : Looks;

    public void OnPointerDown(PointerEvent e)
    {
        if (!menu.AreMenuItemsEnabled)
            return;
        // Before the player's profile is there, nothing takes turns yet.
        if (clickSequencer is not { ActiveSequenceKind: not SequenceKind.None })
            OpenPage();
        else if (_clickAction == null && string.IsNullOrEmpty(clickSequencer.RunningActionName) && !clickSequencer.HasActionsInActiveSequence())
            OpenInTurn(clickSequencer);
    }

    public void OpenPage()
    {
        if (CanOpen?.Invoke() == false)
            return;
        if (IsClickActive)
            menu.OpenPageSlowly(pageIndex);
        else
            InactiveClick.ExecuteSafe();
    }

    public void PlaySelectedClickFeedback() => (Shown.Staying ?? Shown.Selected).ExecuteSafe();

    /// <summary>Shows whether the chosen page is the tab's own.</summary>
    public void UpdateIcon(int chosenPage)
    {
        var was = _isSelected;
        _isSelected = chosenPage == pageIndex;
        var change = (was, _isSelected) switch
        {
            (true, true) => Shown.Staying,
            (false, true) => Shown.Arriving,
            (true, false) => Shown.Leaving,
            _ => null,
        };
        (change ?? State).ExecuteSafe();
    }

    public void SetEgtView(bool isEgtView)
    {
        if (_isEgtView == isEgtView)
            return;
        _isEgtView = isEgtView;
        State.ExecuteSafe();
    }

    protected override void OnDisable() => _clickAction?.Cancel();

    private ScenarioBase? State => _isSelected == true ? Shown.Selected : Shown.Deselected;

    private void OpenInTurn(IActionSequencerService sequencer)
    {
        _clickAction = new(() =>
        {
            if (IsLive && menu.AreMenuItemsEnabled)
                OpenPage();
        });
        _clickAction.Completed += _ => _clickAction = null;
        _clickAction.Cancelled += _ => _clickAction = null;
        sequencer.AddAction(sequencer.ActiveSequenceKind, _clickAction);
    }
}
