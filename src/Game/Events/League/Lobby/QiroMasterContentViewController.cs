/*
 * Shows how many of three crowns an attempt is worth, in one of two rows that differ in name and
 * scale. For a player who has joined, SelectContent hides both rows and then fills the one that
 * the win streak configuration asks for. The row itself turns the count into visible pictures. A
 * small button component at the end opens an info screen by name.
 */
using Oravine.Game.Interface.Screens;
using Oravine.Game.Play.WinStreak;

namespace Oravine.Game.Events.League.Lobby;

/// <summary>The crowns that the next attempt is worth, for the pop-up before a level.</summary>
public sealed class QiroMasterContentViewController : Element
{
    private readonly QiroMasterCrownMultiplierContentView _crownMultiplierView = new("Crowns");
    /// <summary>
    /// At a scale of 0.8 its crowns of 150 units appear 120 units wide.
    /// </summary>
    private readonly QiroMasterCrownMultiplierContentView _crownMultiplierViewForCoreWinStreak = new("Crowns with a streak") { Scale = new(0.8f) };

    public QiroMasterContentViewController() : base("League crowns")
    {
        Size = new(600, 200);
        Content = [_crownMultiplierView, _crownMultiplierViewForCoreWinStreak];
    }

    public void Activate(bool hasJoinedQiroMaster, CrownContentModelView viewModel)
    {
        if (hasJoinedQiroMaster)
            SelectContent(viewModel.IsCrownMultiplierActive, viewModel.CrownCount);
        else
            _crownMultiplierView.Deactivate();
    }

    public void Deactivate()
    {
        _crownMultiplierView.Deactivate();
        _crownMultiplierViewForCoreWinStreak.Deactivate();
    }

    private void SelectContent(bool isCrownMultiplierActive, int crownCount)
    {
        // Both rows go first, because the configuration may pick a different row than at the last
        // call and the old one would stay beside it.
        Deactivate();
        if (!isCrownMultiplierActive)
            return;
        (WinStreakUtil.IsCalendricConfigured ? _crownMultiplierViewForCoreWinStreak : _crownMultiplierView).Activate(crownCount);
    }
}

/// <summary>So many crowns out of three.</summary>
public sealed class QiroMasterCrownMultiplierContentView : Row
{
    private const int Crowns = 3;

    public QiroMasterCrownMultiplierContentView(string name) : base(20, name)
    {
        Active = false;
        Content = [.. Enumerable.Range(0, Crowns).Select(_ => new Picture("icons/crown", "Crown") { Size = new(150), Shadow = 8 })];
    }

    /// <summary>A number of crowns that there can't be hides the view.</summary>
    public void Activate(int activeCrownCount)
    {
        // Zero is a valid count and leaves the row active without a crown in it, while -1 or 4
        // hides the row.
        Active = activeCrownCount is >= 0 and <= Crowns;
        // A count of 2 shows the crowns with index 0 and 1 and hides index 2.
        foreach (var (index, crown) in Children.OfType<Picture>().Index())
            crown.Active = index < activeCrownCount;
    }

    public void Deactivate() => Active = false;
}

/// <summary>Opens an explanation by its name.</summary>
public sealed class InfoPopUpOpenButton(string infoPopUpName) : Component
{
    public void OnButtonClick() => UIContainer.Instance!.ScreenManager.OpenScreen(infoPopUpName);

    /// <summary>
    /// The cast demands that this component is added to a Button; on another owner it throws.
    /// </summary>
    protected override void OnCreate() => ((Button)Owner).Clicked += OnButtonClick;
}
