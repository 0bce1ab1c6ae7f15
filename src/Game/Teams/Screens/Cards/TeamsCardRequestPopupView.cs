using Oravine.Game.Teams.Screens.Popups;
using Oravine.Game.Teams.Screens.Texts;

namespace Oravine.Game.Teams.Screens.Cards;

/// <summary>Shows the cards that may be asked for, set by set.</summary>
public sealed class TeamsCardRequestPopupView : TeamsConfirmationPopupView
{
    public const string Asset = "AlbumsRequestCardTeamsPopup";

    private readonly Column _sets = new(56, "Sets") { Padding = new(0, 30), Dock = Side.Top };

    private TeamsCardRequestPopupView() => (ConfirmationText.Active, CancelConfirmationButton.Active, ConfirmButton.Size) = (false, false, new(560, 176));

    private IEnumerable<TeamsCardPickerCellView> Cells => _sets.Children.OfType<TeamsCardSetView>().SelectMany(set => set.Cells);

    public void AddSet(TeamsCardSetView set) => _sets.Add(set);

    public void ShowSelection(string? selectedId)
    {
        foreach (var cell in Cells)
            cell.SetSelection(cell.Card.Id == selectedId, dimmed: selectedId != null && cell.Card.Id != selectedId);
    }

    [Template(TeamsScreenPopupController.AssetFolder + Asset)]
    private static SceneObject Build()
    {
        var view = new TeamsCardRequestPopupView();
        view.ConfirmButton.Text = TeamsText.Label("Request");
        var scroll = new ScrollArea(name: "Cards") { Inset = new(0, 0, 14, 14), Content = [view._sets] };
        return view.Build("Card picker", TeamsText.Label("Request Card"), new Plate(Moulds.Well with { Top = Palette.Mist, Bottom = Palette.Haze }) { Size = new(915, 1180), Content = [scroll] });
    }
}
