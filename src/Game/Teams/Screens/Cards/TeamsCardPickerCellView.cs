using Oravine.Game.Teams.CardAlbums;
using Oravine.Game.Teams.CardAlbums.Views;

namespace Oravine.Game.Teams.Screens.Cards;

/// <summary>A card that may be chosen. While another one is, it steps back.</summary>
public sealed class TeamsCardPickerCellView : Element
{
    private const float CardScale = 0.9f;
    private const float DimmedAlpha = 0.65f;

    private readonly CardView _card = CardView.Build();
    private readonly Plate _selected = new(Moulds.ChosenCard with { Radius = 44 }, "Selected") { Inset = new(-2, -2, -10, -2), Active = false };

    public TeamsCardPickerCellView(CardViewData card, Color setColor, Action select) : base($"Cell {card.Id}")
    {
        Card = card;
        Size = MinSize = CardView.Size * CardScale + new Vector2(14, 44);
        Content = [_selected, new Slot { Scale = new(CardScale), Content = [_card.Element] }];

        var shown = card.Copy();
        (shown.IsExists, shown.IsNew.Value) = (true, false);
        Loading = _card.Initialize(shown, setColor, showDuplicatesBadge: false, showMissingCardFrame: false, isClickable: true);
        _card.ChangeButtonFunctionality(select);
    }

    public CardViewData Card { get; }

    /// <summary>Ends when the card's picture is there.</summary>
    public Task Loading { get; }

    public void SetSelection(bool selected, bool dimmed)
    {
        _selected.Active = selected;
        _card.Element.Alpha = dimmed ? DimmedAlpha : 1;
    }
}
