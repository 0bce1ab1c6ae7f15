using Oravine.Game.Base.Common;
using Oravine.Game.Base.Network;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Play.Boosters.PreBoosters.Inventory;
using Oravine.Game.Play.Boosters.PreLevel.SideViews;

namespace Oravine.Game.Play.Boosters.PreLevel.Buttons;

/// <summary>The row of helpers that the player can take along.</summary>
public sealed class PreboostersController : Component
{
    private readonly Label _title = new() { Style = Lettering.Title, Color = Palette.Caption };
    private readonly List<PreboosterViewController> _preboosterViewControllers = [];
    private readonly PreBoosterButtonsHolder _holder;

    private IConfigDefaultsService _config = null!;

    public PreboostersController()
    {
        List<PreboosterView> views = [.. PreboosterConfig.Kinds.Select(kind => new PreboosterView(kind))];
        foreach (var view in views)
        {
            var controller = new PreboosterViewController(view);
            view.Add(controller);
            _preboosterViewControllers.Add(controller);
        }

        _holder = new(views);
        var info = SmallButton.WithIcon("icons/about", OnInfoButtonDown, Tone.Blue);
        (info.Name, info.Size, info.Icon.Size) = ("About the helpers", new(77), new(55));
        Element = new Column(44, "Helpers") { Content = [new Row(24) { Content = [_title, info] }, _holder, this] };
    }

    /// <summary>What the pop-up places.</summary>
    public Element Element { get; }

    [Inject]
    public void Inject(IConfigDefaultsService config) => _config = config;

    /// <summary>Shows the row, with nothing chosen, before a normal level.</summary>
    public void OnActivate(GameState gameStateToBeOpened)
    {
        Element.Active = _config.GetToggle("pre_boosters_system", false) && gameStateToBeOpened == GameState.NORMALSEQUENCE;
        if (!Element.Active)
            return;

        foreach (var controller in _preboosterViewControllers)
            controller.OnActivate();
        _holder.SortPreBoosterViewsBasedOnUnlockLevel();
        _title.Text = Text.Of(ChooseTitle([.. _holder.Views.Select(view => view.CurrentState)]));
    }

    private static string ChooseTitle(string[] states) =>
        states.Contains(FreeState.Name) ? "PREBOOSTER_NEW"
        : states.All(state => state is LockedState.Name or UnavailableState.Name) ? "PREBOOSTERS_TO_COME"
        : "PICK_YOUR_BOOSTERS";

    private static void OnInfoButtonDown() => UIContainer.Instance!.ScreenManager.OpenScreen(PreBoosterInfoPopUp.Name);

    /// <summary>The buttons stop following the inventory. What is chosen stays so for the level that is on its way.</summary>
    public void OnDeactivate()
    {
        foreach (var controller in _preboosterViewControllers)
            controller.OnDeactivate();
    }

    /// <summary>For a player who does not play after all.</summary>
    public void ClearSelection()
    {
        foreach (var view in _holder.Views)
            view.SetUnselected();
    }
}

/// <summary>Lays the helpers' buttons side by side.</summary>
public sealed class PreBoosterButtonsHolder : Element
{
    private readonly List<PreboosterView> _views;

    public PreBoosterButtonsHolder(List<PreboosterView> views) : base("Preboosters")
    {
        (_views, Size) = (views, new(884, 282));
        Add(new Row(26) { Dock = Side.Top, Content = [.. views] });
    }

    public IReadOnlyList<PreboosterView> Views => _views;

    public void SortPreBoosterViewsBasedOnUnlockLevel()
    {
        _views.Sort(new PreBoosterButtonControllerComparer());
        foreach (var (index, view) in _views.Index())
            view.SiblingIndex = index;
    }
}

/// <summary>Sorts the helpers in the order in which the player meets them.</summary>
public sealed class PreBoosterButtonControllerComparer : IComparer<PreboosterView>
{
    public int Compare(PreboosterView? x, PreboosterView? y) => Nullable.Compare(x?.UnlockLevel, y?.UnlockLevel);
}
