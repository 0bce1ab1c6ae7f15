namespace Oravine.Game.Home.Currency;

/// <summary>Which parts of the shared currency panel show, and its place among the screens.</summary>
public sealed record CurrencyPanelVisibility(
    bool ShowCoin = false, bool ShowLife = false, bool ShowLotus = false, bool ShowSettings = false, bool ShowTopBadges = false, int SortingOrder = 0)
{
    public static readonly CurrencyPanelVisibility HiddenVisibility = new();

    public bool ShowsAnything => ShowCoin || ShowLife || ShowLotus || ShowSettings || ShowTopBadges;
}
