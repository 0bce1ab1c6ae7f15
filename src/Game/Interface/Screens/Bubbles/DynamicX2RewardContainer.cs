namespace Oravine.Game.Interface.Screens.Bubbles;

/// <summary>An icon for each reward that can be doubled; those that are doubled now are shown.</summary>
public sealed class DynamicX2RewardContainer
{
    private readonly Picture _qiroPassCup = Icon("cup");
    private readonly Picture _qiroMastersCrown = Icon("crown");
    private readonly Picture _treasureHuntTiles = Icon("token");
    private readonly Picture _goldenTile = Icon("golden-tile");
    private readonly Picture _coin = Icon("coin");

    public DynamicX2RewardContainer() => Row = new(24, "Rewards") { Content = [_qiroPassCup, _qiroMastersCrown, _treasureHuntTiles, _goldenTile, _coin] };

    public Row Row { get; }

    public int ActiveCount => Row.Children.Count(icon => icon.Active);

    public void ActivateQiroPass() => _qiroPassCup.Active = true;

    public void ActivateQiroMasters() => _qiroMastersCrown.Active = true;

    public void ActivateQiroRoyale() => _treasureHuntTiles.Active = true;

    public void ActivateGoldenTournament() => _goldenTile.Active = true;

    public void ActivateCoin() => _coin.Active = true;

    public void DeactivateAll()
    {
        foreach (var icon in Row.Children)
            icon.Active = false;
    }

    private static Picture Icon(string name) => new($"icons/{name}", name) { Size = new(96) };
}
